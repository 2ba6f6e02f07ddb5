#pragma once
#include "core/Engine.h"

namespace game {

class CharacterAnimatorController;
class CharacterComboSkinController;
class CharacterWeaponControllerVisual;

/// A figure that is only shown: in the lobby, in the shop.
class CharacterVisual : public Component {
  FIELDS(CharacterVisual, Component, _characterWeaponControllerVisual, _comboSkinController, _characterAnimator)
 public:
  CharacterWeaponControllerVisual& WeaponControllerVisual() const { return *_characterWeaponControllerVisual; }
  CharacterComboSkinController& ComboSkinController() const { return *_comboSkinController; }
  CharacterAnimatorController& CharacterAnimator() const { return *_characterAnimator; }

  void Initialize();
  void Dispose();

 private:
  Ref<CharacterWeaponControllerVisual> _characterWeaponControllerVisual;
  Ref<CharacterComboSkinController> _comboSkinController;
  Ref<CharacterAnimatorController> _characterAnimator;
  bool _isInitialized = false;
};

}  // namespace game
