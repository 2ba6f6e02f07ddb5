/*
 * Passes a written code to the cheats, and lists the store's products in pooled views. `TestPopup`
 * subscribes when shown, fills itself in `CreateElements`, and undoes both when hidden.
 */
#include "developer/cheats/TestPopups.h"

#include "core/pools/PoolUtils.h"
#include "developer/cheats/CheatsManager.h"
#include "engine/ui/controls/Button.h"
#include "services/purchases/InAppManager.h"
#include "services/purchases/ui/InAppMultiButtonStateComponent.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/texts/InputFieldUniversal.h"

namespace game {

REGISTER(CheatInputPopup)
REGISTER(TestPopupElementView)
REGISTER(TestPopup)

void CheatInputPopup::ShowImpl() {
  PopupBase::ShowImpl();
  // The text is read at the click, not here.
  _shown.Hear(_applyButton->onClick, this, &CheatInputPopup::Apply);
}
void CheatInputPopup::Apply() { CheatsManager::Instance().TryActivateCheat(_inputField->Text()); }

void TestPopupElementView::Initialize(PopupBase& popup, LocalInAppProduct& product) {
  _product = &product;
  _caller.Show(&popup);
  _inApp->SetInApp(&product.Info());
}
void TestPopupElementView::Dispose() {
  // Ends what `Initialize` began, so that a pooled view holds on to neither popup nor product.
  _caller.Hide();
  _product = nullptr;
}

void TestPopup::ShowImpl() {
  PopupBase::ShowImpl();
  InAppManager::Instance().SubscribeInitialize({this, &TestPopup::CreateElements});
}

void TestPopup::CreateElements() {
  for (const auto& product : InAppManager::Instance().InApps()) {
    TestPopupElementView& view = PoolUtils::GetFromPool(*_elementTemplate, _elementsRoot);
    view.Initialize(*this, *product);
    _createdElements.emplace_back(&view);
  }
  // Once, after the last view is in place.
  _fitter->ForceRefresh();
}

void TestPopup::HideImpl() {
  PopupBase::HideImpl();
  InAppManager::Instance().UnSubscribeInitialize({this, &TestPopup::CreateElements});
  // The list is emptied first, so the next showing starts with none. Each view is disposed of
  // before the pool may hand it out again.
  for (const auto& view : std::exchange(_createdElements, {})) {
    view->Dispose();
    PoolUtils::ReturnObject(*view);
  }
}

}  // namespace game
