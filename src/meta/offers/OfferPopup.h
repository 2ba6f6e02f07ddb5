#pragma once
#include "meta/offers/OfferConfig.h"
#include "screens/PopupBase.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class MultiStateUiController;
class SwitchableUiElementBase;

/// Goes when something was bought in it.
class OfferPopup : public PopupBase {
  FIELDS(OfferPopup, PopupBase, _inAppButtons)
 protected:
  void ShowImpl() override;

 private:
  std::vector<Ref<MultiStateUiController>> _inAppButtons;
};

/// Opens an offer whenever the player wants to see it.
class ShowOfferButton : public ButtonBase {
  FIELDS(ShowOfferButton, ButtonBase, _offerConfig, _availableSwitcher)
 public:
  void Show() override;

 protected:
  void Click() override;

 private:
  void Refresh();
  Ref<OfferConfig> _offerConfig;
  Ref<SwitchableUiElementBase> _availableSwitcher;
};

}  // namespace game
