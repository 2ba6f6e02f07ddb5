#include "standins/social/FacebookSdk.h"

#include "engine/platform/Preferences.h"
#include "standins/EventCollector.h"
#include "standins/social/SocialDialog.h"

namespace game {
namespace {

constexpr const char* kAccount = "account";

Preferences& Remembered() {
  static Preferences& session = *new Preferences("social-session");
  return session;
}

std::string Sign(const std::string& account) {
  return fmt::format("{:016x}", std::hash<std::string>()("social account " + account));
}

}  // namespace

FacebookSdk& FacebookSdk::Instance() {
  static FacebookSdk& sdk = Object::Lasting(*new FacebookSdk);
  return sdk;
}

std::string FacebookSdk::Account() { return Remembered().GetText(kAccount); }
std::string FacebookSdk::AccessToken() const { return IsLoggedIn() ? Account() + ":" + Sign(Account()) : ""; }
std::string FacebookSdk::AccountOf(const std::string& token) {
  const size_t colon = token.rfind(':');
  const std::string account = token.substr(0, colon);
  return colon != token.npos && token.substr(colon + 1) == Sign(account) ? account : "";
}

Task<> FacebookSdk::Start(Callback<> done) {
  co_await Frames(3);
  _isInitialized = true;
  done();
}

void FacebookSdk::ActivateApp() { EventCollector::Send({"facebook", "activate_app", {}}); }

Task<> FacebookSdk::Ask(std::vector<std::string> permissions, Callback<> done) {
  _isAsking = true;
  const std::string account = co_await SocialDialog::Ask(std::move(permissions));
  _isAsking = false;
  if (!account.empty()) {
    Remembered().SetText(kAccount, account);
    Remembered().Save();
  }
  done();
}

void FacebookSdk::LogOut() {
  Remembered().DeleteAll();
  Remembered().Save();
}

}  // namespace game
