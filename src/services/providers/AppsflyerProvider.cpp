/*
 * Reports purchases and ad revenue to AppsFlyer, and brings attribution data and deep links back
 * into the game. The shared AppsFlyerAnalytics component gets attribution as JSON, turns it into
 * AnalyticsParameters and raises OnConversionDataFetch. Deep links arrive through an event of the
 * SDK, which the provider joins at each initialization and leaves in DestroyImpl, though the SDK
 * itself is started once.
 */
#include "services/providers/AppsflyerProvider.h"

#include <nlohmann/json.hpp>

#include "core/loop/MainGameBehaviour.h"
#include "core/utils/TextFormat.h"
#include "engine/objects/Method.h"

namespace game {

REGISTER(AppsFlyerAnalyticsConfig)
REGISTER(AppsFlyerAnalytics)
METHOD(AppsFlyerAnalytics, onConversionDataSuccess)
METHOD(AppsFlyerAnalytics, onConversionDataFail)
METHOD(AppsFlyerAnalytics, onAppOpenAttribution)
METHOD(AppsFlyerAnalytics, onAppOpenAttributionFailure)
REGISTER(AppsflyerProviderData)

namespace {

/// One for the whole process, like the SDK that calls it.
Ref<AppsFlyerAnalytics>& Shared() {
  static Ref<AppsFlyerAnalytics> analytics;
  return analytics;
}

}  // namespace

IPluginProvider& AppsflyerProviderData::NewProvider() const { return AppsflyerProvider::Instance(); }

void AppsFlyerAnalytics::onConversionDataSuccess(const std::string& text) {
  // With the last argument false, bad JSON gives a discarded value instead of an exception, so the
  // one is_object test catches both broken texts and arrays.
  const auto json = nlohmann::ordered_json::parse(text, nullptr, false);
  if (!json.is_object()) return log::Warning("The attribution service sent no JSON object: {}", text);
  AnalyticsParameters data;
  for (const auto& [key, value] : json.items()) {
    // Integers are tested before numbers in general, because is_number is true for them too. So 3
    // is kept as an integer and 2.5 as a double, while null or a nested object becomes its JSON
    // text.
    if (value.is_boolean())
      data.Set(key, value.get<bool>());
    else if (value.is_number_integer())
      data.Set(key, value.get<int64_t>());
    else if (value.is_number())
      data.Set(key, value.get<double>());
    else
      data.Set(key, value.is_string() ? value.get<std::string>() : value.dump());
  }
  AppsflyerProvider::InvokeConversion(data);
}

void AppsflyerAnalyticsImplementation::SendPurchase(const AnalyticsPurchaseInfo& info) {
  AppsFlyerSdk::SendEvent("af_purchase", {{"af_revenue", info.LocalizedPriceString},
                                          {"af_currency", info.Currency},
                                          {"af_quantity", ToText(info.Quantity)},
                                          {"af_content_id", info.ProductId},
                                          {"af_receipt_id", info.TransactionId},
                                          {SourceParam, info.Source}});
}

void AppsflyerAnalyticsImplementation::SendAdRevenue(const AnalyticsAdRevenueInfo& info) {
  // The mediation network is fixed, whichever network showed the advert.
  AppsFlyerSdk::LogAdRevenue(info.NetworkName, AppsFlyerSdk::MediationNetwork::ApplovinMax, info.Currency, info.Value,
                             {{"country", info.Location},
                              {"ad_unit", info.AdUnitIdentifier},
                              {"ad_type", info.AdType},
                              {"placement", info.Placement}});
}

// The event is made at the first call, so listeners can join before the provider is set up.
Event<const std::string&>& AppsflyerProvider::OnDeepLinkFetch() {
  static Event<const std::string&> event;
  return event;
}
Event<const AnalyticsParameters&>& AppsflyerProvider::OnConversionDataFetch() {
  static Event<const AnalyticsParameters&> event;
  return event;
}

void AppsflyerProvider::SetupImpl() {
  // Stands before the early return, so that a repeated setup gets its implementation too.
  _analyticsImpl = std::make_unique<AppsflyerAnalyticsImplementation>();
  if (Shared() || !Data->Template) return;
  AppsFlyerAnalytics& made = Instantiate(*Data->Template);
  Scenes::Keep(made.Owner());
  Shared() = &made;
}

void AppsflyerProvider::InitializeWithDataImpl() {
  // The exchange runs only when there is a config, so a call without one does not use up the
  // single start.
  if (const AppsFlyerAnalyticsConfig* config = Data ? Data->Config.Get() : nullptr;
      config && !std::exchange(_isInitialized, true)) {
    AppsFlyerSdk::SetIsDebug(config->IsDebug);
    AppsFlyerSdk::InitSdk(config->appsFlyerDevKey, config->appleAppID, Shared() ? &Shared()->Owner() : nullptr);
    // Set before StartSdk, so that the user's id is known when the SDK starts.
    AppsFlyerSdk::SetCustomerUserId(MainGameBehaviour::Instance().UserId());
    AppsFlyerSdk::StartSdk();
  }
  // Outside the condition, because DestroyImpl removes this handler and a later initialization
  // must add it again even though the SDK is already running.
  AppsFlyerSdk::OnDeepLinkReceived().Add(this, &AppsflyerProvider::DeepLinkReceived);
}

void AppsflyerProvider::DeepLinkReceived(const AppsFlyerSdk::DeepLinkResult& result) {
  // A result with any other status is dropped without a message.
  if (result.status == 0) OnDeepLinkFetch()(result.value);
}

void AppsflyerProvider::DestroyImpl() {
  // Both events are static and outlive the provider; uncleared, they would go on calling listeners
  // from before the restart.
  OnDeepLinkFetch().Clear();
  OnConversionDataFetch().Clear();
  AppsFlyerSdk::OnDeepLinkReceived().Remove(this, &AppsflyerProvider::DeepLinkReceived);
}

}  // namespace game
