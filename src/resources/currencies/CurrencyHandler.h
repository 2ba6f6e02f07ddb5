#pragma once
#include "resources/currencies/ICurrencyHandler.h"

namespace game {

/// What all currencies do alike, whoever owns them.
class CurrencyHandlerBase : public ResourceHandlerBase<double, ICurrencyHandler> {
 public:
  Event<const CurrencyUpdateData&>& UpdateBalance() override { return _updateBalance; }
  Event<>& OnUpdateBalanceEvent() override { return _onUpdateBalanceEvent; }
  Event<>& OnSpendImplRefresh() override { return _onSpendImplRefresh; }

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

 protected:
  /// Comes before everything else. Without saved data, as in a gallery, the balance ends with the handler.
  void Bind(CurrencyHandlerSaveData* saveData, CurrencyDataConfig* currencyData);
  virtual void ChangeBalance(double newValue, const ResourceChangeInfo& changeInfo);
  /// The balance has changed; nobody was told yet.
  virtual void ChangeBalanceImpl(double /*delta*/, double /*newValue*/, const ResourceChangeInfo&) {}
  /// Adds to what analytics hear of a change.
  virtual void SendChangeAnalyticsImpl(AnalyticsParameters& /*parameters*/) {}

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
  Event<> _onUpdateBalanceEvent;
  Event<> _onSpendImplRefresh;
  Ref<CurrencyDataConfig> _currencyData;
  Ref<CurrencyHandlerSaveData> _saveData;
  std::unique_ptr<CurrencyHandlerSaveData> _unsavedData;
  double _oldBalance = 0;
};

/// By a part of its name; none, with an error in the log, when it is missing.
CurrencyDataConfig* FindCurrencyData(std::string_view key);

/// Base of the game's own currencies:
///
///   class CoinsCurrencyHandler : public CurrencyHandler<CoinsCurrencyHandler> { ... };
///   CoinsCurrencyHandler::Instance().AddResource(50, ResourceChangeInfo::At("chest"));
template <class U>
class CurrencyHandler : public Singleton<U>, public CurrencyHandlerBase {
 public:
  void Initialize() override {
    Bind(SaveDataImpl(), FindCurrencyData(DataConfigKey()));
    EnableHandlerRefresh();
  }

 protected:
  virtual CurrencyHandlerSaveData* SaveDataImpl() const = 0;
  virtual std::string DataConfigKey() const = 0;
};

/// A currency that belongs to whoever makes it.
class RuntimeCurrencyHandler : public Object, public CurrencyHandlerBase {
 public:
  RuntimeCurrencyHandler(CurrencyHandlerSaveData& saveData, CurrencyDataConfig& currencyData);
};

}  // namespace game
