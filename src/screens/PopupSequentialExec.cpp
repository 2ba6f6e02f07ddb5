#include "screens/PopupSequentialExec.h"

#include "screens/ScreensManager.h"

namespace game {

Task<> PopupSequentialExec::ProcessRoutine() {
  PopupBase* popup = _popupGetter();
  OnShown();
  if (!popup) co_return;
  const Signal hidden;
  popup->OnHide.Add(this, [hidden] { hidden.Set(); });
  co_await hidden;
}

SpecificPopupSequentialExec::SpecificPopupSequentialExec(PopupBase* popupTemplate,
                                                         std::shared_ptr<PopupShowInfo> showInfo)
    : PopupSequentialExec({this, &SpecificPopupSequentialExec::ShowPopup}),
      _popupTemplate(popupTemplate),
      _showInfo(std::move(showInfo)) {}
SpecificPopupSequentialExec::SpecificPopupSequentialExec(ResourceAssetLink popupAsset,
                                                         std::shared_ptr<PopupShowInfo> showInfo)
    : PopupSequentialExec({this, &SpecificPopupSequentialExec::ShowPopup}),
      _popupAsset(std::move(popupAsset)),
      _showInfo(std::move(showInfo)) {}

PopupBase* SpecificPopupSequentialExec::ShowPopup() {
  ScreensManager& screens = ScreensManager::Instance();
  if (!_popupAsset.IsEmpty()) return screens.ShowPopup(_popupAsset, _showInfo);
  return _popupTemplate ? screens.ShowPopup(_popupTemplate.Get(), _showInfo) : nullptr;
}

}  // namespace game
