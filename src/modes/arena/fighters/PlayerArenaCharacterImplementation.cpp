#include "modes/arena/fighters/PlayerArenaCharacterImplementation.h"

#include "characters/Character.h"
#include "characters/looks/CharacterVisibilityController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/config/GameContainer.h"
#include "engine/render/Camera.h"

namespace game {

REGISTER(PlayerArenaCharacterImplementation)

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

}  // namespace game
