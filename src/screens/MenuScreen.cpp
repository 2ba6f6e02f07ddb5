#include "screens/MenuScreen.h"

#include "engine/objects/Method.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"

namespace game {

REGISTER(MenuScreen)
METHOD(MenuScreen, ShowPopup)
METHOD(MenuScreen, ShowToast)

void MenuScreen::ShowPopup(const std::string& popup) {
  ScreensManager::Instance().ShowPopup(dynamic_cast<PopupBase*>(ScreensManager::Instance().GetScreen(popup)));
}

void MenuScreen::ShowToast(const std::string& toast) {
  ToastManager::Instance().ShowToast(Assets::TryLoad<ToastInfoBase>(toast));
}

}  // namespace game
