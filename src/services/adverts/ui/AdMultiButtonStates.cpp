#include "services/adverts/ui/AdMultiButtonStates.h"

#include "core/utils/MathUtils.h"
#include "core/utils/StringUtils.h"
#include "engine/ui/graphics/Image.h"
#include "resources/rewards/RewardSO.h"
#include "services/adverts/AdResources.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(AdMultiButtonStateComponent)
REGISTER(AdSkipMultiButtonStateComponent)

void AdMultiButtonStateComponent::ActivateImpl() {
  auto& isAvailable = AdvertisementManager::Instance().IsVideoAdAvailable;
  _heard.Hear(isAvailable.OnValueChangedEvent, this, &AdMultiButtonStateComponent::Refresh);
  Refresh(isAvailable.Value());
}
void AdMultiButtonStateComponent::Refresh(bool isAvailable) {
  if (_adAvailableSwitcher) _adAvailableSwitcher->SwitchActivity(isAvailable);
}

void AdMultiButtonStateComponent::ButtonClickedImpl() {
  Main()->StartProcess();
  AdvertisementManager::Instance().ShowVideo(
      {this, [this](bool isSuccess) { Main()->InvokeFullCallback(isSuccess, AnalyticsPrefix()); }},
      Main()->ChangeInfo().ComplexPlacement());
}

void AdSkipMultiButtonStateComponent::CreateImpl() {
  const CurrencyDataConfig* currency = AdSkipHandler::Instance().CurrencyData();
  if (_adSkipIcon && currency && currency->DefaultReward)
    _adSkipIcon->SetSprite(currency->DefaultReward->UiInfo(_rewardTag).Sprite());
  _adState = Main()->TryGetState<AdMultiButtonStateComponent>();
  RefreshText();
}

void AdSkipMultiButtonStateComponent::SetSkipAdValue(double value) {
  _adSkipValue = value;
  RefreshText();
}
void AdSkipMultiButtonStateComponent::RefreshText() {
  if (_adSkipText) _adSkipText->SetText(_adSkipTextFormat, StringUtils::BigNumberToString(_adSkipValue, 3, true));
}

bool AdSkipMultiButtonStateComponent::IsStateActive() const {
  return MathUtils::RoundToInt(AdSkipHandler::Instance().Balance(), ValueRoundType::Round) > 0;
}

void AdSkipMultiButtonStateComponent::InitializeImpl() {
  if (!_adState) return;
  _offered.Hear(AdSkipHandler::Instance().OnSpendImplRefresh(), this, &AdSkipMultiButtonStateComponent::RefreshState);
  _offered.Hear(Main()->OnStateChangedEvent, this, &AdSkipMultiButtonStateComponent::RefreshState);
  RefreshState();
}
void AdSkipMultiButtonStateComponent::ActivateImpl() {
  if (_adState) RefreshState();
}

void AdSkipMultiButtonStateComponent::RefreshState() {
  const MultiButtonStateComponent* current = Main()->CurrentState();
  if (current == this && !IsStateActive())
    Main()->SetCurrentState(_adState);
  else if (current && current == _adState.Get() && IsStateActive())
    Main()->SetCurrentState(this);
}

void AdSkipMultiButtonStateComponent::ButtonClickedImpl() {
  Main()->StartProcess();
  AdSkipHandler::Instance().TrySpendValue(
      {{this, [this](bool isSuccess) { Main()->InvokeFullCallback(isSuccess, AnalyticsPrefix()); }},
       _adSkipValue,
       Main()->ChangeInfo()});
}

}  // namespace game
