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

 protected:
  PopupSequentialExec() = default;
  virtual PopupBase* ShowPopup() { return _popupGetter(); }

 private:
  Function<PopupBase*()> _popupGetter;
};

/// The same for a popup that is known beforehand.
class SpecificPopupSequentialExec : public PopupSequentialExec {
 public:
  SpecificPopupSequentialExec(PopupBase* popupTemplate, std::shared_ptr<PopupShowInfo> showInfo)
      : _popupTemplate(popupTemplate), _showInfo(std::move(showInfo)) {}
  SpecificPopupSequentialExec(ResourceAssetLink popupAsset, std::shared_ptr<PopupShowInfo> showInfo)
      : _popupAsset(std::move(popupAsset)), _showInfo(std::move(showInfo)) {}

 protected:
  PopupBase* ShowPopup() override;

 private:
  ResourceAssetLink _popupAsset;
  Ref<PopupBase> _popupTemplate;
  std::shared_ptr<PopupShowInfo> _showInfo;
};

}  // namespace game
