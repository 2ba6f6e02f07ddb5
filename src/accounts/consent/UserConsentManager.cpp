#include "accounts/consent/UserConsentManager.h"

#include "accounts/consent/ConsentLog.h"
#include "accounts/consent/texts/UserConsentLocalization.h"
#include "accounts/consent/window/GDPRWindowController.h"
#include "core/utils/TextFormat.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "standins/consent/ConsentFormSdk.h"

namespace game {

UserConsentManager& UserConsentManager::Instance() {
  static UserConsentManager& manager = Object::Lasting(*new UserConsentManager);
  return manager;
}

UserConsentManager::UserConsentManager() : _context(ManagerVersion) {
  ConsentLog::Info("{} version initialized!", ManagerVersion);
  ConsentLog::Info("{} google admob UMP version initialized!", UmpVersion);
}

UserConsentSettings& UserConsentManager::Settings() {
  return Assets::Load<UserConsentSettings>("configs/UserConsentSettings");
}
UserConsentLocalization& UserConsentManager::Texts() {
  return Assets::Load<UserConsentLocalization>("configs/UserConsentLocalization");
}

Task<> UserConsentManager::StartFlow(Callback<> onFlowFinished, bool isGpp) {
  _context.IsGpp = isGpp;
  // What an earlier flow found out may no longer hold, as after a restart with a network.
  _context.Status = CmpConsentStatus::CmpConsentUnknown;
  _context.CmpInitializationError = false;
  ConsentLog::Info("StartFlow called with isGpp: {}", ToText(isGpp));
  co_await NextFrame();
  try {
    co_await RunSteps();
    ConsentLog::Info("Privo flow finished!");
  } catch (const std::exception& error) {
    ConsentLog::Error("Privo flow exception: {}", error.what());
  }
  onFlowFinished();
}

Task<> UserConsentManager::RunSteps() {
  UserConsentSettings& settings = Settings();
  const Task<> init = settings.initStep ? settings.initStep->DoStep(settings, Texts(), _context) : Task<>();
  for (const auto& step : settings.steps) {
    const std::string name(step->Class().name);
    if (step->IsStepReadyToDo(_context)) {
      co_await step->DoStep(settings, Texts(), _context);
      PrivoStepFinishedCallback(name);
    } else {
      ConsentLog::Info("{} is skipped!", name);
    }
  }
  co_await init;
}

Task<> UserConsentManager::ShowGdprUi(bool fromSettings, std::string languageCode) {
  const UserConsentSettings& settings = Settings();
  if (!languageCode.empty()) Texts().SetLanguageOrEnglish(languageCode);
  LastGdprAccepted = false;
  const Ref<GDPRWindowController> window = &Instantiate(*settings.popupTemplate);
  Scenes::Keep(window->Owner());
  _activeWindow = window;
  _isActiveFromSettings = fromSettings;
  const auto answer = std::make_shared<std::optional<bool>>();
  window->Initialize({this, [answer](bool isAccepted) { *answer = isAccepted; }}, Texts(), settings);
  if (!fromSettings) ConsentLog::Info("GDPR window is shown! Wait for confirmation");
  co_await Until([answer] { return answer->has_value(); });

  LastGdprAccepted = **answer;
  if (_activeWindow == window) _activeWindow = nullptr;
  if (!fromSettings && LastGdprAccepted) {
    _context.SetGdprConsent(true);
    ConsentLog::Info("GDPR consent received!");
  } else if (!fromSettings) {
    ConsentLog::Info("GDPR window closed without acceptance (destroyed); consent not recorded.");
  }
  if (window) Destroy(window->Owner());
}

bool UserConsentManager::CloseGdprUi() {
  if (!_activeWindow) return ConsentLog::Info("GDPR window controller not initialized!"), false;
  if (!_isActiveFromSettings) return ConsentLog::Info("Active GDPR window was not opened from settings!"), false;
  _activeWindow->Close();
  return true;
}

bool UserConsentManager::NeedShowCmpButton() const {
  return ConsentFormSdk::Instance().IsPrivacyOptionsRequired() && !_context.CmpInitializationError &&
         Device::Reachability() != Reachability::None && _context.CmpEverShown();
}

Task<> UserConsentManager::ShowCmpFromSettings() {
  UserConsentSettings& settings = Settings();
  if (settings.settingsCmpStep) co_await settings.settingsCmpStep->DoStep(settings, Texts(), _context);
}

bool UserConsentManager::CmpIsReadyButNotShown() const {
  return _context.Status != CmpConsentStatus::CmpConsentUnknown && !_context.CmpInitializationError &&
         !_context.CmpEverShown();
}

Task<> UserConsentManager::TryShowCmpIfNeverShown() {
  const bool isWanted = CmpIsReadyButNotShown();
  ConsentLog::Info("Showing CMP if it wasn't ever shown before called. Seems like it {}",
                   isWanted ? "wasn't shown and ready!" : "was shown or not ready, or not necessary!");
  if (isWanted) co_await ShowCmpFromSettings();
}

Task<> UserConsentManager::ShowAtt() {
  UserConsentSettings& settings = Settings();
  if (settings.prewarmedAttPrivoStep) co_await settings.prewarmedAttPrivoStep->DoStep(settings, Texts(), _context);
}

void UserConsentManager::RemoveConsent() {
  _context.SetGdprConsent(false);
  _context.ResetCmpAnswered();
  ConsentFormSdk::Instance().ResetConsentInformation();
}

}  // namespace game
