#pragma once
#include "core/lifecycle/HostExt.h"
#include "resources/spends/SpendSettings.h"

namespace game {

class SpendMultiButtonStateComponent;
class SwitchableUiElementBase;

/// Adds to a button with a price. The host is the state of a multi-state button; there is none on a `SpendButton`.
class SpendButtonExt : public HostExt<SpendMultiButtonStateComponent> {
  FIELDS(SpendButtonExt, Object)
 public:
  SpendMultiButtonStateComponent* SpendComponent() const { return Host(); }
  virtual void SetSpendValue(double /*value*/) {}
  /// It was not paid.
  virtual void FailSpend(double /*value*/) {}
};

/// Is on while the price is nothing.
class ZeroSpendButtonExt : public SpendButtonExt {
  FIELDS(ZeroSpendButtonExt, SpendButtonExt, _zeroSpendSwitcher)
 public:
  void SetSpendValue(double value) override;

 private:
  Ref<SwitchableUiElementBase> _zeroSpendSwitcher;
};

/// Is on while the player has enough, whatever else forbids to spend it.
class OnlySettingsSwitcherSpendButtonExt : public SpendButtonExt {
  FIELDS(OnlySettingsSwitcherSpendButtonExt, SpendButtonExt, _switchable)
 protected:
  void InitializeImpl() override;

 private:
  void Refresh();
  Ref<SwitchableUiElementBase> _switchable;
};

/// Hears of failures with one of these ways to pay.
class FailSpendButtonExt : public SpendButtonExt {
  FIELDS(FailSpendButtonExt, SpendButtonExt, _targetSpend, _additionalTargetSpends, _checkTargetAssembly)
 public:
  void FailSpend(double value) override;

 protected:
  virtual void TargetFailSpendImpl(double /*value*/) {}

 private:
  bool Matches(SpendSettingsBase* target, ISpendImplementation& source) const;

  Ref<SpendSettingsBase> _targetSpend;
  std::vector<Ref<SpendSettingsBase>> _additionalTargetSpends;
  bool _checkTargetAssembly = false;  // any of the same class will do
};

}  // namespace game
