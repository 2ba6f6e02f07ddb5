/*
 * Connects Firebase to the game's analytics through a provider that knows when the SDK is ready
 * and an implementation that sends through it. The two point at each other: the provider owns the
 * implementation, which asks it to run or keep each call.
 */
#pragma once
#include "analytics/IAnalyticsImplementation.h"
#include "analytics/IAnalyticsProvider.h"
#include "services/providers/PluginsProviderManager.h"

namespace game {

class FirebaseProviderData : public PluginProvidersDataImpl {
  FIELDS(FirebaseProviderData, PluginProvidersDataImpl)
 public:
  IPluginProvider& NewProvider() const override;
};

// Named ahead, because the implementation refers to the provider before its definition.
class FirebaseProvider;

/// Waits with every call until its SDK is ready.
class FirebaseAnalyticsImplementation : public IAnalyticsImplementation {
 public:
  explicit FirebaseAnalyticsImplementation(FirebaseProvider& provider);
  AnalyticsType Type() const override { return AnalyticsType::Firebase; }
  void SendEvent(const std::string& eventName) override { Log(eventName, {}); }
  void SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) override;
  void SendAdRevenue(const AnalyticsAdRevenueInfo& info) override;

 private:
  void Log(const std::string& eventName, const AnalyticsParameters& parameters);
  Ref<FirebaseProvider> _firebaseProvider;
};

class FirebaseProvider : public PluginProviderBase<FirebaseProvider, FirebaseProviderData>, public IAnalyticsProvider {
 public:
  IAnalyticsImplementation* AnalyticsImpl() const override { return _analyticsImpl.get(); }
  /// Now, or as soon as the SDK is ready.
  void CallWhenInitialized(const Callback<>& callback);

 protected:
  void SetupImpl() override;
  // The task is not awaited, so the next providers are initialized while the check is still
  // running.
  void InitializeWithDataImpl() override { CheckDependencies(); }

 private:
  Task<> CheckDependencies();

  // Keeps the callbacks that came before the SDK was ready.
  Event<> OnInitialized;
  // Stays true once set.
  bool _isInitialized = false;
  std::unique_ptr<FirebaseAnalyticsImplementation> _analyticsImpl;
};

}  // namespace game
