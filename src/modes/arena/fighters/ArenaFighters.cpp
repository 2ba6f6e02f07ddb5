#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/bots/BotStateTransitionController.h"
#include "characters/looks/CharacterVisibilityController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/config/GameContainer.h"
#include "engine/render/Camera.h"
#include "feedback/EffectSpawner.h"
#include "modes/arena/fighters/EnemyArenaImplementation.h"
#include "modes/arena/fighters/PlayerArenaCharacterImplementation.h"

namespace game {

REGISTER(PlayerArenaCharacterImplementation)
REGISTER(EnemyArenaImplementation)

IArenaCharacterImplementation* IArenaCharacterImplementation::Of(const Character& character) {
  return dynamic_cast<IArenaCharacterImplementation*>(character.CharacterImplementation());
}

void IArenaCharacterImplementation::SetArenaInfo(const CharacterArenaLevelSettings& settings) {
  _currentInfo = settings.ColorInfo;
  _countryInfo = settings.CountryInfo;
}

void IArenaCharacterImplementation::ActiveArenaInfo() {
  ArenaCharacter().SetArenaColorInfo(_currentInfo);
  OnCharacterColorArenaInfoChange(_currentInfo);
}

// ---- The player

void PlayerArenaCharacterImplementation::Initialize() {
  PlayerCharacterImplementation::Initialize();
  _isActiveInput = false;
}

void PlayerArenaCharacterImplementation::Dispose() {
  PlayerCharacterImplementation::Dispose();
  _weaponReset.Stop();
}

void PlayerArenaCharacterImplementation::StartLevel() {
  PlayerCharacterImplementation::StartLevel();
  _isActiveInput = true;
}

void PlayerArenaCharacterImplementation::Refresh() {
  // Not kept: while the level is prepared, the picture is still the lobby's.
  const Camera* camera = GameContainer::Instance().MainCamera();
  if (!camera) return;
  const glm::vec2 at = camera->WorldToViewport(Character().CenterPoint()->Position());
  _isImmortally = at.x < 0 || at.x > 1 || at.y < 0 || at.y > 1;
}

void PlayerArenaCharacterImplementation::Damaged() {
  Character().CharacterVisibilityController()->PlayShine();
  Character().SetImmortally(ImmortalReasons::Stun, true);
}
void PlayerArenaCharacterImplementation::FinishDamaged() {
  Character().SetImmortally(ImmortalReasons::Stun, false);
  Character().CharacterVisibilityController()->SwitchShine(false);
  // A weapon that was knocked out of his hand comes back, too: the picture follows it, and nobody is hurt outside.
  _weaponReset.Stop();
  _weaponReset = ReturnWeapon();
}

void PlayerArenaCharacterImplementation::PointerDown(const glm::vec2& position) {
  _weaponReset.Stop();
  if (_isActiveInput) PlayerCharacterImplementation::PointerDown(position);
}

void PlayerArenaCharacterImplementation::PointerUp() {
  if (!_isActiveInput) return;
  PlayerCharacterImplementation::PointerUp();
  _weaponReset.Stop();
  _weaponReset = ReturnWeapon();
}

Task<> PlayerArenaCharacterImplementation::ReturnWeapon() {
  co_await Seconds(double(_destroyWeaponTime));
  Character().CharacterWeaponController()->ResetToCharacter();
}

void PlayerArenaCharacterImplementation::AnybodyDamaged(DamageInfo& info) {
  ShouldDamageTimeScale = info.Damage > info.FakeDamage;
  PlayerCharacterImplementation::AnybodyDamaged(info);
}

// ---- Opponents

void EnemyArenaImplementation::Initialize() {
  EnemyImplementationBase::Initialize();
  Character().HealthComponent()->OnKilled.Add(this, &EnemyArenaImplementation::SpawnDieEffect);
}

void EnemyArenaImplementation::Dispose() {
  EnemyImplementationBase::Dispose();
  Character().HealthComponent()->OnKilled.Remove(this, &EnemyArenaImplementation::SpawnDieEffect);
}

void EnemyArenaImplementation::StartLevel() {
  CharacterTargetingController()->Initialize();
  Character().SetCharacterState(CharacterState::Falling);
  TransitionController().SetEnabled(true);
}

void EnemyArenaImplementation::BlockAll() {
  EnemyImplementationBase::BlockAll();
  Character().CharacterWeaponController()->FinishAttack();  // else his weapon would still draw him to it
}

void EnemyArenaImplementation::SpawnSpawnEffect() {
  if (_arenaSpawnEffect) _arenaSpawnEffect->Spawn();
}
void EnemyArenaImplementation::SpawnDieEffect() {
  if (!_arenaDieEffect) return;
  _arenaDieEffect->GetTransform().SetPosition(Character().CenterPoint()->Position());
  _arenaDieEffect->Spawn();
}

}  // namespace game
