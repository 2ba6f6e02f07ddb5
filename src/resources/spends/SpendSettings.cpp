#include "resources/spends/SpendSettings.h"

#include "core/utils/StringUtils.h"
#include "engine/text/Sprite.h"
#include "resources/currencies/Currencies.h"
#include "resources/rewards/RewardSO.h"
#include "screens/toasts/ToastManager.h"

namespace game {

REGISTER(SpendSettingsBase)
REGISTER(CoinsSpendSettings)
REGISTER(IncreasedSpendMainValueSettings)
REGISTER(KeysCurrencySpendSettings)
REGISTER(SpendPremiumValueSettings)
REGISTER(GroupSpendValueSettings)

namespace {

engine::Sprite* PictureOf(const CurrencyDataConfig* currency) {
  return currency && currency->DefaultReward ? currency->DefaultReward->Icon() : nullptr;
}

}  // namespace

std::string SpendSettingsBase::GetText(double spendValue) const {
  return StringUtils::BigNumberToString(spendValue, _amountNumbers, true);
}

ISpendImplementation& SpendSettingsBase::Implementation() {
  if (!_implementation) _implementation = &DefaultImplementation();
  return *_implementation;
}

engine::Sprite* SpendSettingsBase::Sprite() {
  const auto* currency = dynamic_cast<ICurrencyHandler*>(&Implementation());
  return currency ? PictureOf(currency->CurrencyData()) : nullptr;
}

engine::Sprite* CommonSpendInfo::Icon() const {
  if (Sprite) return Sprite;
  if (DataConfig) return PictureOf(DataConfig);
  return Settings ? Settings->Sprite() : nullptr;
}

void SpendSettingsBase::TrySpendValue(SpendInfo spendInfo) {
  spendInfo.Callback = {this, [this, callback = spendInfo.Callback](bool isSuccess) {
                          callback(isSuccess);
                          isSuccess ? SuccessSpend() : FailSpend();
                        }};
  Implementation().TrySpendValue(spendInfo);
}

ISpendImplementation& CoinsSpendSettings::DefaultImplementation() { return CoinsCurrencyHandler::Instance(); }
void CoinsSpendSettings::FailSpend() { ToastManager::Instance().ShowNoMainCurrency(); }
ISpendImplementation& KeysCurrencySpendSettings::DefaultImplementation() { return KeysCurrencyHandler::Instance(); }
ISpendImplementation& SpendPremiumValueSettings::DefaultImplementation() { return PremiumMoneyHandler::Instance(); }

GroupSpendImplementation::GroupSpendImplementation(const std::vector<Ref<SpendSettingsBase>>& settings)
    : _settings(settings) {
  for (const auto& one : _settings)
    one->Implementation().OnSpendImplRefresh().Add(this, [this] { _onSpendImplRefresh(); });
}

bool GroupSpendImplementation::CanSpendValue(double value) const {
  return std::all_of(_settings.begin(), _settings.end(), [&](const auto& one) { return one->CanSpendValue(value); });
}

void GroupSpendImplementation::TrySpendValue(const SpendInfo& spendInfo) {
  if (!CanSpendValue(spendInfo.Value)) return spendInfo.Callback(false);
  if (_settings.empty()) return spendInfo.Callback(true);
  const auto left = std::make_shared<size_t>(_settings.size());
  SpendInfo each = spendInfo;
  each.Callback = {this, [left, callback = spendInfo.Callback](bool) {
                     if (--*left == 0) callback(true);
                   }};
  for (const auto& one : _settings) one->TrySpendValue(each);
}

ISpendImplementation& GroupSpendValueSettings::DefaultImplementation() {
  _group = std::make_unique<GroupSpendImplementation>(_spends);
  RestartEvent::OnGameRestart().Add(this, [this](GameRestartState stage) {
    if (stage == GameRestartState::Clear) _group.reset();
  });
  return *_group;
}

}  // namespace game
