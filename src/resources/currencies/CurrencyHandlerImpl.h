/*
 * Ties a currency's config and saved balance to analytics and to the listeners of its balance.
 * Initialize must run first, because it sets the pointers that the other methods read.
 * ChangeBalance stores an amount and may send the change event, while RefreshHandlerImpl tells
 * listeners the step from _oldBalance to the present balance.
 */
#pragma once
// The methods of `CurrencyHandler`, for the files that define a currency.
#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "resources/currencies/CurrencyHandler.h"
#include "resources/rewards/RewardSO.h"

namespace game {

template <class U>
void CurrencyHandler<U>::Initialize() {
  _currencyData = GameConfigsProvider::Instance().GetConfig<CurrencyDataConfig>(DataConfigKey());
  _saveData = SaveDataImpl();
  // With no save object the balance lives in _unsavedData, so later code can use _saveData without
  // a check.
  if (!_saveData) _saveData = &_unsavedData;
  // Only a negative balance takes the default: with a defaultValue of 50, -1 becomes 50 and a
  // saved 0 stays 0.
  if (_saveData->Balance < 0) _saveData->Balance = _currencyData ? double(_currencyData->defaultValue) : 0;
  _oldBalance = Balance();
  // FillGlobalParameters reads _currencyData unchecked, so registration happens only where a
  // config exists.
  if (_currencyData && !_currencyData->BalanceAnalyticsName.empty())
    AnalyticsManager::Instance().RegisterGlobalExt(*this);
  ResourceHandler<U, double, ICurrencyHandler>::Initialize();
}

template <class U>
void CurrencyHandler<U>::ChangeBalance(double newValue, const ResourceChangeInfo& changeInfo) {
  // The balance is stored before the early return, so it changes even when no event is configured.
  // The event carries the difference: going from 100 to 70 gives -30.
  const double previous = std::exchange(_saveData->Balance, newValue);
  if (!_currencyData || _currencyData->ChangeAnalyticsName.empty()) return;
  using Keys = AnalyticsKeys::Currency;
  AnalyticsManager::Instance().SendEvent(
      _currencyData->ChangeAnalyticsName,
      {{Keys::CategoryParameter, changeInfo.Placement},
       {Keys::SpendIdParameter, changeInfo.Purpose},
       {Keys::ValueParameter, MathUtils::ParseForAnalytics(newValue - previous, _currencyData->AnalyticsBalanceType)}},
      AnalyticsType::CustomEvents);
}

template <class U>
void CurrencyHandler<U>::RefreshHandlerImpl() {
  // Changes between two refreshes merge into one: 10 to 15 to 30 is told as old 10, new 30.
  const double old = std::exchange(_oldBalance, Balance());
  _updateBalance({Balance(), old, false});
  _onSpendImplRefresh();
  _onConditionRefresh();
}

template <class U>
bool CurrencyHandler<U>::TrySpend(const SpendInfo& spendInfo) {
  // An exact match is enough, and a refusal leaves the balance untouched.
  if (spendInfo.Value > Balance()) return false;
  this->RemoveResource(spendInfo.Value, spendInfo.ChangeInfo);
  return true;
}

template <class U>
void CurrencyHandler<U>::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(_currencyData->BalanceAnalyticsName,
                 MathUtils::ParseForAnalytics(Balance(), _currencyData->AnalyticsBalanceType));
}

template <class U>
std::string CurrencyHandler<U>::AnalyticsName() const {
  return _currencyData && _currencyData->DefaultReward ? _currencyData->DefaultReward->AnalyticsName() : "";
}

template <class U>
std::string CurrencyHandler<U>::MarketingName() const {
  if (_currencyData && !_currencyData->MarketingName.empty()) return _currencyData->MarketingName;
  std::string name(describe::name_of<U>);
  constexpr std::string_view ending = "Handler";
  for (size_t at = name.find(ending); at != name.npos; at = name.find(ending)) name.erase(at, ending.size());
  return name;
}

}  // namespace game
