#include "screens/MenuScreen.h"

#include "engine/assets/Assets.h"
#include "engine/objects/Method.h"
#include "screens/toasts/ToastManager.h"

namespace game {

REGISTER(MenuScreen)
METHOD(MenuScreen, ShowToast)

void MenuScreen::ShowToast(const std::string& toast) {
  ToastManager::Instance().ShowToast(Assets::TryLoad<ToastInfoBase>(toast));
}

}  // namespace game
