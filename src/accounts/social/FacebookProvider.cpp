/*
 * Joins the Facebook SDK to the game's log-in. The SDK is made ready first, and only then is
 * _loginHelper created, which gets RefreshLogin as the way to copy the SDK's state into
 * _isLoggedIn. When that value changes to true, the access token is fetched, and with it
 * FacebookAuthImpl signs in to the cloud.
 */
#include "accounts/social/FacebookProvider.h"

#include "accounts/ui/AuthUi.h"
#include "engine/text/Sprite.h"
#include "standins/CloudServices.h"
#include "standins/social/FacebookSdk.h"

namespace game {

REGISTER(AuthProviderData)
REGISTER(FacebookProviderData)

IPluginProvider& FacebookProviderData::NewProvider() const { return FacebookProvider::Instance(); }

Task<> FacebookAuthImpl::SignInImpl() {
  const std::string token = FacebookProvider::Instance().Token();
  // Without a token this ends with neither a sign-in nor an error.
  if (!token.empty()) co_await CloudServices::Instance().SignInWithSocialToken(token);
}

void FacebookProvider::SetupImpl() {
  _analyticsImpl = std::make_unique<FacebookAnalytics>();
  _isLoggedIn.OnValueChangedEvent += Callback<bool>(this, [this](bool isLoggedIn) {
    if (isLoggedIn) _token = FacebookSdk::Instance().AccessToken();
  });
}

void FacebookProvider::InitializeWithDataImpl() {
  FacebookSdk& sdk = FacebookSdk::Instance();
  // An SDK that is ready already needs no second start. If the start fails, _loginHelper stays
  // null and LogIn returns at once.
  if (sdk.IsInitialized()) return FinishInitialize();
  sdk.Initialize({this, [this, &sdk] {
                    if (sdk.IsInitialized()) return FinishInitialize();
                    log::Error("Failed to Initialize the Facebook SDK");
                  }});
}

void FacebookProvider::FinishInitialize() {
  FacebookSdk::Instance().ActivateApp();
  _loginHelper = std::make_unique<AuthLoginHelper>(true, Callback<>(this, &FacebookProvider::RefreshLogin),
                                                   [] { return FacebookSdk::Instance().IsAsking(); });
}

void FacebookProvider::RefreshLogin() { _isLoggedIn.SetValue(FacebookSdk::Instance().IsLoggedIn()); }

Task<> FacebookProvider::LogIn() {
  if (!_loginHelper) co_return;
  if (_loginHelper->TryLogin())
    FacebookSdk::Instance().LogIn({"public_profile", "email"}, {_loginHelper.get(), &AuthLoginHelper::FinishLogin});
  // Reached also when TryLogin has refused: such a call waits for the helper's task without asking
  // the SDK again.
  co_await _loginHelper->LoginTask();
}

Task<> FacebookProvider::LogOut() {
  FacebookSdk::Instance().LogOut();
  if (_loginHelper) _loginHelper->LogOut();
  co_return;
}

}  // namespace game
