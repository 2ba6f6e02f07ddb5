#include "services/purchases/ui/InAppButton.h"

#include "screens/CanvasVisualUtils.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(InAppButton)
REGISTER(NoAdsUiComponent)

void InAppButton::Create() {
  ButtonBase::Create();
  _defaultInapp = std::exchange(_inAppInfo, nullptr);
}

void InAppButton::SetInApp(InAppInfo* info) {
  _inAppInfo = info;
  CurrentProduct.SetValue(info ? InAppManager::Instance().ProductById(info->PurchaseId()) : nullptr);
}

void InAppButton::Show() {
  ButtonBase::Show();
  CurrentProduct.OnOldValueRemovedEvent += Callback<LocalInAppProduct*>(this, &InAppButton::RemoveProduct);
  CurrentProduct.OnValueChangedEvent += Callback<LocalInAppProduct*>(this, &InAppButton::ApplyProduct);
  if (_inAppInfo)
    ApplyProduct(CurrentProduct.Value());
  else if (_defaultInapp)
    SetInApp(_defaultInapp);
}

void InAppButton::Hide() {
  if (InAppManager::IsCreated()) InAppManager::Instance().UnSubscribeInitialize({this, &InAppButton::Buy});
  SetInApp(nullptr);
  CurrentProduct.OnOldValueRemovedEvent -= Callback<LocalInAppProduct*>(this, &InAppButton::RemoveProduct);
  CurrentProduct.OnValueChangedEvent -= Callback<LocalInAppProduct*>(this, &InAppButton::ApplyProduct);
  ButtonBase::Hide();
}

void InAppButton::ApplyProduct(LocalInAppProduct* product) {
  if (!product) return;
  if (_supportRoot) _supportRoot->SwitchActivity(product->Info().IsSupported.Value());
  product->OnPriceChanged.Add(this, &InAppButton::ShowPrice);
  product->OnRefreshed.Add(this, &InAppButton::Refresh);
  ShowPrice(product->Price());
  Refresh(*product);
}

void InAppButton::RemoveProduct(LocalInAppProduct* product) {
  if (!product) return;
  product->OnPriceChanged.Remove(this, &InAppButton::ShowPrice);
  product->OnRefreshed.Remove(this, &InAppButton::Refresh);
}

void InAppButton::ShowPrice(const PriceInfo& price) {
  if (_priceText) _priceText->SetPlainText(price.PriceString);
  if (_availableProductSwitcher) _availableProductSwitcher->SwitchActivity(price.IsPriceLoaded);
  OnSetPrice(price);
}

void InAppButton::Refresh(LocalInAppProduct& product) {
  if (_canBoughtSwitcher) _canBoughtSwitcher->SwitchActivity(product.CanBought());
}

void InAppButton::Click() {
  InAppManager& manager = InAppManager::Instance();
  manager.UnSubscribeInitialize({this, &InAppButton::Buy});  // several clicks are one wish
  if (!NetworkManager::Instance().HasNetwork.Value()) return ToastManager::Instance().ShowNoNetwork();
  manager.SubscribeInitialize({this, &InAppButton::Buy});
}

void InAppButton::Buy() {
  LocalInAppProduct* product = CurrentProduct.Value();
  if (!product) return;
  InAppInfo& info = product->Info();
  if (VisualRoot()) CanvasVisualUtils::SendAction(*VisualRoot(), "inapp_try_" + info.AnalyticsName());
  PurchaseProductInfo wish;
  wish.Callback = {this, [this](bool isSuccess, InAppInfo*) { isSuccess ? OnPurchased() : OnCancelPurchase(); }};
  wish.PreSuccessCallback = {this, [this](InAppInfo&) {
                               if (LocalInAppProduct* bought = CurrentProduct.Value()) OnPreSuccess(*bought);
                             }};
  wish.CollectInfo = {VisualRoot() ? VisualRoot()->Placement() : "", info.AnalyticsName(), InAppManager::InAppKey};
  InAppManager::Instance().PurchaseProduct(info, wish);
}

void NoAdsUiComponent::Show() {
  AdvertisementManager::Instance().OnAdsDisablingChanged.Add(this, &NoAdsUiComponent::Refresh);
  Refresh();
}
void NoAdsUiComponent::Hide() {
  if (AdvertisementManager::IsCreated())
    AdvertisementManager::Instance().OnAdsDisablingChanged.Remove(this, &NoAdsUiComponent::Refresh);
}
void NoAdsUiComponent::Refresh() { _rootObject->SetActive(!AdvertisementManager::Instance().IsAdsDisabled()); }

}  // namespace game
