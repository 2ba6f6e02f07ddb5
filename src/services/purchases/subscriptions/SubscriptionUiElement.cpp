#include "services/purchases/subscriptions/SubscriptionUiElement.h"

#include "screens/actions/MultiStateUiController.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SubscriptionUiElementExtBase)
REGISTER(SubscriptionUiElement)

void SubscriptionUiElement::Create() {
  _entity = &_config->Entity();
  for (const auto& ext : _exts) ext->Create(*this);
}

void SubscriptionUiElement::Show() {
  for (const auto& ext : _exts) ext->Initialize();
  for (const auto& button : _purchaseButtons)
    _shown.Hear(button->OnPreCallbackEvent, this, &SubscriptionUiElement::PreSuccess);
  _shown.Hear(_entity->IsActive().OnValueChangedEvent, this, &SubscriptionUiElement::SwitchActive);
  SwitchActive(_entity->IsActive().Value());
}

void SubscriptionUiElement::Hide() {
  for (const auto& ext : _exts) ext->Dispose();
}

void SubscriptionUiElement::PreSuccess(bool isSuccess) {
  if (!isSuccess) return;
  for (const auto& ext : _exts) ext->PreSuccess();
}

void SubscriptionUiElement::SwitchActive(bool isActive) {
  if (_isActiveSwitcher) _isActiveSwitcher->SwitchActivity(isActive);
}

}  // namespace game
