#include "screens/CommonPopupController.h"

namespace game {

void CommonPopupController::CloseCurrent(const Callback<>& callback, bool isAnimated) {
  const Ref<PopupBase> popup = std::exchange(_currentPopup, nullptr);
  if (!popup) return callback();
  popup->OnStartHide.Remove(this, &CommonPopupController::Forget);
  _isClosing = true;
  popup->OnHide.Add(this, [this, callback] {
    _isClosing = false;
    callback();
  });
  ScreensManager::Instance().HidePopup(popup, {.ShouldHideWithAnimation = isAnimated});
}

}  // namespace game
