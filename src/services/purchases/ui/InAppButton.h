#pragma once
#include "services/purchases/ui/InAppSeller.h"

namespace game {

/// Buys its product, and shows what it costs and whether it can be had.
class InAppButton : public InAppSeller<ButtonBase> {
  FIELDS(InAppButton, ButtonBase, _inAppInfo, _priceText, _supportRoot, _availableProductSwitcher, _canBoughtSwitcher)
 public:
  Event<LocalInAppProduct&> OnPreSuccess;
  Event<> OnPurchased;
  Event<> OnCancelPurchase;

  void Show() override;
  void Hide() override;

 protected:
  void Create() override;
  void Click() override { TryBuy(); }
  void Buy() override;
};

/// Is there only while there are adverts.
class NoAdsUiComponent : public Component, public IScreenComponent {
  FIELDS(NoAdsUiComponent, Component, _rootObject)
 public:
  void Show() override;

 private:
  void Refresh();
  Ref<SceneObject> _rootObject;
};

}  // namespace game
