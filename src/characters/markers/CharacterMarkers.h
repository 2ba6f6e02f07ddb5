#pragma once
#include "characters/weapons/WeaponInputInfo.h"
#include "core/utils/MinMax.h"
#include "levels/markers/WocUiControllerBase.h"
#include "levels/markers/WocView.h"
#include "ui/switchables/ObjectsSwitcher.h"
#include "ui/switchables/SwitchablesByInput.h"

namespace game {

class Character;
class CharacterHealthBarUi;
class PlayerCharacterImplementation;

/// What hangs over a character: his health.
class CharacterWorldObjectConnectorUiElement : public WocView {
  FIELDS(CharacterWorldObjectConnectorUiElement, WocView, _healthBarUi)
 protected:
  game::Character& TargetCharacter() const;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Ref<CharacterHealthBarUi> _healthBarUi;
};

/// Each character brings the template of his mark.
class CharacterWorldObjectConnectorUiController : public WocUiControllerBase {
  FIELDS(CharacterWorldObjectConnectorUiController, WocUiControllerBase)
 public:
  WocView* Template() const override;
  void AddCharacterTarget(IWocTarget& target) override;

 private:
  Ref<CharacterWorldObjectConnectorUiElement> _template;
};

/// The arrow of the player's aim: points where the throw will go, the longer the harder.
class PlayerConnectorUiElement : public WocView {
  FIELDS(PlayerConnectorUiElement, WocView, _arrowTransform, _arrowSize, _rootActivitySwitcher)
 protected:
  void InitializeImpl() override;

 private:
  void Aim(const WeaponInputInfo& info);
  void SwitchActivity(bool isActive);

  Ref<RectTransform> _arrowTransform;
  MinMaxFloat _arrowSize{170, 460};  // its height
  ObjectsSwitcher _rootActivitySwitcher;

  Ref<PlayerCharacterImplementation> _player;
};
class PlayerConnectorUiController : public WocUiControllerBase {
  FIELDS(PlayerConnectorUiController, WocUiControllerBase)
};

/// On as long as the player aims: whoever is hit aims no longer, though his finger is still down.
class AimingUiElement : public ComplexSwitchableByInputUiElement {
  FIELDS(AimingUiElement, ComplexSwitchableByInputUiElement)
 public:
  void OnFrame() override;

 protected:
  void SwitchActivity(bool isActive, bool isAnimate) override;

 private:
  bool _isOn = false;
};

}  // namespace game
