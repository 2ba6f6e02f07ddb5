#pragma once
#include "core/values/ChangeableValue.h"
#include "services/purchases/LocalInAppProduct.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class SwitchableUiElementBase;
class TextUniversal;

/// Buys its product, and shows what it costs and whether it can be had.
class InAppButton : public ButtonBase {
  FIELDS(InAppButton, ButtonBase, _inAppInfo, _priceText, _supportRoot, _availableProductSwitcher, _canBoughtSwitcher)
 public:
  Event<LocalInAppProduct&> OnPreSuccess;
  Event<> OnPurchased;
  Event<> OnCancelPurchase;
  Event<const PriceInfo&> OnSetPrice;
  ChangeableValueObject<LocalInAppProduct> CurrentProduct;

  /// None: the button has nothing to sell.
  void SetInApp(InAppInfo* info);
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;
  void Click() override;

 private:
  void ApplyProduct(LocalInAppProduct* product);
  void RemoveProduct(LocalInAppProduct* product);
  void ShowPrice(const PriceInfo& price);
  void Refresh(LocalInAppProduct& product);
  void Buy();

  Ref<InAppInfo> _inAppInfo;
  Ref<TextUniversal> _priceText;
  Ref<SwitchableUiElementBase> _supportRoot;
  Ref<SwitchableUiElementBase> _availableProductSwitcher;
  Ref<SwitchableUiElementBase> _canBoughtSwitcher;
  Ref<InAppInfo> _defaultInapp;
};

/// Is there only while there are adverts.
class NoAdsUiComponent : public Component, public IScreenComponent {
  FIELDS(NoAdsUiComponent, Component, _rootObject)
 public:
  void Show() override;
  void Hide() override;

 private:
  void Refresh();
  Ref<SceneObject> _rootObject;
};

}  // namespace game
