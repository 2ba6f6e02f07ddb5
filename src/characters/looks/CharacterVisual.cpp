#include "characters/looks/CharacterVisual.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"

namespace game {

REGISTER(CharacterVisual)

void CharacterVisual::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  _characterWeaponControllerVisual->Initialize();
  _comboSkinController->Initialize();
  _characterAnimator->Initialize();
}

void CharacterVisual::Dispose() {
  if (!std::exchange(_isInitialized, false)) return;
  _comboSkinController->Dispose();
  _characterWeaponControllerVisual->Dispose();
  _characterAnimator->Dispose();
}

}  // namespace game
