/*
 * Sends the game's events and purchases to AppMetrica. SetupImpl makes the SDK object from the
 * template, unless an earlier setup already did, and gives it to a new analytics implementation;
 * InitializeWithDataImpl activates it afterwards. Without a template there is no object, and the
 * sending methods then do nothing.
 */
#include "services/providers/AppmetricaProvider.h"

#include "standins/AnalyticsSdks.h"

namespace game {

REGISTER(AppmetricaAnalyticsConfig)
REGISTER(AppmetricaPluginData)

namespace {

// Returns a reference to the static, so that SetupImpl can store the new object through it.
Ref<AppMetricaSdk>& MadeSdk() {
  static Ref<AppMetricaSdk> sdk;
  return sdk;
}

}  // namespace

IPluginProvider& AppmetricaPluginData::NewProvider() const { return AppmetricaProvider::Instance(); }

AppMetricaSdk* AppmetricaProvider::AppMetrica() { return MadeSdk(); }

void AppmetricaProvider::SetupImpl() {
  if (!MadeSdk() && Data->Template) {
    AppMetricaSdk& made = Instantiate(*Data->Template);
    Scenes::Keep(made.Owner());
    // The key is set here because activation follows only in InitializeWithDataImpl.
    if (Data->Config) made.SetApiKey(Data->Config->ApiKey());
    MadeSdk() = &made;
  }
  // Made anew at each setup, also when the SDK object is an old one or null.
  _analyticsImpl = std::make_unique<AppmetricaAnalyticsImplementation>(MadeSdk());
}

void AppmetricaProvider::InitializeWithDataImpl() {
  if (MadeSdk()) MadeSdk()->Activate();
}

AppmetricaAnalyticsImplementation::AppmetricaAnalyticsImplementation(AppMetricaSdk* appMetrica)
    : _appMetrica(appMetrica) {}

void AppmetricaAnalyticsImplementation::SendEvent(const std::string& eventName) {
  if (_appMetrica) _appMetrica->ReportEvent(eventName);
}

void AppmetricaAnalyticsImplementation::SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) {
  if (_appMetrica) _appMetrica->ReportEvent(eventName, parameters);
}

void AppmetricaAnalyticsImplementation::ForceSendAll() {
  if (_appMetrica) _appMetrica->SendEventsBuffer();
}

void AppmetricaAnalyticsImplementation::SendPurchase(const AnalyticsPurchaseInfo& info) {
  if (!_appMetrica) return;
  _appMetrica->ReportRevenue({.price = info.LocalizedPrice,
                              .currency = info.Currency,
                              .productId = info.ProductId,
                              .payload = info.Payload,
                              .quantity = int32_t(info.Quantity),
                              .receipt = info.Data,
                              .transactionId = info.TransactionId});
}

}  // namespace game
