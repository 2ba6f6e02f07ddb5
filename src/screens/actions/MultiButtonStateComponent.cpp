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
void MultiButtonStateComponent::Listen(bool isOn) {
  if (!_button) return;
  _button->onClick.Remove(this, &MultiButtonStateComponent::OnButtonClicked);
  if (isOn) _button->onClick.Add(this, &MultiButtonStateComponent::OnButtonClicked);
}

void MultiButtonStateComponent::Activate() {
  _isActive = true;
  SwitchLook(true);
  Listen(true);
  ActivateImpl();
}

void MultiButtonStateComponent::Deactivate(bool keepsLook) {
  _isActive = false;
  DeactivateImpl();
  Listen(false);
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
