#pragma once
#include "core/Engine.h"

namespace game {

/// As the SDK numbers it.
enum class CmpConsentStatus : int32_t {
  CmpConsentUnknown = 0,
  CmpConsentNotRequired = 1,
  CmpConsentRequired = 2,
  CmpConsentObtained = 3,
};
ENUM(CmpConsentStatus, CmpConsentUnknown, CmpConsentNotRequired, CmpConsentRequired, CmpConsentObtained)

/// Stands in for the SDK of the consent form that adverts need in some countries. What the player has chosen stays in a
/// store of its own, outside the game's data.
class ConsentFormSdk : public Object {
 public:
  enum class Outcome : int32_t { Success, Error, Silence };
  /// For the whole life of the program.
  static ConsentFormSdk& Instance();

  /// Everything calls back later, with an error or an empty text.
  using Done = Callback<const std::string&>;
  void RequestInfoUpdate(const Done& done);
  CmpConsentStatus Status() const { return _status; }
  bool IsPrivacyOptionsRequired() const { return _isKnown; }
  void LoadForm(const Done& done);
  void ShowForm(const Done& done) { Show(done); }
  void ShowPrivacyOptionsForm(const Done& done) { Show(done); }
  void ResetConsentInformation();
  /// A digit for each purpose, 1 for those that the player allows; empty before there is an answer.
  static std::string PurposeConsents();

  /// By whoever tries the game; it holds until it is changed.
  Outcome NextOutcome = Outcome::Success;

 private:
  Task<> AnswerLater(Done done, bool isUpdate);
  Task<> Show(Done done);

  CmpConsentStatus _status = CmpConsentStatus::CmpConsentUnknown;
  bool _isKnown = false;
};

}  // namespace game
