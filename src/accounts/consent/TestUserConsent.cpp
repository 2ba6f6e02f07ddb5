#include "accounts/consent/TestUserConsent.h"

#include <thread>

#include "accounts/consent/SettingsCMPMainThreadCallbackDispatcher.h"
#include "accounts/consent/UserConsentManager.h"
#include "core/utils/TextFormat.h"
#include "engine/objects/Method.h"
#include "engine/platform/Preferences.h"

namespace game {

REGISTER(TestUserConsent)
METHOD(TestUserConsent, CheckATTStatus)
METHOD(TestUserConsent, ShowAtt)
METHOD(TestUserConsent, ShowCmpIfNeverShown)
METHOD(TestUserConsent, ShowCmpFromSettings)
METHOD(TestUserConsent, ShowCmpFromThread)

void TestUserConsent::OnFirstFrame() {
  Preferences::OfGame().DeleteAll();
  UserConsentManager& consents = UserConsentManager::Instance();
  consents.RemoveConsent();
  consents.StartFlow({this, [] { log::Info("Finish callback!"); }}, false);
}
void TestUserConsent::OnFrame() { _settingsButton->SetActive(UserConsentManager::Instance().NeedShowCmpButton()); }

void TestUserConsent::CheckATTStatus() {
  UserConsentManager::CheckATTStatus(
      {this, [](ATTManagerAuthorizationStatus status) { log::Info("Att status checked {}", ToText(status)); }});
}
void TestUserConsent::ShowAtt() { UserConsentManager::Instance().ShowAtt(); }
void TestUserConsent::ShowCmpIfNeverShown() { UserConsentManager::Instance().TryShowCmpIfNeverShown(); }
void TestUserConsent::ShowCmpFromSettings() { UserConsentManager::Instance().ShowCmpFromSettings(); }
void TestUserConsent::ShowCmpFromThread() {
  auto& messenger = Owner().AddChild("Messenger").Add<SettingsCMPMainThreadCallbackDispatcher>();
  messenger.SetCallback({this, [this](bool) { ShowCmpFromSettings(); }});
  std::thread([&messenger] { messenger.SetReadyToCallback(true); }).join();
}

}  // namespace game
