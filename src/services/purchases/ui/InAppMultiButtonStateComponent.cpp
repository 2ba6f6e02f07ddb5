#include "services/purchases/ui/InAppMultiButtonStateComponent.h"

#include "screens/CanvasVisualUtils.h"
#include "services/purchases/InAppManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(InAppViewExt)
REGISTER(InAppMultiButtonStateComponent)
REGISTER(InappMultiStateInfo)

std::string InAppMultiButtonStateComponent::AnalyticsPrefix() const { return InAppManager::InAppKey; }

void InAppMultiButtonStateComponent::CreateImpl() {
  TakeDefaultInApp();
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.AddExts(_exts3);
  _exts.Create();
}
void InAppMultiButtonStateComponent::ActivateImpl() {
  ShowProduct();
  _exts.Initialize();
}
void InAppMultiButtonStateComponent::DeactivateImpl() {
  HideProduct();
  _exts.Dispose();
}

void InAppMultiButtonStateComponent::ApplyInApp(LocalInAppProduct& product) {
  for (InAppViewExt* ext : _exts.Exts()) ext->ApplyInApp(product);
}
void InAppMultiButtonStateComponent::RefreshInApp(LocalInAppProduct& product) {
  for (InAppViewExt* ext : _exts.Exts()) ext->RefreshInApp(product);
}
void InAppMultiButtonStateComponent::UnApplyInApp(LocalInAppProduct& product) {
  for (InAppViewExt* ext : _exts.Exts()) ext->UnApplyInApp(product);
}

void InAppMultiButtonStateComponent::Buy() {
  LocalInAppProduct* product = CurrentProduct.Value();
  if (!product) return;
  game::InAppInfo& info = product->Info();
  Main()->StartProcess();
  if (const ICanvasVisual* visual = Main()->VisualRoot())
    CanvasVisualUtils::SendAction(*visual, "inapp_try_" + info.AnalyticsName());
  const ResourceChangeInfo change = Main()->ChangeInfo();
  PurchaseProductInfo wish;
  wish.CollectInfo = {change.Placement, info.AnalyticsName(), change.PurchaseType};
  wish.Flight = {Main()->GetTransform().Position(), {}};
  wish.PreSuccessCallback = {this, [this](game::InAppInfo&) { Main()->InvokePreCallback(true, AnalyticsPrefix()); }};
  wish.Callback = {this, [this](bool isSuccess, game::InAppInfo*) {
                     if (!isSuccess) Main()->InvokePreCallback(false, AnalyticsPrefix());
                     Refresh();
                     Main()->InvokeCallback(isSuccess);
                   }};
  InAppManager::Instance().PurchaseProduct(info, wish);
}

MultiButtonStateComponent* InappMultiStateInfo::MultiStateComponent(MultiStateUiController& controller) const {
  return controller.InAppImpl();
}
void InappMultiStateInfo::InitializeSelfState(MultiStateUiController& controller) const {
  if (InAppMultiButtonStateComponent* state = controller.InAppImpl()) state->SetInApp(_inApp);
}

}  // namespace game
