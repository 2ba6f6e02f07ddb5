/*
 * Declares a settings row with a click and a state but no slider; both work on the same id.
 */
#pragma once
#include "feedback/HapticConfig.h"
#include "settings/popup/CommonSettingsExt.h"

namespace game {

/// The row of what can be felt.
class HapticCommonSettingsExt : public CommonSettingsExtBase,
                                public IClickableCommonSettingsExt,
                                public IStateCommonSettingsExt {
  FIELDS(HapticCommonSettingsExt, CommonSettingsExtBase, _hapticId)
 public:
  void Action() override;
  IStateController<bool>* StateController() const override;

 private:
  // Chooses which switch the row shows and changes; Action checks it for null before use.
  Ref<HapticId> _hapticId;
};

}  // namespace game
