#include "standins/consent/ConsentFormSdk.h"

#include "engine/platform/Preferences.h"
#include "standins/ServicesState.h"
#include "standins/consent/ConsentForm.h"

namespace game {
namespace {

constexpr const char* kPurposes = "IABTCF_PurposeConsents";

Preferences& Store() {
  static Preferences& store = *new Preferences("consent-form");
  return store;
}

}  // namespace

ConsentFormSdk& ConsentFormSdk::Instance() {
  static ConsentFormSdk& sdk = Object::Lasting(*new ConsentFormSdk);
  return sdk;
}

std::string ConsentFormSdk::PurposeConsents() { return Store().GetText(kPurposes); }

void ConsentFormSdk::RequestInfoUpdate(const Done& done) { AnswerLater(done, true); }
void ConsentFormSdk::LoadForm(const Done& done) { AnswerLater(done, false); }

Task<> ConsentFormSdk::AnswerLater(Done done, bool isUpdate) {
  if (NextOutcome == Outcome::Silence) co_return;
  co_await ServicesState::Answer(0.3);
  if (NextOutcome == Outcome::Error || ServicesState::AreFailing()) {
    done("the form's server does not answer");
    co_return;
  }
  if (isUpdate) {
    _isKnown = true;
    _status = PurposeConsents().empty() ? CmpConsentStatus::CmpConsentRequired : CmpConsentStatus::CmpConsentObtained;
  }
  done("");
}

Task<> ConsentFormSdk::Show(Done done) {
  const std::string purposes = co_await ConsentForm::Ask(PurposeConsents());
  if (!purposes.empty()) {
    Store().SetText(kPurposes, purposes);
    Store().Save();
    _status = CmpConsentStatus::CmpConsentObtained;
  }
  done("");
}

void ConsentFormSdk::ResetConsentInformation() {
  Store().DeleteAll();
  Store().Save();
  _status = CmpConsentStatus::CmpConsentUnknown;
  _isKnown = false;
}

}  // namespace game
