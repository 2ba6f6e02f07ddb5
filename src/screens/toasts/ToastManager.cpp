/*
 * Passes each toast to a list of implementations, which decide by the toast's type whether it is
 * theirs. Initialize fills the list from the configuration, in its order, and ShowToast stops at
 * the first that returns true. That result means the toast was claimed, not that it was shown.
 */
#include "screens/toasts/ToastManager.h"

#include "core/config/GameConfigsProvider.h"
#include "engine/text/Sprite.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastNotificationPopup.h"
#include "screens/toasts/ToastPopup.h"
#include "services/NetworkManager.h"

namespace game {

REGISTER(ToastInfoBase)
REGISTER(TextualToastInfo)
REGISTER(ToastPopupInfo)
REGISTER(ToastNoNetworkPopupInfo)
REGISTER(ToastManagerImplementationBase)
REGISTER(TextualToastImplementation)
REGISTER(ToastPopupImplementation)
REGISTER(ToastConfig)

bool ToastNoNetworkPopupInfo::CheckNetworkConnection() const { return NetworkManager::Instance().HasNetwork.Value(); }

void ToastManager::Initialize() {
  _container = GameConfigsProvider::Instance().GetConfig<ToastConfig>();
  // Without a configuration the list stays empty and toasts are dropped silently.
  if (!_container) return;
  // Copies keep running state, such as the cached popup, out of the configuration asset. The new
  // pointer takes over what release gives up.
  for (const auto& implementation : _container->Implementations)
    _implementations.emplace_back(static_cast<ToastManagerImplementationBase*>(CopyObject(*implementation).release()));
}

void ToastManager::ShowToast(ToastInfoBase* info) {
  if (!info) return;
  for (const auto& implementation : _implementations)
    if (implementation->TryShow(*info)) return;
}

bool TextualToastImplementation::TryShow(ToastInfoBase& info) {
  auto* toast = dynamic_cast<TextualToastInfo*>(&info);
  if (!toast) return false;
  // Looked up until found, then kept for later toasts.
  if (!_popup) _popup = ScreensManager::Instance().GetScreen<ToastPopup>();
  // The toast is of this kind, so it is claimed even though no popup can show it.
  if (!_popup) return true;
  // One that has just begun to leave comes back.
  if (!_popup->IsActive() || _popup->IsHiding()) ScreensManager::Instance().ShowPopup(_popup);
  _popup->ShowToast(toast);
  return true;
}

bool ToastPopupImplementation::TryShow(ToastInfoBase& info) {
  auto* toast = dynamic_cast<ToastPopupInfo*>(&info);
  if (!toast) return false;
  const ClassInfo* type = toast->PopupType.Info();
  auto* popup =
      type ? dynamic_cast<ToastNotificationPopupBase*>(ScreensManager::Instance().GetScreenByType(*type)) : nullptr;
  // Covers a type that is not set as well as a screen of the wrong class.
  if (!popup) {
    log::Error("{}: \"{}\" is no popup for toasts", info.Path(), toast->PopupType.ToText());
    return true;
  }
  auto data = std::make_shared<ToastNotificationPopupInfo>();
  data->Info = toast;
  ScreensManager::Instance().ShowPopup(popup, data);
  return true;
}

}  // namespace game
