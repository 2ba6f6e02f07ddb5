#include "levels/fights/LevelBonus.h"

#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/time/DelayManager.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/objects/BonusFinishTrigger.h"

namespace game {

REGISTER(LevelBonus)

void LevelBonus::InitCharacters() {
  _progress = 1;
  _fullDistance = Distance();
}

float LevelBonus::Distance() const {
  const WeaponBase* weapon = Player() ? Player()->CharacterWeaponController()->MainWeapon() : nullptr;
  return weapon ? glm::distance(weapon->GetTransform().Position(), _bonusFinishTrigger->FinishPoint().Position())
                : _progress * _fullDistance;
}

void LevelBonus::OnPhysicsStep() {
  if (CurrentState.Value() == CommonLevelState::Started) _progress = Distance() / _fullDistance;
  Level::OnPhysicsStep();
}

void LevelBonus::StartLevelImpl() {
  DelayManager::Instance().ExecuteInTime(_ligthDelay, {this, &LevelBonus::LightChest});
  Level::StartLevelImpl();
}

void LevelBonus::LightChest() {
  AudioUtils::Play(_lightSound);
  if (_lightAnimator) _lightAnimator->SetBool(_lightAnimatorBoolName, true);
}

void LevelBonus::CharacterOnKilled(Character& character) {
  if (IsLevelFinished() || !CharactersLevelExt()->IsPlayer(character)) return;
  _bonusFinishTrigger->SwitchAvailability(false);
  LoseWith(character);
}

// He has thrown from afar, and would cheer where nobody looks.
void LevelBonus::PreFinishImpl(bool isWin) {
  Level::PreFinishImpl(isWin);
  if (isWin) Player()->TeleportCharacter(PlaceBesideChest(), {this, &LevelBonus::CheerBesideChest});
}

glm::vec3 LevelBonus::PlaceBesideChest() const {
  constexpr float kWay = 1.1f, kRoom = 0.4f, kUp = 0.5f, kDown = 1;
  const glm::vec3 chest = _bonusFinishTrigger->FinishPoint().Position(), middle = chest + glm::vec3(0, kUp, 0);
  const float nearer = std::copysign(1.f, Player()->CenterPoint()->Position().x - chest.x);
  for (const float side : {nearer, -nearer}) {
    if (Physics::Ray(middle, {side, 0, 0}, kWay + kRoom, LayerNames::AllGround())) continue;
    const glm::vec3 place = middle + glm::vec3(side * kWay, 0, 0);
    if (const auto ground = Physics::Ray(place, {0, -1, 0}, kUp + kDown, LayerNames::AllGround())) return ground->point;
  }
  return chest;
}

// Whoever teleports arrives hanging from that place; he stands on it.
void LevelBonus::CheerBesideChest() {
  Player()->SetCharacterState(CharacterState::Idle);
  Player()->GetTransform().SetPosition(PlaceBesideChest());
  Celebrate(*Player());
}

}  // namespace game
