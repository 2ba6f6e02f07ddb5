/*
 * Ties AppMetrica to the game's plugin and analytics interfaces. The configuration entry carries a
 * template and a key, the provider turns them into the SDK object, and its analytics
 * implementation reports through that object.
 */
#pragma once
#include "analytics/IAnalyticsImplementation.h"
#include "analytics/IAnalyticsProvider.h"
#include "engine/assets/Asset.h"
#include "services/providers/PluginsProviderManager.h"

namespace game {

// Declared only by name, which keeps the SDK's header out of the files that include this one.
class AppMetricaSdk;

class AppmetricaAnalyticsConfig : public Asset {
  FIELDS(AppmetricaAnalyticsConfig, Asset, _apiKey)
 public:
  const std::string& ApiKey() const { return _apiKey; }

 private:
  std::string _apiKey;
};

class AppmetricaPluginData : public PluginProvidersDataImpl {
  FIELDS(AppmetricaPluginData, PluginProvidersDataImpl, Template, Config)
 public:
  // Copied to make the SDK object; when it is null, none is made.
  Ref<AppMetricaSdk> Template;
  // May be null: the SDK object is then made without an API key being set.
  Ref<AppmetricaAnalyticsConfig> Config;
  IPluginProvider& NewProvider() const override;
};

/// Takes the game's own events, and purchases as revenue.
class AppmetricaAnalyticsImplementation : public IAnalyticsImplementation {
 public:
  // Accepts null, and each send checks for it.
  explicit AppmetricaAnalyticsImplementation(AppMetricaSdk* appMetrica);
  AnalyticsType Type() const override { return AnalyticsType::Appmetrica; }
  void SendEvent(const std::string& eventName) override;
  void SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) override;
  void ForceSendAll() override;
  void SendPurchase(const AnalyticsPurchaseInfo& info) override;

 private:
  Ref<AppMetricaSdk> _appMetrica;
};

class AppmetricaProvider : public PluginProviderBase<AppmetricaProvider, AppmetricaPluginData>,
                           public IAnalyticsProvider {
 public:
  // Null until SetupImpl has run.
  IAnalyticsImplementation* AnalyticsImpl() const override { return _analyticsImpl.get(); }
  /// One for the whole process, whatever restarts there are.
  static AppMetricaSdk* AppMetrica();

 protected:
  void SetupImpl() override;
  void InitializeWithDataImpl() override;

 private:
  // Replaced at each setup, which ends the life of a pointer that AnalyticsImpl gave out before.
  std::unique_ptr<AppmetricaAnalyticsImplementation> _analyticsImpl;
};

}  // namespace game
