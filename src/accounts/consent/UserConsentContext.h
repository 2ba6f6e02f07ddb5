#pragma once
#include "standins/consent/ConsentFormSdk.h"

namespace game {

/// What is known of the player's consents in this run, and the answers that outlive it.
class UserConsentContext {
 public:
  explicit UserConsentContext(std::string version) : _version(std::move(version)) {}

  CmpConsentStatus Status = CmpConsentStatus::CmpConsentUnknown;
  bool CmpInitializationError = false;  // the form's SDK has failed in this run
  /// The analytics follow the region alone, and there is no form.
  bool IsGpp = false;
  bool IsAttShownThisTime = false;
  bool IsGdprShownThisTime = false;
  bool IsCmpShownThisTime = false;

  /// The player has accepted the terms.
  bool GdprConsent() const;
  bool GdprEverAnswered() const;
  void SetGdprConsent(bool isGiven);
  bool AttEverAnswered() const;
  void SetAttAnswered();
  /// Within the last 30 days.
  bool CmpEverShown() const;
  void SetCmpAnswered() const;
  void ResetCmpAnswered();
  void SaveVersionOfPrivoAsCurrent() const;
  void SaveTermsPrivacyVersion(const std::string& version);
  bool IsTermsPrivacyVersionMatch(const std::string& version) const;

 private:
  std::string _version;
};

}  // namespace game
