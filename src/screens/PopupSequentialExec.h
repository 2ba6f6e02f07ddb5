#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/loading/SequentialExecutor.h"
#include "screens/PopupBase.h"

namespace game {

/// Shows a popup in its turn, and lets the next step begin when that is hidden again.
class PopupSequentialExec : public ISequentialExec {
 public:
  /// The function shows the popup; none means that there is nothing to wait for.
  explicit PopupSequentialExec(Function<PopupBase*()> popupGetter) : _popupGetter(std::move(popupGetter)) {}

  Event<> OnShown;
  Task<> ProcessRoutine() override;

 private:
  Function<PopupBase*()> _popupGetter;
};

/// The same for a popup that is known beforehand.
class SpecificPopupSequentialExec : public PopupSequentialExec {
 public:
  SpecificPopupSequentialExec(PopupBase* popupTemplate, std::shared_ptr<PopupShowInfo> showInfo);
  SpecificPopupSequentialExec(ResourceAssetLink popupAsset, std::shared_ptr<PopupShowInfo> showInfo);

 private:
  PopupBase* ShowPopup();

  ResourceAssetLink _popupAsset;
  Ref<PopupBase> _popupTemplate;
  std::shared_ptr<PopupShowInfo> _showInfo;
};

}  // namespace game
