#include "accounts/consent/ConsentSteps.h"

#include "accounts/consent/ConsentFormCall.h"
#include "accounts/consent/ConsentLog.h"
#include "accounts/consent/FirebaseConsentManager.h"
#include "accounts/consent/RegionCode.h"
#include "accounts/consent/UserConsentManager.h"
#include "accounts/consent/texts/UserConsentLocalization.h"
#include "core/utils/TextFormat.h"
#include "engine/platform/Device.h"

namespace game {

REGISTER(InitStep)
REGISTER(GdprStep)
REGISTER(CmpStep)
REGISTER(AttStep)
REGISTER(PrewarmedAttStep)
REGISTER(SettingsCmpStep)

namespace {

using enum CmpConsentStatus;

void ApplyConsent(UserConsentContext& context) {
  if (!context.CmpInitializationError) context.SetCmpAnswered();
}

}  // namespace

Task<> InitStep::DoStep(UserConsentSettings& settings, UserConsentLocalization&, UserConsentContext& context) {
  context.SaveVersionOfPrivoAsCurrent();
  const Task<> update = ConsentCountries::UpdateCountries(&settings, &settings.countries);
  const Task<std::string> lookup = RegionCode::Get(settings.countries.GeoIpUrl);
  if (!context.IsGpp && context.CmpEverShown()) {
    ConsentLog::Info("CMP was shown once, so we'll skip showing cmp!");
    context.Status = CmpConsentObtained;
    FirebaseConsentManager::ApplyConsentFromUmp();
    AskProvider(context);  // for the settings, which offer to change the answer; nobody waits for that
    co_return;
  }
  const std::string region = co_await lookup;
  co_await update;
  ConsentLog::Info("Region is: {}", region);
  const bool isRequired = settings.countries.IsCmpRequiredForCountry(region);
  if (context.IsGpp) {
    ConsentLog::Info(
        "GPP mode: skipping CMP initialization, {} Firebase consent signals for region {}, enabling analytics "
        "collection.",
        isRequired ? "denying" : "granting", region);
    context.Status = CmpConsentNotRequired;
    FirebaseConsentManager::SetConsent(!isRequired);
    co_return;
  }
  if (!isRequired) {
    ConsentLog::Info("Module decided, that CMP not required! Region is: {}", region);
    context.Status = CmpConsentNotRequired;
    FirebaseConsentManager::SetConsent(true);
    co_return;
  }
  co_await AskProvider(context);
}

Task<> InitStep::AskProvider(UserConsentContext& context) {
  const auto call = std::make_shared<ConsentFormCall>();
  ConsentFormSdk::Instance().RequestInfoUpdate(call->Listener());
  if (!co_await ConsentFormCall::Wait(call, MaxTimeWaitingInit)) {
    ConsentLog::Error("Init step timed out waiting for Google UMP response.");
    context.CmpInitializationError = true;
  } else if (!call->Error().empty()) {
    ConsentLog::Info("Error updating consent information: {}", call->Error());
    context.CmpInitializationError = true;
  } else if (context.Status == CmpConsentUnknown) {  // else the player has answered before
    const CmpConsentStatus status = ConsentFormSdk::Instance().Status();
    const bool isForced = status == CmpConsentNotRequired || status == CmpConsentObtained;
    ConsentLog::Info("{}{}",
                     isForced ? "Force init CMP, since region is not EU&UK but require CMP in setup. Result from "
                                "provider is "
                              : "CMP consent status received from provider: ",
                     ToText(status));
    context.Status = isForced ? CmpConsentRequired : status;
    if (context.Status == CmpConsentUnknown) context.CmpInitializationError = true;
  }
}

Task<> GdprStep::DoStep(UserConsentSettings& settings, UserConsentLocalization&, UserConsentContext& context) {
  ConsentLog::Info("Gdpr step started");
  ConsentLog::Info("Terms & Privacy version: {}", settings.TermsPrivacyVersion);
  if (context.IsTermsPrivacyVersionMatch(settings.TermsPrivacyVersion)) {
    ConsentLog::Info("Found GDPR consent, skip the step.");
    co_return;
  }
  ConsentLog::Info("These terms were not accepted yet: the popup is shown");
  context.IsGdprShownThisTime = true;
  UserConsentManager& manager = UserConsentManager::Instance();
  co_await manager.ShowGdprUi(false);
  if (manager.LastGdprAccepted)
    context.SaveTermsPrivacyVersion(settings.TermsPrivacyVersion);
  else
    ConsentLog::Info("GDPR window was closed without acceptance; Terms & Privacy version not saved.");
}

Task<> CmpStep::DoStep(UserConsentSettings&, UserConsentLocalization&, UserConsentContext& context) {
  ConsentLog::Info("CMP step started.");
  if (context.IsGpp) {
    ConsentLog::Info("GPP mode: CMP step skipped.");
    co_return;
  }
  if (!co_await WaitForStatus(context)) {
    ConsentLog::Info("CMP step skipped because of timeout. Probably poor internet connection.");
  } else if (context.CmpInitializationError) {
    if (context.CmpEverShown())
      ConsentLog::Info(
          "CMP step skipped: Ump initialization failed (e.g. no connection), but CMP was already shown before. Using "
          "previously stored consent.");
    else
      ConsentLog::Error("CMP step skipped. Ump initialization error! See logs above.");
  } else if (context.Status != CmpConsentRequired) {
    ConsentLog::Info("CMP step skipped because consent status: {}", int32_t(context.Status));
  } else {
    context.CmpInitializationError = !co_await ShowForm(context);
    FirebaseConsentManager::ApplyConsentFromUmp();
    ConsentLog::Info("CMP consent is done.");
    ApplyConsent(context);
  }
}

Task<bool> CmpStep::WaitForStatus(UserConsentContext& context) {
  float waited = 0;
  if (Device::Reachability() == Reachability::None) {
    ConsentLog::Info("CMP step waiting is set to 0, since there is no internet connection. We shouldn't wait.");
    waited = MaxTimeWaitingCmp;
  }
  while (context.Status == CmpConsentUnknown && !context.CmpInitializationError) {
    waited += Time::UnscaledDelta();
    if (waited > MaxTimeWaitingCmp) co_return false;
    co_await NextFrame();
  }
  co_return true;
}

Task<bool> CmpStep::ShowForm(UserConsentContext& context) {
  ConsentLog::Info("Try load and show consent form.");
  const auto load = std::make_shared<ConsentFormCall>();
  ConsentFormSdk::Instance().LoadForm(load->Listener());
  if (!co_await ConsentFormCall::Wait(load, MaxTimeWaitingCmp)) {
    ConsentLog::Info("CMP form load timed out.");
    co_return false;
  }
  if (!load->Error().empty()) {
    ConsentLog::Error("Error loading consent form: {}", load->Error());
    co_return false;
  }
  // A form that was closed without an answer ends the wait, too: the start must go on.
  const auto show = std::make_shared<ConsentFormCall>();
  ConsentFormSdk::Instance().ShowForm(show->Listener());
  co_await ConsentFormCall::Wait(show, -1);
  if (!show->Error().empty()) {
    ConsentLog::Error("Error showing consent form: {}", show->Error());
    co_return false;
  }
  context.Status = ConsentFormSdk::Instance().Status();
  context.IsCmpShownThisTime = true;
  ConsentLog::Info("Consent form loaded and shown. Consent status: is {}", int32_t(context.Status));
  co_return true;
}

Task<> AttStep::DoStep(UserConsentSettings&, UserConsentLocalization&, UserConsentContext&) {
  ConsentLog::Info("ATT dialog is ignored on {}", Device::SystemName());
  co_return;
}

Task<> PrewarmedAttStep::DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                                UserConsentContext& context) {
  using enum ATTManagerAuthorizationStatus;
  ConsentLog::Info("ATT Step: get att status...");
  const ATTManagerAuthorizationStatus status = ATTDialog::Status;
  ConsentLog::Info("ATT Step: status received: {}", ToText(status));
  const bool isForbidden = status == Denied && !context.AttEverAnswered();
  if (isForbidden || status == Authorised || status == Restricted) {
    ConsentLog::Info("ATT Step: prewarm window skipped, since ATT is {}.",
                     isForbidden ? "forbidden on system level" : "provided");
  } else if (status == Denied) {
    ConsentLog::Info("ATT Step: open application settings");
  } else {
    co_await AttStep::DoStep(settings, localization, context);
    context.SetAttAnswered();
  }
}

bool SettingsCmpStep::IsStepReadyToDo(const UserConsentContext&) const {
  return ConsentFormSdk::Instance().IsPrivacyOptionsRequired();
}

Task<> SettingsCmpStep::DoStep(UserConsentSettings&, UserConsentLocalization&, UserConsentContext& context) {
  if (std::exchange(isShowing, true)) {
    ConsentLog::Info("Another instance of CMP settings is showing, or preparing to show!");
    co_return;
  }
  ConsentLog::Info("Show CMP from settings!");
  const auto load = std::make_shared<ConsentFormCall>();
  ConsentFormSdk::Instance().LoadForm(load->Listener());
  std::string error;
  if (!co_await ConsentFormCall::Wait(load, MaxTimeWaitingFormLoad)) {
    error = "Settings CMP form load timed out.";
  } else if (!load->Error().empty()) {
    error = "Error loading privacy options form: " + load->Error();
  } else {
    const auto show = std::make_shared<ConsentFormCall>();
    ConsentFormSdk::Instance().ShowPrivacyOptionsForm(show->Listener());
    co_await ConsentFormCall::Wait(show, -1);
    if (!show->Error().empty()) error = "Error showing privacy options form: " + show->Error();
  }
  isShowing = false;
  if (!error.empty()) {
    ConsentLog::Error("{}", error);
    context.CmpInitializationError = true;
  }
  ConsentLog::Info("Settings cmp is finished");
  ApplyConsent(context);
  // A consent that was taken back counts from now on, not from the next start.
  if (error.empty()) FirebaseConsentManager::ApplyConsentFromUmp();
}

}  // namespace game
