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
  SwitchActivity(false);
}

void MultiButtonStateComponent::SwitchActivity(bool isActive) {
  if (_switchable) _switchable->SwitchActivity(isActive);
  if (!_button) return;
  _button->onClick.Remove(this, &MultiButtonStateComponent::OnButtonClicked);
  if (isActive) _button->onClick.Add(this, &MultiButtonStateComponent::OnButtonClicked);
}

void MultiButtonStateComponent::Activate() {
  _isActive = true;
  SwitchActivity(true);
  ActivateImpl();
}

void MultiButtonStateComponent::Deactivate() {
  _isActive = false;
  DeactivateImpl();
  SwitchActivity(false);
}

void MultiButtonStateComponent::OnButtonClicked() {
  if (_isActive) ButtonClickedImpl();
}

void FreeMultiButtonStateComponent::ButtonClickedImpl() {
  Main()->StartProcess();
  Main()->InvokeFullCallback(true, AnalyticsPrefix());
}

}  // namespace game
