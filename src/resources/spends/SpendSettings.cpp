/*
 * Ties settings, which describe a way to pay, to the implementations that do the paying.
 * Implementation finds the right one on first use, and checks and payments go through it.
 * TrySpendValue wraps the caller's callback, so that the settings can react after the caller. A
 * group asks its members one by one, each for the full amount, and gives currencies back when a
 * later member fails.
 */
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

engine::Sprite* PictureOf(const CurrencyDataConfig* currency, const std::string& infoTag) {
  return currency && currency->DefaultReward ? currency->DefaultReward->UiInfo(infoTag).Sprite() : nullptr;
}
// None when the settings pay with something that is no currency, as a group does. The group relies
// on this to tell whom it can pay back.
ICurrencyHandler* CurrencyOf(SpendSettingsBase& settings) {
  return dynamic_cast<ICurrencyHandler*>(&settings.Implementation());
}

}  // namespace

std::string SpendSettingsBase::GetText(double spendValue) const {
  return StringUtils::BigNumberToString(spendValue, _amountNumbers, true);
}

ISpendImplementation& SpendSettingsBase::Implementation() {
  if (!_implementation) _implementation = &DefaultImplementation();
  return *_implementation;
}

void SpendSettingsBase::FailSpend() {
  if (_failToast) ToastManager::Instance().ShowToast(_failToast);
}

engine::Sprite* SpendSettingsBase::Sprite(const std::string& infoTag) {
  const ICurrencyHandler* currency = CurrencyOf(*this);
  return currency ? PictureOf(currency->CurrencyData(), infoTag) : nullptr;
}

// The first source that is set decides: a DataConfig without a default reward gives no picture,
// and the settings are not asked.
engine::Sprite* CommonSpendInfo::Icon(const std::string& infoTag) const {
  if (Sprite) return Sprite;
  if (DataConfig) return PictureOf(DataConfig, infoTag);
  return Settings ? Settings->Sprite(infoTag) : nullptr;
}

void SpendSettingsBase::TrySpendValue(SpendInfo spendInfo) {
  // The caller's callback is copied into the new one before it is replaced; otherwise the wrapper
  // would call itself.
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

// Coins and a group of keys and premium become coins, keys, premium. One step is enough, as the
// inner group flattened its own members when it was built.
GroupSpendImplementation::GroupSpendImplementation(const std::vector<Ref<SpendSettingsBase>>& settings) {
  // The members of a group within it pay for themselves, so that each can get back what it paid in vain.
  for (const auto& one : settings)
    if (const auto* group = dynamic_cast<const GroupSpendImplementation*>(&one->Implementation()))
      _settings.insert(_settings.end(), group->_settings.begin(), group->_settings.end());
    else
      _settings.push_back(one);
  // A refresh of one member counts as a refresh of the group, so a button needs to follow only the
  // group.
  for (const auto& one : _settings)
    one->Implementation().OnSpendImplRefresh().Add(this, [this] { _onSpendImplRefresh(); });
}

bool GroupSpendImplementation::CanSpendValue(double value) const {
  // The amount is not split: a price of 5 needs 5 from each member. A group without members can
  // pay any price.
  return std::all_of(_settings.begin(), _settings.end(), [&](const auto& one) { return one->CanSpendValue(value); });
}

// Shared by the callbacks of one payment, so it lives on while a member takes its time to answer,
// and payments that overlap don't mix.
struct GroupSpendImplementation::Payment {
  SpendInfo info;
  std::vector<Ref<SpendSettingsBase>> left;  // the next one stands at the end
  std::vector<Ref<ICurrencyHandler>> paid;
};

// Checks all members first, so that nothing is taken when one is known to fall short. With coins,
// an advert and keys in this order, the list becomes keys, coins, advert; taken from the end, the
// advert goes first, then coins, then keys.
void GroupSpendImplementation::TrySpendValue(const SpendInfo& spendInfo) {
  if (!CanSpendValue(spendInfo.Value)) return spendInfo.Callback(false);
  const auto payment = std::make_shared<Payment>(Payment{spendInfo, {}, {}});
  // Currencies pay last, in the moment of the answer: who leaves the game during an advert has lost nothing.
  for (const bool isCurrency : {true, false})
    for (auto one = _settings.rbegin(); one != _settings.rend(); ++one)
      if ((CurrencyOf(**one) != nullptr) == isCurrency) payment->left.push_back(*one);
  PayNext(payment);
}

void GroupSpendImplementation::PayNext(const std::shared_ptr<Payment>& payment) {
  if (payment->left.empty()) return payment->info.Callback(true);
  // Taken off the list before it pays, so that the PayNext in its callback goes on to the one
  // after it.
  const Ref<SpendSettingsBase> next = ListUtills::ExtractLastItem(payment->left);
  SpendInfo each = payment->info;
  each.Callback = {this, [this, payment, next](bool isPaid) {
                     if (isPaid) {
                       if (ICurrencyHandler* currency = CurrencyOf(*next)) payment->paid.emplace_back(currency);
                       return PayNext(payment);
                     }
                     // Each currency here took the full amount, so each gets it back in full: at a
                     // price of 5, if coins paid and keys fail, 5 coins return. This comes before
                     // the answer, so the caller finds the balance restored.
                     for (const auto& currency : payment->paid)
                       currency->AddResource(payment->info.Value, payment->info.ChangeInfo);
                     payment->info.Callback(false);
                   }};
  // Goes through the member's settings, not straight to its implementation, so that its own
  // SuccessSpend or FailSpend runs as well.
  next->TrySpendValue(each);
}

// _group owns the implementation and callers get only a reference, which must not be used after
// the Clear stage of a restart.
ISpendImplementation& GroupSpendValueSettings::DefaultImplementation() {
  _group = std::make_unique<GroupSpendImplementation>(_spends);
  RestartEvent::OnGameRestart().Add(this, [this](GameRestartState stage) {
    if (stage == GameRestartState::Clear) _group.reset();
  });
  return *_group;
}

}  // namespace game
