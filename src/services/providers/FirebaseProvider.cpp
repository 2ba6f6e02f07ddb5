/*
 * Logs events and ad revenue to Firebase, holding them back until the SDK is ready. Log wraps each
 * one in a callback for CallWhenInitialized, which runs it at once or adds it to OnInitialized.
 * CheckDependencies, a coroutine started at initialization, sets the flag and raises that event.
 */
#include "services/providers/FirebaseProvider.h"

#include "analytics/AnalyticsKeys.h"
#include "core/utils/TextFormat.h"
#include "standins/AnalyticsSdks.h"

namespace game {

REGISTER(FirebaseProviderData)

IPluginProvider& FirebaseProviderData::NewProvider() const { return FirebaseProvider::Instance(); }

void FirebaseProvider::SetupImpl() { _analyticsImpl = std::make_unique<FirebaseAnalyticsImplementation>(*this); }

Task<> FirebaseProvider::CheckDependencies() {
  const FirebaseSdk::Status status = co_await FirebaseSdk::CheckDependencies();
  if (status != FirebaseSdk::Status::Available)
    log::Error("Could not resolve all Firebase dependencies: {}", ToText(status));
  // Also after a failure, or what waits would wait for ever.
  FirebaseSdk::SetAnalyticsCollectionEnabled(true);
  // Set before the event is raised, so that a callback which itself calls CallWhenInitialized runs
  // at once instead of joining an event already being raised.
  _isInitialized = true;
  OnInitialized.RaiseOnce();
}

void FirebaseProvider::CallWhenInitialized(const Callback<>& callback) {
  if (_isInitialized)
    callback();
  else
    OnInitialized.Add(callback);
}

FirebaseAnalyticsImplementation::FirebaseAnalyticsImplementation(FirebaseProvider& provider)
    : _firebaseProvider(&provider) {}

void FirebaseAnalyticsImplementation::SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) {
  // The service knows large integers, real numbers and texts.
  AnalyticsParameters converted;
  // An integer 5 or a real 2.5 passes unchanged; a value of another type goes through ValueText.
  for (const auto& [key, value] : parameters)
    converted.Set(key, std::holds_alternative<int64_t>(value) || std::holds_alternative<double>(value)
                           ? value
                           : AnalyticsParameters::Value(ValueText(value)));
  Log(eventName, converted);
}

void FirebaseAnalyticsImplementation::SendAdRevenue(const AnalyticsAdRevenueInfo& info) {
  using Keys = AnalyticsKeys::AdRevenue;
  // Goes straight to Log, past the conversion in SendEvent, so these values must already be of
  // types the service takes.
  Log(Keys::EventName, {{Keys::Parameters::Currency, info.Currency},
                        {Keys::Parameters::AdUnitIdentifier, info.AdUnitIdentifier},
                        {Keys::Parameters::NetworkName, info.NetworkName},
                        {Keys::Parameters::Value, info.Value},
                        {Keys::Parameters::Location, info.Location},
                        {AnalyticsKeys::Placements::Parameter, info.Placement}});
}

void FirebaseAnalyticsImplementation::Log(const std::string& eventName, const AnalyticsParameters& parameters) {
  // The lambda holds copies of the name and parameters, since it may run long after the caller's
  // own are gone.
  if (_firebaseProvider)
    _firebaseProvider->CallWhenInitialized(
        {this, [eventName, parameters] { FirebaseSdk::LogEvent(eventName, parameters); }});
}

}  // namespace game
