#include "levels/fights/LevelBonus.h"

#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/time/DelayManager.h"
#include "engine/animation/Animator.h"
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

void LevelBonus::PreFinishImpl(bool isWin) {
  Level::PreFinishImpl(isWin);
  if (isWin) Celebrate(*Player());  // he may lie in front of the chest
}

}  // namespace game
