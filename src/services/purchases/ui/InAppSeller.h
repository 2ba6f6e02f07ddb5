#pragma once
#include "core/events/Listeners.h"
#include "core/values/ChangeableValueObject.h"
#include "screens/actions/MultiButtonStateComponent.h"
#include "services/purchases/LocalInAppProduct.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class SwitchableUiElementBase;
class TextUniversal;

/// What all buttons that sell a product have in common: they show its price and whether it can be had, and wait with a
/// purchase until the store has answered for the first time. Derived classes describe the fields.
template <class Base>
class InAppSeller : public Base {
 public:
  Event<const PriceInfo&> OnSetPrice;
  ChangeableValueObject<LocalInAppProduct> CurrentProduct;

  game::InAppInfo* InAppInfo() const { return _inAppInfo; }
  /// None: the button has nothing to sell.
  void SetInApp(game::InAppInfo* info);
  void RefreshAvailableProduct(bool isAvailable);

 protected:
  virtual void Buy() = 0;
  virtual void ApplyInApp(LocalInAppProduct& /*product*/) {}
  virtual void RefreshInApp(LocalInAppProduct& /*product*/) {}
  virtual void UnApplyInApp(LocalInAppProduct& /*product*/) {}

  // From creation over each time it is seen to the tap.
  void TakeDefaultInApp() { _defaultInapp = std::exchange(_inAppInfo, nullptr); }
  void ShowProduct();
  void HideProduct();
  void TryBuy();
  void Refresh();

  Ref<game::InAppInfo> _inAppInfo;
  Ref<TextUniversal> _priceText;
  Ref<SwitchableUiElementBase> _supportRoot;
  Ref<SwitchableUiElementBase> _availableProductSwitcher;
  Ref<SwitchableUiElementBase> _canBoughtSwitcher;

 private:
  void ApplyProduct(LocalInAppProduct* product);
  void RemoveProduct(LocalInAppProduct* product);
  void ShowPrice(const PriceInfo& price);
  Task<> ShowWaiting();
  void OnRefreshed(LocalInAppProduct&) { Refresh(); }

  Ref<game::InAppInfo> _defaultInapp;
  Task<> _waiting;
  Listeners _heard;
  Listeners _offered;  // heard of the product that it shows
};
extern template class InAppSeller<ButtonBase>;
extern template class InAppSeller<MultiButtonStateComponent>;

}  // namespace game
