#include "services/purchases/ui/InAppButton.h"

#include "screens/CanvasVisualUtils.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(InAppButton)
REGISTER(NoAdsUiComponent)

void InAppButton::Create() {
  ButtonBase::Create();
  TakeDefaultInApp();
}
void InAppButton::Show() {
  ButtonBase::Show();
  ShowProduct();
}
void InAppButton::Hide() {
  HideProduct();
  ButtonBase::Hide();
}

void InAppButton::Buy() {
  LocalInAppProduct* product = CurrentProduct.Value();
  if (!product) return;
  game::InAppInfo& info = product->Info();
  if (VisualRoot()) CanvasVisualUtils::SendAction(*VisualRoot(), "inapp_try_" + info.AnalyticsName());
  PurchaseProductInfo wish;
  wish.Callback = {this, [this](bool isSuccess, game::InAppInfo*) { isSuccess ? OnPurchased() : OnCancelPurchase(); }};
  wish.PreSuccessCallback = {this, [this](game::InAppInfo&) {
                               if (LocalInAppProduct* bought = CurrentProduct.Value()) OnPreSuccess(*bought);
                             }};
  wish.CollectInfo = {VisualRoot() ? VisualRoot()->Placement() : "", info.AnalyticsName(), InAppManager::InAppKey};
  wish.Flight = {GetTransform().Position(), {}};
  InAppManager::Instance().PurchaseProduct(info, wish);
}

void NoAdsUiComponent::Show() {
  _shown.Hear(AdvertisementManager::Instance().OnAdsDisablingChanged, this, &NoAdsUiComponent::Refresh);
  Refresh();
}
void NoAdsUiComponent::Refresh() { _rootObject->SetActive(!AdvertisementManager::Instance().IsAdsDisabled()); }

}  // namespace game
