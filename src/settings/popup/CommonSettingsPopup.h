#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "screens/PopupBase.h"

namespace game {

class CommonSettingsPopup;

/// Adds a behaviour to the settings popup, from each show to the next hide.
class CommonSettingsPopupExtBase : public HostExt<CommonSettingsPopup> {
  FIELDS(CommonSettingsPopupExtBase, Object)
};

/// The settings. Their rows come from a `CommonSettingsUiController` in it.
class CommonSettingsPopup : public PopupBase {
  FIELDS(CommonSettingsPopup, PopupBase, _exts1, _exts2, _exts3)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  std::vector<std::unique_ptr<CommonSettingsPopupExtBase>> _exts1;
  std::vector<std::unique_ptr<CommonSettingsPopupExtBase>> _exts2;
  std::vector<std::unique_ptr<CommonSettingsPopupExtBase>> _exts3;
  ExtController<CommonSettingsPopupExtBase> _exts{this};
};

}  // namespace game
