#include "accounts/consent/ConsentSettingsRows.h"

#include "accounts/consent/UserConsentManager.h"
#include "engine/text/Localization.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(VelorCMPCommonSettingsExt)
REGISTER(VelorGdprCommonSettingsExt)

bool LocalUserConsentManager::StateValue() const { return UserConsentManager::Instance().NeedShowCmpButton(); }

Task<> VelorCMPCommonSettingsExt::ShowOptions() {
  ScreensManager::Instance().BlockUi(CMPKey);
  try {
    co_await UserConsentManager::Instance().ShowCmpFromSettings();
  } catch (const std::exception& error) {
    log::Error("The privacy options end early: {}", error.what());
  }
  ScreensManager::Instance().UnBlockUi(CMPKey);
}

Task<> VelorGdprCommonSettingsExt::ShowTerms() {
  OnSwitchGdprActivityEvent(true);
  co_await UserConsentManager::Instance().ShowGdprUi(true, Localization::Code());
  OnSwitchGdprActivityEvent(false);
}

}  // namespace game
