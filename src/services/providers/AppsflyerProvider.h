/*
 * Binds AppsFlyer to the game in both directions. Purchases and ad revenue go out through the
 * analytics implementation, while attribution and deep links come in and are handed on by two
 * static events of the provider. The configuration entry supplies the component to copy and the
 * keys to start with.
 */
#pragma once
#include "analytics/IAnalyticsImplementation.h"
#include "analytics/IAnalyticsProvider.h"
#include "engine/assets/Asset.h"
#include "services/providers/PluginsProviderManager.h"
#include "standins/AnalyticsSdks.h"

namespace game {

class AppsFlyerAnalyticsConfig : public Asset {
  FIELDS(AppsFlyerAnalyticsConfig, Asset, appsFlyerDevKey, appleAppID, androidPackageName, IsDebug)
 public:
  std::string appsFlyerDevKey;
  std::string appleAppID;
  std::string androidPackageName;
  bool IsDebug = false;
};

/// Gets the SDK's answers, which come as JSON texts.
class AppsFlyerAnalytics : public Component {
  FIELDS(AppsFlyerAnalytics, Component)
 public:
  void onConversionDataSuccess(const std::string& text);
  void onConversionDataFail(const std::string&) {}
  // Takes the same path as conversion data, so listeners of OnConversionDataFetch get both and are
  // not told which one it was.
  void onAppOpenAttribution(const std::string& text) { onConversionDataSuccess(text); }
  void onAppOpenAttributionFailure(const std::string&) {}

  void OnFocus(bool focused) override {
    // Runs only when focus comes back; losing it needs no call here.
    if (focused) AppsFlyerSdk::Resume();
  }
};

class AppsflyerProviderData : public PluginProvidersDataImpl {
  FIELDS(AppsflyerProviderData, PluginProvidersDataImpl, Template, Config)
 public:
  // When null, no component is made and the SDK is initialized without an object to answer to.
  Ref<AppsFlyerAnalytics> Template;
  // When null, the SDK is not started, though the provider still listens for deep links.
  Ref<AppsFlyerAnalyticsConfig> Config;
  IPluginProvider& NewProvider() const override;
};

/// Wants to know who pays and what adverts earn; events are none of its business.
class AppsflyerAnalyticsImplementation : public IAnalyticsImplementation {
 public:
  static constexpr const char* SourceParam = "inapp_source";
  AnalyticsType Type() const override { return AnalyticsType::Appsflyer; }
  void SendEvent(const std::string&) override {}
  void SendEvent(const std::string&, const AnalyticsParameters&) override {}
  void SendPurchase(const AnalyticsPurchaseInfo& info) override;
  void SendAdRevenue(const AnalyticsAdRevenueInfo& info) override;
};

class AppsflyerProvider : public PluginProviderBase<AppsflyerProvider, AppsflyerProviderData>,
                          public IAnalyticsProvider {
 public:
  // Static, so a listener needs no provider to join. DestroyImpl empties both events, and whoever
  // still wants them afterwards has to join again.
  static Event<const std::string&>& OnDeepLinkFetch();
  static Event<const AnalyticsParameters&>& OnConversionDataFetch();
  // Lets AppsFlyerAnalytics raise the event without knowing a provider.
  static void InvokeConversion(const AnalyticsParameters& data) { OnConversionDataFetch()(data); }

  // Null until SetupImpl has run.
  IAnalyticsImplementation* AnalyticsImpl() const override { return _analyticsImpl.get(); }

 protected:
  void SetupImpl() override;
  void InitializeWithDataImpl() override;
  void DestroyImpl() override;

 private:
  void DeepLinkReceived(const AppsFlyerSdk::DeepLinkResult& result);

  std::unique_ptr<AppsflyerAnalyticsImplementation> _analyticsImpl;
  static inline bool _isInitialized = false;  // the SDK starts once a process
};

}  // namespace game
