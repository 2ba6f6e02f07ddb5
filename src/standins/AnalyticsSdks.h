#pragma once
#include "core/utils/Decimal.h"
#include "engine/platform/StartOptions.h"
#include "standins/EventCollector.h"

namespace game {

/// Stands in for the first event-analytics SDK: holds events back until it is told to send them.
class AppMetricaSdk : public Component {
  FIELDS(AppMetricaSdk, Component)
 public:
  struct Revenue {
    Decimal price;
    std::string currency;
    std::string productId;
    std::string payload;
    int32_t quantity = 0;
    std::string receipt;
    std::string transactionId;
  };

  void SetApiKey(std::string key) { _apiKey = std::move(key); }
  void Activate();
  void ReportEvent(const std::string& name, const AnalyticsParameters& parameters = {});
  void ReportRevenue(const Revenue& revenue);
  void SendEventsBuffer();

  void OnPause(bool paused) override {
    if (paused) SendEventsBuffer();
  }
  void OnQuit() override { SendEventsBuffer(); }

 private:
  std::string _apiKey;
  bool _isActive = false;
  std::vector<EventCollector::Event> _buffer;
};

/// Stands in for the second one: it takes nothing before it has checked what it depends on.
struct FirebaseSdk {
  enum class Status : int32_t { Available = 0, UnavailableOther = 1 };
  static Task<Status> CheckDependencies();
  static inline Status Dependencies = Status::Available;  // what the check finds
  struct Consent {
    bool analyticsStorage = false, adStorage = false, adUserData = false, adPersonalization = false;
    bool operator==(const Consent&) const = default;
  };
  /// False while it cannot take any: when somebody has chosen that it must have started.
  static bool SetConsent(const Consent& consent);
  static const Consent& GetConsent();
  static inline bool RefusesConsent = false;
  static void SetAnalyticsCollectionEnabled(bool isEnabled);
  static void LogEvent(const std::string& name, const AnalyticsParameters& parameters = {});
};

ENUM(FirebaseSdk::Status, Available, UnavailableOther)

/// Stands in for the attribution SDK.
struct AppsFlyerSdk {
  struct DeepLinkResult {
    int32_t status = 0;  // found
    std::string value;
  };
  static Event<const DeepLinkResult&>& OnDeepLinkReceived();
  /// The link that the game is opened with.
  static engine::StartOption Option();
  /// Leaves that link to the game that runs already; false when there is none.
  static bool HandOver();
  /// The player has turned to the game, maybe from a page with a link.
  static void Resume();
  static void SetIsDebug(bool isDebug);
  /// What it finds out about this installation goes by name to the methods of the receiver, as JSON.
  static void InitSdk(const std::string& devKey, const std::string& appId, SceneObject* receiver);
  static void SetCustomerUserId(const std::string& id);
  static Task<> StartSdk();
  static void SendEvent(const std::string& name, const AnalyticsParameters& parameters);
  enum class MediationNetwork : int32_t { ApplovinMax };
  static void LogAdRevenue(const std::string& network, MediationNetwork mediation, const std::string& currency,
                           double revenue, const AnalyticsParameters& extra);
};

ENUM(AppsFlyerSdk::MediationNetwork, ApplovinMax)

}  // namespace game
