#pragma once
#include "accounts/consent/UserConsentSettings.h"

namespace game {

/// Finds out whether the consent form is needed here. Runs beside the other steps.
class InitStep : public BaseStep {
  FIELDS(InitStep, BaseStep)
 public:
  static constexpr float MaxTimeWaitingInit = 15;
  bool IsStepReadyToDo(const UserConsentContext&) const override { return true; }
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;

 private:
  Task<> AskProvider(UserConsentContext& context);
};

/// The terms, until they are accepted in their current version.
class GdprStep : public BaseStep {
  FIELDS(GdprStep, BaseStep)
 public:
  bool IsStepReadyToDo(const UserConsentContext&) const override { return true; }
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;
};

/// The consent form, where it is needed.
class CmpStep : public BaseStep {
  FIELDS(CmpStep, BaseStep)
 public:
  static constexpr float MaxTimeWaitingCmp = 20;
  bool IsStepReadyToDo(const UserConsentContext&) const override { return true; }
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;

 private:
  Task<bool> WaitForStatus(UserConsentContext& context);
  /// False when there was none to show.
  Task<bool> ShowForm(UserConsentContext& context);
};

/// Leave to follow the player across apps: other platforms ask for it.
class AttStep : public BaseStep {
  FIELDS(AttStep, BaseStep, callAttOnlyOnDemand)
 public:
  bool callAttOnlyOnDemand = false;
  bool IsStepReadyToDo(const UserConsentContext&) const override { return false; }
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;
};

class PrewarmedAttStep : public AttStep {
  FIELDS(PrewarmedAttStep, AttStep)
 public:
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;
};

/// Lets the player change the answers of the consent form.
class SettingsCmpStep : public BaseStep {
  FIELDS(SettingsCmpStep, BaseStep)
 public:
  static constexpr float MaxTimeWaitingFormLoad = 20;
  bool IsStepReadyToDo(const UserConsentContext& context) const override;
  Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                UserConsentContext& context) override;

 private:
  static inline bool isShowing = false;  // one form at a time
};

}  // namespace game
