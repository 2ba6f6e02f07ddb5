#pragma once
#include "analytics/AnalyticsManager.h"
#include "core/events/Listeners.h"
#include "core/values/ChangeableValueObject.h"
#include "resources/currencies/CurrencyHandler.h"
#include "resources/rewards/CurrencyRewards.h"
#include "resources/rewards/RewardSoContainer.h"

namespace game {

/// Tells when it stands for something else.
struct IComplexHandler {
  virtual ~IComplexHandler() = default;
  virtual Event<>& OnPreComplexRefreshed() = 0;
  virtual Event<>& OnComplexRefreshed() = 0;
};

/// Stands for one currency after another, so that whoever shows it or is paid with it need not follow the change:
///
///   SeasonCurrencyHandler::Instance().CurrentHandler.SetValue(&CoinsCurrencyHandler::Instance());
///
/// Without a current one there is nothing to have and nothing to pay with.
template <class U>
class ComplexCurrencyHandler : public ResourceHandler<U, double, ICurrencyHandler>, public IComplexHandler {
  using Base = ResourceHandler<U, double, ICurrencyHandler>;

 public:
  ChangeableValueObject<ICurrencyHandler> CurrentHandler;

  Event<>& OnPreComplexRefreshed() override { return _onPreComplexRefreshed; }
  Event<>& OnComplexRefreshed() override { return _onComplexRefreshed; }
  Event<const CurrencyUpdateData&>& UpdateBalance() override { return _updateBalance; }
  Event<>& OnUpdateBalanceEvent() override { return _onUpdateBalanceEvent; }
  Event<>& OnSpendImplRefresh() override { return _onSpendImplRefresh; }

  double Balance() const override { return Current() ? Current()->Balance() : 0; }
  CurrencyDataConfig* CurrencyData() const override { return Current() ? Current()->CurrencyData() : nullptr; }
  std::string MarketingName() const override { return Current() ? Current()->MarketingName() : ""; }
  std::string AnalyticsName() const override { return Current() ? Current()->AnalyticsName() : ""; }
  std::string AnalyticsPurchaseType() const override { return AnalyticsName(); }
  bool CanSpendValue(double value) const override { return Current() && Current()->CanSpendValue(value); }
  void TrySpendValue(const SpendInfo& spendInfo) override {
    if (Current()) Current()->TrySpendValue(spendInfo);
  }
  void RememberBalance() override {
    if (Current()) Current()->RememberBalance();
  }
  void FillGlobalParameters(AnalyticsParameters& parameters) override {
    parameters.Set(_complexCurrencyData->BalanceAnalyticsName,
                   MathUtils::ParseForAnalytics(Balance(), _complexCurrencyData->AnalyticsBalanceType));
  }

  void SwitchHandlerRefresh(bool canRefresh, bool withRefresh) override {
    Base::SwitchHandlerRefresh(canRefresh, withRefresh);
    if (Current()) Current()->SwitchHandlerRefresh(canRefresh, withRefresh);
  }
  void RefreshHandler() override {
    Base::RefreshHandler();
    if (Current()) Current()->RefreshHandler();
  }

  void Initialize() override {
    Base::Initialize();
    _complexCurrencyData = FindCurrencyData(ComplexDataConfigKey());
    CurrentHandler.OnOldValueRemovedEvent += Callback<ICurrencyHandler*>(this, &ComplexCurrencyHandler::Release);
    CurrentHandler.OnValueChangedEvent += Callback<ICurrencyHandler*>(this, &ComplexCurrencyHandler::Follow);
    if (_complexCurrencyData && !_complexCurrencyData->BalanceAnalyticsName.empty())
      AnalyticsManager::Instance().RegisterGlobalExt(*this);
  }

 protected:
  /// Of its own configuration, which says how analytics hear of the balance.
  virtual std::string ComplexDataConfigKey() const = 0;

  void AddResourceImpl(const double& amount, const ResourceChangeInfo& changeInfo) override {
    if (Current()) Current()->AddResource(amount, changeInfo);
  }
  void RemoveResourceImpl(const double& amount, const ResourceChangeInfo& changeInfo) override {
    if (Current()) Current()->RemoveResource(amount, changeInfo);
  }
  void SetResourceImpl(const double& value, const ResourceChangeInfo& changeInfo) override {
    if (Current()) Current()->SetResource(value, changeInfo);
  }

 private:
  ICurrencyHandler* Current() const { return CurrentHandler.Value(); }

  /// It may have been silent for as long as this one is.
  void Release(ICurrencyHandler* old) {
    _heard.End();
    if (old) old->EnableHandlerRefresh();
  }
  void Follow(ICurrencyHandler* next) {
    if (next) {
      _heard.Hear(next->OnUpdateBalanceEvent(), this, &ComplexCurrencyHandler::TellUpdate);
      _heard.Hear(next->UpdateBalance(), this, &ComplexCurrencyHandler::TellBalance);
      _heard.Hear(next->OnSpendImplRefresh(), this, &ComplexCurrencyHandler::TellSpend);
      _heard.Hear(next->OnConditionRefresh, this, &ComplexCurrencyHandler::TellCondition);
    }
    TellSpend();
    TellCondition();
    TellBalance({Balance(), Balance(), true});
    TellUpdate();
    _onPreComplexRefreshed();
    _onComplexRefreshed();
  }
  void TellUpdate() { _onUpdateBalanceEvent(); }
  void TellBalance(const CurrencyUpdateData& data) { _updateBalance(data); }
  void TellSpend() { _onSpendImplRefresh(); }
  void TellCondition() { this->OnConditionRefresh(); }

  Event<> _onSpendImplRefresh;
  Event<const CurrencyUpdateData&> _updateBalance;
  Event<> _onUpdateBalanceEvent;
  Event<> _onPreComplexRefreshed;
  Event<> _onComplexRefreshed;
  Ref<CurrencyDataConfig> _complexCurrencyData;
  Listeners _heard;  // of the current one
};

/// Is whatever reward the current currency of `H` has.
template <class H>
class ComplexCurrencyReward : public CurrencyRewardSO<H> {
 public:
  bool CanCollect() const override { return Reward().CanCollect(); }
  std::string TextForValue(double value) const override { return Reward().TextForValue(value); }
  float RewardWeight() const override { return Reward().RewardWeight(); }
  double DefaultValue() const override { return Reward().DefaultValue(); }
  std::string Id() const override { return Reward().Id(); }
  const std::string& FileName() const override { return Reward().FileName(); }
  const RewardUiInfo& UiInfo(const std::string& tag = "") const override { return Reward().UiInfo(tag); }
  std::unique_ptr<RewardSoEntity> NewEntity() override { return Reward().NewEntity(); }

 protected:
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override {
    Reward().CollectValue(value, changeInfo);
  }
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override {
    Reward().UnCollectValue(value, changeInfo);
  }

 private:
  RewardSO& Reward() const { return *this->Handler().CurrencyData()->DefaultReward; }
};

}  // namespace game
