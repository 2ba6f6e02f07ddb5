/*
 * Declares a settings button whose effect is chosen by the implementation object that it owns. The
 * button hands itself over in Create, and through it the implementation reaches the controller.
 * That controller is set from outside and may be null, so it is checked before use.
 */
#pragma once
#include "core/config/ResourceAssetLink.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class CommonSettingsUiButton;
class CommonSettingsUiController;
class SwitchableUiElementBase;

/// Where a settings button leads.
class CommonSettingsUiButtonImplBase : public Object {
  FIELDS(CommonSettingsUiButtonImplBase, Object)
 public:
  // An override must call this one, because Button() dereferences the pointer stored here.
  virtual void Create(CommonSettingsUiButton& button) { _button = &button; }
  virtual void Show() {}
  virtual void Hide() {}
  virtual void Click() = 0;

 protected:
  CommonSettingsUiButton& Button() const { return *_button; }

 private:
  Ref<CommonSettingsUiButton> _button;
};

/// To the popup.
class CommonSettingsUiButtonPopupImpl : public CommonSettingsUiButtonImplBase {
  FIELDS(CommonSettingsUiButtonPopupImpl, CommonSettingsUiButtonImplBase, _popup)
 public:
  void Click() override;

 private:
  ResourceAssetLink _popup;
};

/// To rows on the same screen, which it folds open and shut.
class CommonSettingsUiButtonAnimationImpl : public CommonSettingsUiButtonImplBase {
  FIELDS(CommonSettingsUiButtonAnimationImpl, CommonSettingsUiButtonImplBase, _openSwitchable, _animation)
 public:
  void Create(CommonSettingsUiButton& button) override;
  // Each show starts folded, whatever the state was before.
  void Show() override { ForceClose(); }
  void Hide() override;
  // The flag changes at the click and not at the end of the animation, so a second click in the
  // middle of it turns back.
  void Click() override { SetOpen(!_isOpen, true); }
  bool IsOpen() const { return _isOpen; }

 private:
  void SetOpen(bool isOpen, bool withAnimator);
  void ForceClose();

  Ref<SwitchableUiElementBase> _openSwitchable;
  DynamicShowHideUiElementsSequence _animation;
  // Written only by SetOpen. It tells the state aimed at, so it is already true while the rows
  // still unfold.
  bool _isOpen = false;
};

class CommonSettingsUiButton : public ButtonBase {
  FIELDS(CommonSettingsUiButton, ButtonBase, _impl)
 public:
  /// After the controller.
  float Order() const override { return 10; }
  void Show() override;
  void Hide() override;
  CommonSettingsUiController* Controller() const { return _controller; }
  // CommonSettingsUiController::Create passes itself in here.
  void SetController(CommonSettingsUiController* controller) { _controller = controller; }

 protected:
  void Create() override;
  void Click() override;

 private:
  // May be null; the button then does only what ButtonBase does.
  std::unique_ptr<CommonSettingsUiButtonImplBase> _impl;
  Ref<CommonSettingsUiController> _controller;
};

}  // namespace game
