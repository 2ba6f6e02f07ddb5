#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "screens/actions/MultiButtonStateInfo.h"
#include "services/purchases/ui/InAppSeller.h"

namespace game {

class InAppMultiButtonStateComponent;

/// Shows more of the product that is sold.
class InAppViewExt : public HostExt<InAppMultiButtonStateComponent> {
  FIELDS(InAppViewExt, Object)
 public:
  InAppMultiButtonStateComponent* View() const { return Host(); }
  virtual void ApplyInApp(LocalInAppProduct& /*product*/) {}
  virtual void RefreshInApp(LocalInAppProduct& /*product*/) {}
  virtual void UnApplyInApp(LocalInAppProduct& /*product*/) {}
};

/// Costs real money.
class InAppMultiButtonStateComponent : public InAppSeller<MultiButtonStateComponent> {
  FIELDS(InAppMultiButtonStateComponent, MultiButtonStateComponent, _inAppInfo, _priceText, _supportRoot,
         _availableProductSwitcher, _canBoughtSwitcher, _exts1, _exts2, _exts3)
 public:
  std::string AnalyticsPrefix() const override;

 protected:
  void ButtonClickedImpl() override { TryBuy(); }
  void CreateImpl() override;
  void ActivateImpl() override;
  void DeactivateImpl() override;
  void Buy() override;
  void ApplyInApp(LocalInAppProduct& product) override;
  void RefreshInApp(LocalInAppProduct& product) override;
  void UnApplyInApp(LocalInAppProduct& product) override;

 private:
  std::vector<std::unique_ptr<InAppViewExt>> _exts1;
  std::vector<std::unique_ptr<InAppViewExt>> _exts2;
  std::vector<std::unique_ptr<InAppViewExt>> _exts3;
  ExtController<InAppViewExt> _exts{this};
};

class InappMultiStateInfo : public MultiButtonStateInfo {
  FIELDS(InappMultiStateInfo, MultiButtonStateInfo, _inApp)
 public:
  InAppInfo* InApp() const { return _inApp; }
  MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const override;
  void InitializeSelfState(MultiStateUiController& controller) const override;

 private:
  Ref<InAppInfo> _inApp;
};

}  // namespace game
