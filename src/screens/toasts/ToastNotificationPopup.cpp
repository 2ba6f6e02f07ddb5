/*
 * Fills a popup from the toast in its show data and lets its button close it, if the toast agrees.
 * The condition is fetched on show, asked on each click and dropped on hide.
 */
#include "screens/toasts/ToastNotificationPopup.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ToastNotificationPopupBase)
REGISTER(ToastNotificationPopup)

void ToastNotificationPopup::Create() {
  PopupBase::Create();
  if (_claimAnimationSequence) _claimAnimationSequence->Create();
}

void ToastNotificationPopup::ShowImpl() {
  PopupBase::ShowImpl();
  const auto* data = dynamic_cast<ToastNotificationPopupInfo*>(ShowData().get());
  if (auto* info = data ? dynamic_cast<ToastPopupInfo*>(data->Info.Get()) : nullptr) {
    _text->SetPlainText(info->Text, true);
    if (_image) _image->SetSprite(info->Sprite);
    if (_tryAgainButtonSwitcher) _tryAgainButtonSwitcher->SwitchActivity(info->ShouldShowTryAgainButton());
    // Taken only when the button is offered; otherwise it stays empty and a click would simply
    // close.
    if (info->ShouldShowTryAgainButton()) _tryHidePopup = info->TryHidePopup();
  }
  _shown.Hear(_tryAgainButton->onClick, this, &ToastNotificationPopup::TryAgainButtonClick);
}

void ToastNotificationPopup::HideImpl() {
  PopupBase::HideImpl();
  // The popup is reused, so the next toast must not inherit this condition.
  _tryHidePopup = {};
  if (_claimAnimationSequence) _claimAnimationSequence->Close();
}

void ToastNotificationPopup::TryAgainButtonClick() {
  // No condition counts as consent. For the no-network toast, a click while offline plays the
  // animation and the popup stays.
  if (!_tryHidePopup || _tryHidePopup())
    ClosePopup();
  else if (_claimAnimationSequence)
    _claimAnimationSequence->AnimateShow();
}

}  // namespace game
