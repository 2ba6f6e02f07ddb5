/*
 * Holds the paid state of a multi-state button and the info that fills it in. The setters store
 * price, settings and picture; Refresh turns them into the text and the "spend" entry, from which
 * the switch and the listeners follow. SpendMultiStateInfo carries a price to the controller's
 * paid state, and can tell whether it is affordable without that state.
 */
#pragma once
#include "core/values/BoolValuesList.h"
#include "resources/spends/SpendButtonExt.h"
#include "resources/spends/SpendFollower.h"
#include "screens/actions/MultiButtonStateComponent.h"
#include "screens/actions/MultiButtonStateInfo.h"

namespace engine {
class Image;
}

namespace game {

class TextUniversal;

/// Costs an amount. Nothing to pay hands over to the free state, where the button has one.
class SpendMultiButtonStateComponent : public MultiButtonStateComponent {
  FIELDS(SpendMultiButtonStateComponent, MultiButtonStateComponent, _spendText, _spendImage, _canSpendSwitchable,
         _spendSettings, _exts, _infoTag, _shouldControlFreeImpl)
 public:
  static constexpr const char* SpendKey = "spend";

  // Raised after the switch is set, when _canSpend already has its new result.
  Event<> OnStateRefreshed;

  /// Known while it is the current state.
  std::string AnalyticsPrefix() const override { return _follower.PurchaseType(); }
  double SpendValue() const { return _spendValue; }
  SpendSettingsBase* SpendSettings() const { return _spendSettings; }
  /// Others may forbid the payment under keys of their own; "spend" is whether the player has enough.
  AndBoolValuesList& CanSpend() { return _canSpend; }
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }

  // `withStateApply` makes it the current state as well.
  void SetSpendValue(double value, bool withStateApply);
  void SetSpendSettings(SpendSettingsBase* settings, bool withStateApply);
  void SetSpendInfo(const CommonSpendInfo& info, bool withStateApply);
  void TryActivateState(bool withStateApply);
  // A caller with its own callback takes over the reporting: SpendCallback, which tells Main and
  // the extensions of the result, is passed for clicks only.
  void TrySpend(const Callback<bool>& callback);
  virtual void Refresh();

 protected:
  void ButtonClickedImpl() override { TrySpend({this, &SpendMultiButtonStateComponent::SpendCallback}); }
  void CreateImpl() override;
  void ActivateImpl() override;
  void DeactivateImpl() override;

 private:
  void RefreshSwitcher();
  void SpendCallback(bool isSuccess);

  Ref<TextUniversal> _spendText;
  Ref<Image> _spendImage;
  Ref<SwitchableUiElementBase> _canSpendSwitchable;
  Ref<SpendSettingsBase> _spendSettings;
  std::vector<std::unique_ptr<SpendButtonExt>> _exts;
  std::string _infoTag;
  // When false, a price of nothing stays in this state and is paid like any other.
  bool _shouldControlFreeImpl = true;

  SpendFollower _follower;
  // Comes only from SetSpendValue; the settings' own price is not read here, so it is 0 until one
  // is given.
  double _spendValue = 0;
  AndBoolValuesList _canSpend;
  // What Main is told along with the result: "spend" once paying has begun, otherwise the key that
  // forbade it.
  std::string _spendEventKey;
};

class SpendMultiStateInfo : public MultiButtonStateInfo {
  FIELDS(SpendMultiStateInfo, MultiButtonStateInfo, _spendInfo)
 public:
  SpendMultiStateInfo() = default;
  explicit SpendMultiStateInfo(const CommonSpendInfo& spendInfo) : _spendInfo(spendInfo) {}
  const CommonSpendInfo& SpendInfo() const { return _spendInfo; }

  // False without settings, even when the price is nothing.
  bool CanPurchase() const override { return _spendInfo.CanSpend(); }
  MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const override;
  void InitializeSelfState(MultiStateUiController& controller) const override;

 private:
  CommonSpendInfo _spendInfo;
};

}  // namespace game
