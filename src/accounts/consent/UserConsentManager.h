#pragma once
#include "accounts/consent/UserConsentContext.h"
#include "accounts/consent/UserConsentSettings.h"
#include "standins/consent/ATTDialog.h"

namespace game {

/// Asks for the consents that outside services need, step by step, before any of them may use what it learns.
class UserConsentManager : public Object {
 public:
  static constexpr const char* ManagerVersion = "6.1.3";
  /// Of the consent form's SDK.
  static constexpr const char* UmpVersion = "10.3.0";
  /// For the whole life of the program.
  static UserConsentManager& Instance();

  /// Calls back once, in a later frame, also when a step fails.
  Task<> StartFlow(Callback<> onFlowFinished, bool isGpp);
  /// Told the class of each step that has run.
  Callback<const std::string&> PrivoStepFinishedCallback;

  bool GdprConsent() const { return _context.GdprConsent(); }
  /// The last popup with the terms was closed by its accept button.
  bool LastGdprAccepted = false;
  /// Shows the terms until the popup is closed. From the settings it is for reading only.
  Task<> ShowGdprUi(bool fromSettings, std::string languageCode = "");
  /// Closes one that was opened from the settings.
  bool CloseGdprUi();

  /// Whether the player has answers that can be changed.
  bool NeedShowCmpButton() const;
  Task<> ShowCmpFromSettings();
  bool CmpIsReadyButNotShown() const;
  Task<> TryShowCmpIfNeverShown();
  Task<> ShowAtt();
  static void CheckATTStatus(const Callback<ATTManagerAuthorizationStatus>& callback) { callback(ATTDialog::Status); }
  static bool IsIosAttVersion() { return false; }
  /// Forgets all answers.
  void RemoveConsent();

 private:
  UserConsentManager();
  static UserConsentSettings& Settings();
  static UserConsentLocalization& Texts();
  Task<> RunSteps();

  UserConsentContext _context;
  Ref<GDPRWindowController> _activeWindow;
  bool _isActiveFromSettings = false;
};

}  // namespace game
