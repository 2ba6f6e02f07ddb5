#pragma once
#include "core/lifecycle/Singleton.h"
#include "settings/popup/CommonSettingsExt.h"

namespace game {

/// Whether there are privacy options, for the row that opens them.
class LocalUserConsentManager : public Singleton<LocalUserConsentManager>, public IStateController<bool> {
 public:
  bool StateValue() const override;
  Event<bool>& OnStateChangedEvent() override { return _onStateChanged; }

 private:
  Event<bool> _onStateChanged;
};

/// The row of the privacy options.
class VelorCMPCommonSettingsExt : public CommonSettingsExtBase,
                                  public IClickableCommonSettingsExt,
                                  public IStateCommonSettingsExt {
  FIELDS(VelorCMPCommonSettingsExt, CommonSettingsExtBase)
 public:
  static constexpr const char* CMPKey = "cmp";
  void Action() override { ShowOptions(); }
  IStateController<bool>* StateController() const override { return &LocalUserConsentManager::Instance(); }

 private:
  static Task<> ShowOptions();
};

/// The row of the terms.
class VelorGdprCommonSettingsExt : public CommonSettingsExtBase, public IClickableCommonSettingsExt {
  FIELDS(VelorGdprCommonSettingsExt, CommonSettingsExtBase)
 public:
  /// True before the terms are shown, false afterwards.
  static inline Event<bool> OnSwitchGdprActivityEvent;
  void Action() override { ShowTerms(); }

 private:
  static Task<> ShowTerms();
};

}  // namespace game
