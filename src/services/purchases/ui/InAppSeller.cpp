#include "services/purchases/ui/InAppSeller.h"

#include "engine/text/Localization.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "services/purchases/InAppManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

template <class Base>
void InAppSeller<Base>::SetInApp(game::InAppInfo* info) {
  _inAppInfo = info;
  CurrentProduct.SetValue(info ? InAppManager::Instance().ProductById(info->PurchaseId()) : nullptr);
}

template <class Base>
void InAppSeller<Base>::ShowProduct() {
  _heard.Hear(CurrentProduct.OnOldValueRemovedEvent, this, &InAppSeller::RemoveProduct);
  _heard.Hear(CurrentProduct.OnValueChangedEvent, this, &InAppSeller::ApplyProduct);
  if (_inAppInfo)
    ApplyProduct(CurrentProduct.Value());
  else if (_defaultInapp)
    SetInApp(_defaultInapp);
}

template <class Base>
void InAppSeller<Base>::HideProduct() {
  _waiting.Stop();
  if (InAppManager::IsCreated()) InAppManager::Instance().UnSubscribeInitialize({this, &InAppSeller::Buy});
  SetInApp(nullptr);
  _heard.End();
}

template <class Base>
void InAppSeller<Base>::ApplyProduct(LocalInAppProduct* product) {
  if (!product) return;
  if (_supportRoot) _supportRoot->SwitchActivity(product->Info().IsSupported.Value());
  _offered.Hear(product->OnPriceChanged, this, &InAppSeller::ShowPrice);
  _offered.Hear(product->OnRefreshed, this, &InAppSeller::OnRefreshed);
  ShowPrice(product->Price());
  Refresh();
  ApplyInApp(*product);
}

template <class Base>
void InAppSeller<Base>::RemoveProduct(LocalInAppProduct* product) {
  if (!product) return;
  _offered.End();
  UnApplyInApp(*product);
}

template <class Base>
void InAppSeller<Base>::ShowPrice(const PriceInfo& price) {
  if (_priceText) _priceText->SetPlainText(Localization::WritePrice(price.PriceString));
  RefreshAvailableProduct(price.IsPriceLoaded);
  OnSetPrice(price);
}

template <class Base>
void InAppSeller<Base>::RefreshAvailableProduct(bool isAvailable) {
  if (_availableProductSwitcher) _availableProductSwitcher->SwitchActivity(isAvailable);
}

template <class Base>
void InAppSeller<Base>::Refresh() {
  LocalInAppProduct* product = CurrentProduct.Value();
  if (!product) return;
  if (_canBoughtSwitcher) _canBoughtSwitcher->SwitchActivity(product->CanBought());
  RefreshInApp(*product);
}

template <class Base>
void InAppSeller<Base>::TryBuy() {
  InAppManager& manager = InAppManager::Instance();
  manager.UnSubscribeInitialize({this, &InAppSeller::Buy});  // several clicks are one wish
  if (!NetworkManager::Instance().HasNetwork.Value()) return ToastManager::Instance().ShowNoNetwork();
  const LocalInAppProduct* product = CurrentProduct.Value();
  _waiting.Stop();
  if (_priceText && product && !product->Price().IsPriceLoaded) _waiting = ShowWaiting();
  manager.SubscribeInitialize({this, &InAppSeller::Buy});
}

// The store's first answer brings the price; one that gave up, or knows no such product, brings none.
template <class Base>
Task<> InAppSeller<Base>::ShowWaiting() {
  constexpr double kPatience = 4;
  _priceText->ShowInstead(Localization::Translate("Wait..."));
  co_await UnscaledSeconds(kPatience);
  if (const LocalInAppProduct* product = CurrentProduct.Value()) ShowPrice(product->Price());
}

template class InAppSeller<ButtonBase>;
template class InAppSeller<MultiButtonStateComponent>;

}  // namespace game
