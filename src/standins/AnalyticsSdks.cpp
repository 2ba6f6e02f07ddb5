#include "standins/AnalyticsSdks.h"

#include "core/utils/TextFormat.h"
#include "engine/objects/Method.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"

namespace game {

REGISTER(AppMetricaSdk)

namespace {

constexpr const char* kAppMetrica = "appmetrica";
constexpr const char* kFirebase = "firebase";
constexpr const char* kAppsFlyer = "appsflyer";
bool isCollecting = false;
FirebaseSdk::Consent given;
Ref<SceneObject> conversionReceiver;
std::string openingLink;
bool isStarted = false;

/// Where a second start leaves its link.
std::filesystem::path LeftLink() { return engine::Folders::Data() / "link"; }

}  // namespace

void AppMetricaSdk::Activate() {
  if (_apiKey.empty()) log::Warning("The event analytics have no key and stay silent");
  _isActive = !_apiKey.empty();
}

void AppMetricaSdk::ReportEvent(const std::string& name, const AnalyticsParameters& parameters) {
  if (_isActive) _buffer.push_back({kAppMetrica, name, parameters});
}

void AppMetricaSdk::ReportRevenue(const Revenue& revenue) {
  ReportEvent("revenue", {{"price", revenue.price.ToText()},
                          {"currency", revenue.currency},
                          {"product_id", revenue.productId},
                          {"payload", revenue.payload},
                          {"quantity", revenue.quantity},
                          {"transaction_id", revenue.transactionId}});
}

void AppMetricaSdk::SendEventsBuffer() {
  for (EventCollector::Event& event : std::exchange(_buffer, {})) EventCollector::Send(std::move(event));
}

Task<FirebaseSdk::Status> FirebaseSdk::CheckDependencies() {
  co_await Frames(3);
  co_return Dependencies;
}
bool FirebaseSdk::SetConsent(const Consent& consent) {
  if (RefusesConsent) return false;
  given = consent;
  EventCollector::Send({kFirebase,
                        "consent",
                        {{"analytics_storage", consent.analyticsStorage},
                         {"ad_storage", consent.adStorage},
                         {"ad_user_data", consent.adUserData},
                         {"ad_personalization", consent.adPersonalization}}});
  return true;
}
const FirebaseSdk::Consent& FirebaseSdk::GetConsent() { return given; }
void FirebaseSdk::SetAnalyticsCollectionEnabled(bool isEnabled) { isCollecting = isEnabled; }
void FirebaseSdk::LogEvent(const std::string& name, const AnalyticsParameters& parameters) {
  if (isCollecting) EventCollector::Send({kFirebase, name, parameters, !given.analyticsStorage});
}

Event<const AppsFlyerSdk::DeepLinkResult&>& AppsFlyerSdk::OnDeepLinkReceived() {
  static Event<const DeepLinkResult&> event;
  return event;
}
engine::StartOption AppsFlyerSdk::Option() {
  return {"--link", "TEXT", "open the game as this link would, such as welcome",
          [](const std::string& value) { openingLink = value; }};
}
bool AppsFlyerSdk::HandOver() {
  if (openingLink.empty()) return false;
  engine::SafeFile::Write(LeftLink(), openingLink);
  return true;
}
void AppsFlyerSdk::Resume() {
  if (!isStarted || OnDeepLinkReceived().IsEmpty()) return;
  const std::optional<std::string> link = engine::SafeFile::Read(LeftLink());
  if (!link) return;
  std::filesystem::remove(LeftLink());
  OnDeepLinkReceived()({0, *link});
}
void AppsFlyerSdk::SetIsDebug(bool isDebug) {
  if (isDebug) log::Info("The attribution service tells what it does");
}
void AppsFlyerSdk::InitSdk(const std::string& devKey, const std::string&, SceneObject* receiver) {
  conversionReceiver = receiver;
  if (devKey.empty()) log::Warning("The attribution service has no key");
}
void AppsFlyerSdk::SetCustomerUserId(const std::string& id) {
  EventCollector::Send({kAppsFlyer, "customer_user_id", {{"id", id}}});
}
Task<> AppsFlyerSdk::StartSdk() {
  EventCollector::Send({kAppsFlyer, "start", {}});
  co_await Frames(3);
  if (conversionReceiver) CallMethod(*conversionReceiver, "onConversionDataSuccess", R"({"af_status": "Organic"})");
  if (!openingLink.empty()) OnDeepLinkReceived()({0, std::exchange(openingLink, {})});
  isStarted = true;
  Resume();
}
void AppsFlyerSdk::SendEvent(const std::string& name, const AnalyticsParameters& parameters) {
  EventCollector::Send({kAppsFlyer, name, parameters});
}
void AppsFlyerSdk::LogAdRevenue(const std::string& network, MediationNetwork mediation, const std::string& currency,
                                double revenue, const AnalyticsParameters& extra) {
  AnalyticsParameters all = extra;
  all.Set("network", network);
  all.Set("mediation_network", ToText(mediation));
  all.Set("currency", currency);
  all.Set("revenue", revenue);
  EventCollector::Send({kAppsFlyer, "ad_revenue", all});
}

}  // namespace game
