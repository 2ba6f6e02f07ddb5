#include "resources/currencies/CurrencyHandler.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"
#include "resources/rewards/CurrencyRewards.h"

namespace game {

REGISTER(CurrencyDataExt)
REGISTER(CurrencyDataConfig)
REGISTER(CurrencyHandlerSaveData)

ICurrencyReward* CurrencyDataConfig::CurrencyDefaultReward() const {
  return dynamic_cast<ICurrencyReward*>(DefaultReward.Get());
}

CurrencyDataConfig* FindCurrencyData(std::string_view key) {
  return GameConfigsProvider::Instance().GetConfig<CurrencyDataConfig>(key);
}

CurrencyHandlerSaveData::~CurrencyHandlerSaveData() = default;

double CurrencyHandlerSaveData::LoadOldData(std::string_view key) {
  const bool isThere = !EarlierStorage::Get<std::string>(key).empty();
  return EarlierStorage::Get(key, isThere ? 0.0 : -1.0);
}

void CurrencyHandlerBase::Bind(CurrencyHandlerSaveData* saveData, CurrencyDataConfig* currencyData) {
  _currencyData = currencyData;
  _saveData = saveData;
  if (!_saveData) {
    struct UnsavedData : CurrencyHandlerSaveData {};
    _unsavedData = std::make_unique<UnsavedData>();
    _saveData = _unsavedData.get();
  }
  if (_saveData->Balance < 0) _saveData->Balance = _currencyData ? double(_currencyData->defaultValue) : 0;
  _oldBalance = Balance();
  if (_currencyData && !_currencyData->BalanceAnalyticsName.empty())
    AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

void CurrencyHandlerBase::ChangeBalance(double newValue, const ResourceChangeInfo& changeInfo) {
  const double delta = newValue - std::exchange(_saveData->Balance, newValue);
  ChangeBalanceImpl(delta, newValue, changeInfo);
  if (!_currencyData || _currencyData->ChangeAnalyticsName.empty()) return;
  using Keys = AnalyticsKeys::Currency;
  AnalyticsParameters parameters{
      {Keys::CategoryParameter, changeInfo.Placement},
      {Keys::SpendIdParameter, changeInfo.Purpose},
      {Keys::ValueParameter, MathUtils::ParseForAnalytics(delta, _currencyData->AnalyticsBalanceType)}};
  SendChangeAnalyticsImpl(parameters);
  AnalyticsManager::Instance().SendEvent(_currencyData->ChangeAnalyticsName, parameters, AnalyticsType::CustomEvents);
}

void CurrencyHandlerBase::RefreshHandlerImpl() {
  const double old = std::exchange(_oldBalance, Balance());
  _updateBalance({Balance(), old, false});
  _onUpdateBalanceEvent();
  _onSpendImplRefresh();
  OnConditionRefresh();
}

bool CurrencyHandlerBase::TrySpend(const SpendInfo& spendInfo) {
  if (spendInfo.Value > Balance()) return false;
  RemoveResource(spendInfo.Value, spendInfo.ChangeInfo);
  return true;
}

void CurrencyHandlerBase::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(_currencyData->BalanceAnalyticsName,
                 MathUtils::ParseForAnalytics(Balance(), _currencyData->AnalyticsBalanceType));
}

std::string CurrencyHandlerBase::AnalyticsName() const {
  return _currencyData && _currencyData->DefaultReward ? _currencyData->DefaultReward->AnalyticsName() : "";
}

std::string CurrencyHandlerBase::MarketingName() const {
  if (_currencyData && !_currencyData->MarketingName.empty()) return _currencyData->MarketingName;
  std::string name = TypeName(dynamic_cast<const Object&>(*this));
  name.erase(0, name.rfind(':') + 1);
  constexpr std::string_view ending = "Handler";
  for (size_t at = name.find(ending); at != name.npos; at = name.find(ending)) name.erase(at, ending.size());
  return name;
}

RuntimeCurrencyHandler::RuntimeCurrencyHandler(CurrencyHandlerSaveData& saveData, CurrencyDataConfig& currencyData) {
  Bind(&saveData, &currencyData);
  EnableHandlerRefresh();
}

}  // namespace game
