/*
 * Closes an offer popup on the success event of one of its buttons, and keeps a button that opens
 * an offer switched by that offer's main conditions.
 */
#include "meta/offers/OfferPopup.h"

#include "meta/offers/OffersManager.h"
#include "screens/actions/MultiStateUiController.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(OfferPopup)
REGISTER(ShowOfferButton)

void OfferPopup::ShowImpl() {
  PopupBase::ShowImpl();
  for (const auto& button : _inAppButtons) _shown.Hear(button->OnSuccessEvent, this, &OfferPopup::ClosePopup);
}

void ShowOfferButton::Show() {
  ButtonBase::Show();
  _shown.Hear(_offerConfig->OnRefresh, this, &ShowOfferButton::Refresh);
  CommonConditionsUtils::AddListener(_offerConfig->MainConditions(), _shown.Listener(this, &ShowOfferButton::Refresh));
  Refresh();
}
void ShowOfferButton::Click() {
  ButtonBase::Click();
  // False: a showing the player asked for leaves the stored date alone, so it does not put off the
  // next automatic one.
  OffersManager::Instance().ShowOffer(*_offerConfig, false);
}
void ShowOfferButton::Refresh() { _availableSwitcher->SwitchActivity(_offerConfig->IsMainConditionsSuccess()); }

}  // namespace game
