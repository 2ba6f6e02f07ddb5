#pragma once
#include "engine/assets/Asset.h"
#include "resources/SpendInfo.h"
#include "resources/currencies/ICurrencyHandler.h"

namespace engine {
class Sprite;
}

namespace game {

class ToastInfoBase;

/// Says what a price is paid with, how it reads, and what happens afterwards.
class SpendSettingsBase : public Asset {
  FIELDS(SpendSettingsBase, Asset, _amountNumbers, _failToast)
 public:
  double SpendOffsetMultiplier = 1;

  /// Its own price, for those who were given none.
  virtual double SpendValue() const { return 0; }
  virtual std::string GetText(double spendValue) const;
  /// The caller hears of the result first.
  virtual void TrySpendValue(SpendInfo spendInfo);
  void TrySpendDefault(SpendInfo spendInfo) {
    spendInfo.Value = SpendValue();
    TrySpendValue(spendInfo);
  }
  bool CanSpendValue(double value) { return Implementation().CanSpendValue(value); }
  bool CanSpend() { return CanSpendValue(SpendValue()); }
  std::string Text() const { return GetText(SpendValue()); }
  /// Of the currency; none for other ways to pay.
  engine::Sprite* Sprite(const std::string& infoTag = "");
  /// A restart makes it anew.
  ISpendImplementation& Implementation();
  /// Says what the player lacks.
  virtual void FailSpend();

 protected:
  virtual ISpendImplementation& DefaultImplementation() = 0;
  virtual void SuccessSpend() {}

 private:
  int32_t _amountNumbers = 3;
  Ref<ToastInfoBase> _failToast;
  Ref<ISpendImplementation> _implementation;
};

class CoinsSpendSettings : public SpendSettingsBase {
  FIELDS(CoinsSpendSettings, SpendSettingsBase)
 public:
  void FailSpend() override;

 protected:
  ISpendImplementation& DefaultImplementation() override;
};

/// A price that grows.
class IncreasedSpendMainValueSettings : public CoinsSpendSettings {
  FIELDS(IncreasedSpendMainValueSettings, CoinsSpendSettings, _mainCurrencyValue, _increaseDeltaValue)
 public:
  int MainCurrencyValue() const { return _mainCurrencyValue; }
  int IncreaseDeltaValue() const { return _increaseDeltaValue; }
  double SpendValue() const override { return SpendOffsetMultiplier * _increaseDeltaValue + _mainCurrencyValue; }

 private:
  int32_t _mainCurrencyValue = 0;
  int32_t _increaseDeltaValue = 0;
};

class KeysCurrencySpendSettings : public SpendSettingsBase {
  FIELDS(KeysCurrencySpendSettings, SpendSettingsBase)
 protected:
  ISpendImplementation& DefaultImplementation() override;
};
class SpendPremiumValueSettings : public SpendSettingsBase {
  FIELDS(SpendPremiumValueSettings, SpendSettingsBase)
 protected:
  ISpendImplementation& DefaultImplementation() override;
};

/// Each of several ways to pay must pay the same amount; when one fails, the player gets back what the others took.
class GroupSpendImplementation : public Object, public ISpendImplementation {
 public:
  explicit GroupSpendImplementation(const std::vector<Ref<SpendSettingsBase>>& settings);
  Event<>& OnSpendImplRefresh() override { return _onSpendImplRefresh; }
  std::string AnalyticsPurchaseType() const override { return ""; }
  bool CanSpendValue(double value) const override;
  void TrySpendValue(const SpendInfo& spendInfo) override;

 private:
  struct Payment;
  void PayNext(const std::shared_ptr<Payment>& payment);

  std::vector<Ref<SpendSettingsBase>> _settings;
  Event<> _onSpendImplRefresh;
};
class GroupSpendValueSettings : public SpendSettingsBase {
  FIELDS(GroupSpendValueSettings, SpendSettingsBase, _spends)
 protected:
  ISpendImplementation& DefaultImplementation() override;

 private:
  std::vector<Ref<SpendSettingsBase>> _spends;
  std::unique_ptr<GroupSpendImplementation> _group;
};

/// Prices are worked out; what is left of one may still be nothing.
inline bool IsFree(double price) { return std::abs(price) <= 0.001; }

/// A price as configurations describe it.
struct CommonSpendInfo {
  VALUE(CommonSpendInfo, Value, Settings, Sprite, DataConfig)
  double Value = 0;
  Ref<SpendSettingsBase> Settings;
  Ref<engine::Sprite> Sprite;
  Ref<CurrencyDataConfig> DataConfig;  // its reward's picture stands for the price when there is no other

  bool CanSpend() const { return Settings && Settings->CanSpendValue(Value); }
  /// Its own picture, or that of what is paid with; none for other ways to pay.
  engine::Sprite* Icon(const std::string& infoTag = "") const;
};

}  // namespace game
