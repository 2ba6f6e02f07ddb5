#include "screens/actions/MultiButtonStateComponent.h"

#include "engine/ui/controls/Button.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(MultiButtonStateComponent)
REGISTER(ManualMultiButtonStateComponent)
REGISTER(FreeMultiButtonStateComponent)
REGISTER(LockedMultiButtonStateComponent)

void MultiButtonStateComponent::Create(MultiStateUiController& controller) {
  _main = &controller;
  CreateImpl();
  SwitchLook(false);
}

void MultiButtonStateComponent::SwitchLook(bool isOn) {
  if (_switchable) _switchable->SwitchActivity(isOn);
}

void MultiButtonStateComponent::Activate() {
  _isActive = true;
  SwitchLook(true);
  _heard.End();  // it may have been so already
  if (_button) _heard.Hear(_button->onClick, this, &MultiButtonStateComponent::OnButtonClicked);
  ActivateImpl();
}

void MultiButtonStateComponent::Deactivate(bool keepsLook) {
  _isActive = false;
  DeactivateImpl();
  _heard.End();
  if (!keepsLook) SwitchLook(false);
}

void MultiButtonStateComponent::OnButtonClicked() {
  if (_isActive) ButtonClickedImpl();
}

void FreeMultiButtonStateComponent::ButtonClickedImpl() {
  Main()->StartProcess();
  Main()->InvokeFullCallback(true, AnalyticsPrefix());
}

}  // namespace game
