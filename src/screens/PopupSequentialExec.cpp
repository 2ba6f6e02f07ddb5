#include "screens/PopupSequentialExec.h"

#include "screens/ScreensManager.h"

namespace game {

Task<> PopupSequentialExec::ProcessRoutine() {
  PopupBase* popup = ShowPopup();
  OnShown();
  if (!popup) co_return;
  const Signal hidden;
  popup->OnHide.Add(this, [hidden] { hidden.Set(); });
  co_await hidden;
}

PopupBase* SpecificPopupSequentialExec::ShowPopup() {
  ScreensManager& screens = ScreensManager::Instance();
  if (!_popupAsset.IsEmpty()) return screens.ShowPopup(_popupAsset, _showInfo);
  return _popupTemplate ? screens.ShowPopup(_popupTemplate.Get(), _showInfo) : nullptr;
}

}  // namespace game
