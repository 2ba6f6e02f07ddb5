#pragma once
#include "resources/currencies/ICurrencyHandler.h"

namespace game {

/// Base of the currencies:
///
///   class CoinsCurrencyHandler : public CurrencyHandler<CoinsCurrencyHandler> { ... };
///   CoinsCurrencyHandler::Instance().AddResource(50, ResourceChangeInfo::At("chest"));
template <class U>
class CurrencyHandler : public ResourceHandler<U, double, ICurrencyHandler> {
 public:
  Event<const CurrencyUpdateData&>& UpdateBalance() override { return _updateBalance; }
  Event<>& OnSpendImplRefresh() override { return _onSpendImplRefresh; }
  void AddConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Remove(handler); }

  double Balance() const override { return _saveData->Balance; }
  CurrencyDataConfig* CurrencyData() const override { return _currencyData; }
  std::string MarketingName() const override;
  std::string AnalyticsName() const override;
  std::string AnalyticsPurchaseType() const override { return AnalyticsName(); }
  void RememberBalance() override { _oldBalance = Balance(); }
  void FillGlobalParameters(AnalyticsParameters& parameters) override;

  bool CanSpendValue(double value) const override { return value <= Balance(); }
  bool IsEnoughCurrency(double needAmount) const { return needAmount <= Balance(); }
  /// False, and nothing changes, when there is not enough.
  bool TrySpend(const SpendInfo& spendInfo);
  /// Without a callback nothing is spent.
  void TrySpendValue(const SpendInfo& spendInfo) override {
    if (spendInfo.Callback) spendInfo.Callback(TrySpend(spendInfo));
  }

  void Initialize() override;

 protected:
  /// None where nothing is saved, as in a gallery.
  virtual CurrencyHandlerSaveData* SaveDataImpl() const = 0;
  virtual std::string DataConfigKey() const = 0;
  virtual void ChangeBalance(double newValue, const ResourceChangeInfo& changeInfo);

  void AddResourceImpl(const double& amount, const ResourceChangeInfo& changeInfo) override {
    ChangeBalance(Balance() + amount, changeInfo);
  }
  void RemoveResourceImpl(const double& amount, const ResourceChangeInfo& changeInfo) override {
    ChangeBalance(Balance() - amount, changeInfo);
  }
  void SetResourceImpl(const double& value, const ResourceChangeInfo& changeInfo) override {
    ChangeBalance(value, changeInfo);
  }
  void RefreshHandlerImpl() override;

 private:
  Event<const CurrencyUpdateData&> _updateBalance;
  Event<> _onSpendImplRefresh;
  Event<> _onConditionRefresh;
  Ref<CurrencyDataConfig> _currencyData;
  Ref<CurrencyHandlerSaveData> _saveData;
  CurrencyHandlerSaveData _unsavedData;
  double _oldBalance = 0;
};

}  // namespace game
