/*
 * Forwards a button's creation, show, hide and click to one optional implementation, after the
 * base class has had its turn. One implementation opens a popup; the other flips an open flag and
 * plays its own sequence together with the rows of the button's controller. That second one
 * returns to the closed state without animation at both show and hide.
 */
#include "settings/popup/CommonSettingsUiButton.h"

#include "screens/ScreensManager.h"
#include "settings/popup/CommonSettingsUiController.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(CommonSettingsUiButtonImplBase)
REGISTER(CommonSettingsUiButtonPopupImpl)
REGISTER(CommonSettingsUiButtonAnimationImpl)
REGISTER(CommonSettingsUiButton)

void CommonSettingsUiButtonPopupImpl::Click() { ScreensManager::Instance().ShowPopup(_popup); }

void CommonSettingsUiButtonAnimationImpl::Create(CommonSettingsUiButton& button) {
  CommonSettingsUiButtonImplBase::Create(button);
  _animation.Create();
}

void CommonSettingsUiButtonAnimationImpl::Hide() {
  ForceClose();
  _animation.Close();
}

void CommonSettingsUiButtonAnimationImpl::SetOpen(bool isOpen, bool withAnimator) {
  _isOpen = isOpen;
  CommonSettingsUiController* controller = Button().Controller();
  // Without the animator only the flag and the switchable change here; ForceClose then puts the
  // rows and the sequence into their hidden look itself.
  if (withAnimator && isOpen) {
    _animation.Show();
    if (controller) controller->AnimateShow();
  } else if (withAnimator) {
    _animation.Hide();
    if (controller) controller->AnimateHide();
  }
  if (_openSwitchable) _openSwitchable->SwitchActivity(isOpen);
}

void CommonSettingsUiButtonAnimationImpl::ForceClose() {
  SetOpen(false, false);
  // A button that was given no controller still closes its own sequence.
  if (CommonSettingsUiController* controller = Button().Controller()) controller->ForceHide();
  _animation.ForceHide();
}

void CommonSettingsUiButton::Create() {
  ButtonBase::Create();
  if (_impl) _impl->Create(*this);
}
void CommonSettingsUiButton::Show() {
  ButtonBase::Show();
  if (_impl) _impl->Show();
}
void CommonSettingsUiButton::Hide() {
  ButtonBase::Hide();
  if (_impl) _impl->Hide();
}
void CommonSettingsUiButton::Click() {
  ButtonBase::Click();
  if (_impl) _impl->Click();
}

}  // namespace game
