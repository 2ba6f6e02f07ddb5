/*
 * Declares one object that serves as a plugin, as a provider of analytics and as a way to log in.
 * Its log-in state is kept in _isLoggedIn, which others can listen to, and the token follows from
 * that. The SDK may become ready later than the object itself, so the parts that depend on it are
 * created late and have to be checked for null.
 */
#pragma once
#include "accounts/AuthLoginHelper.h"
#include "accounts/IAuthProvider.h"
#include "analytics/IAnalyticsImplementation.h"
#include "analytics/IAnalyticsProvider.h"

namespace game {

class FacebookProviderData : public PluginProvidersDataImpl {
  FIELDS(FacebookProviderData, PluginProvidersDataImpl)
 public:
  // Gives the one shared Instance, so the caller does not own it.
  IPluginProvider& NewProvider() const override;
};

/// The social SDK gets no events.
class FacebookAnalytics : public IAnalyticsImplementation {
 public:
  AnalyticsType Type() const override { return AnalyticsType::Facebook; }
  void SendEvent(const std::string&) override {}
  void SendEvent(const std::string&, const AnalyticsParameters&) override {}
};

class FacebookAuthImpl : public Object, public IAuthImpl {
 protected:
  Task<> SignInImpl() override;
};

class FacebookProvider : public PluginProviderBase<FacebookProvider, FacebookProviderData>,
                         public IAnalyticsProvider,
                         public IAuthProvider {
 public:
  static constexpr const char* Key = "facebook";

  // Null until SetupImpl has run; the provider stays the owner.
  IAnalyticsImplementation* AnalyticsImpl() const override { return _analyticsImpl.get(); }
  bool IsEnabled() const override { return true; }
  std::string AnalyticsName() const override { return Key; }
  // Null as long as there is no Data.
  AuthProviderData* AuthData() const override { return Data ? Data->GetExt<AuthProviderData>() : nullptr; }
  IAuthImpl& AuthImpl() override { return _authImpl; }
  ChangeableValue<bool>& IsLoggedIn() override { return _isLoggedIn; }
  /// Nobody is logged in by it before the SDK is ready.
  Task<> LogIn() override;
  Task<> LogOut() override;
  /// Proves to others who is logged in.
  const std::string& Token() const { return _token; }

 protected:
  void SetupImpl() override;
  void InitializeWithDataImpl() override;

 private:
  void FinishInitialize();
  void RefreshLogin();

  std::unique_ptr<FacebookAnalytics> _analyticsImpl;
  FacebookAuthImpl _authImpl;
  ChangeableValue<bool> _isLoggedIn;
  // Fetched when _isLoggedIn turns true; empty before the first log-in.
  std::string _token;
  // Null until the SDK is ready, which LogIn and LogOut check.
  std::unique_ptr<AuthLoginHelper> _loginHelper;
};

}  // namespace game
