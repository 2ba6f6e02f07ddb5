#pragma once
#include "skins/SkinInfo.h"

namespace game {

class CharacterSkinControllerBase;
class CharacterSkinReward;

/// What a game adds when a figure changes its look, such as the colour of its team.
class CharacterSkinControllerImplementationBase : public Component {
  FIELDS(CharacterSkinControllerImplementationBase, Component)
 public:
  virtual void Initialize(CharacterSkinControllerBase& controller) { _skinController = &controller; }
  virtual void Dispose() {}
  virtual void SetSkin(const SkinInfo&, bool /*shouldDisableOther*/) {}
  virtual void ClearSkin() {}
  /// What it dresses the figure in; none when others do.
  virtual const CharacterSkinReward* Skin() const { return nullptr; }

 protected:
  CharacterSkinControllerBase* SkinController() const { return _skinController; }

 private:
  Ref<CharacterSkinControllerBase> _skinController;
};

/// Puts the looks of skins on a figure. Its owner initializes it before the first skin.
class CharacterSkinControllerBase : public Component {
  FIELDS(CharacterSkinControllerBase, Component, _implementation)
 public:
  virtual void Initialize() {
    if (_implementation) _implementation->Initialize(*this);
  }
  virtual void Dispose() {
    if (_implementation) _implementation->Dispose();
  }
  /// `shouldDisableOther` hides the parts that the skin does not name; else they stay as they are.
  virtual void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
    if (_implementation) _implementation->SetSkin(skinInfo, shouldDisableOther);
  }
  virtual void ClearSkin() {
    if (_implementation) _implementation->ClearSkin();
  }
  virtual void SwitchAllActivity(bool /*isActive*/) {}
  CharacterSkinControllerImplementationBase* Implementation() const { return _implementation; }

 private:
  Ref<CharacterSkinControllerImplementationBase> _implementation;
};

}  // namespace game
