/*
 * Passes each report on to the analytics services that the requested types select. Initialize
 * collects the services from the plugin providers and then sends what was queued before the hub
 * existed. SendEvent lets the global extensions add their parameters once, then gives the same set
 * to each chosen service. SendPurchase also goes through SendEvent, so its event carries the
 * global parameters too, while SendAdRevenue reaches the services directly.
 */
#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/IAnalyticsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/utils/EnumUtils.h"
#include "core/utils/TextFormat.h"
#include "services/providers/PluginsProviderManager.h"

namespace game {
namespace {

struct AwaitSendData {
  std::string event;
  AnalyticsParameters parameters;
  AnalyticsType types;
  bool forceSend;
};

/// Belongs to no instance: it bridges restarts.
std::vector<AwaitSendData>& Waiting() {
  static std::vector<AwaitSendData> waiting;
  return waiting;
}

std::string Lines(std::initializer_list<std::pair<const char*, std::string>> entries) {
  std::string text;
  for (const auto& [name, value] : entries) text += fmt::format("{}: {}\n", name, value);
  return text;
}

}  // namespace

std::string ValueText(const AnalyticsParameters::Value& value) {
  return std::visit([](const auto& plain) { return ToText(plain); }, value);
}

std::string AnalyticsPurchaseInfo::ToString() const {
  return Lines({{"ProductId", ProductId},
                {"InappType", InappType},
                {"LocalizedPrice", LocalizedPriceString},
                {"Currency", Currency},
                {"TransactionId", TransactionId},
                {"Data", Data},
                {"Quantity", ToText(Quantity)},
                {"Payload", Payload}});
}

std::string AnalyticsAdRevenueInfo::ToString() const {
  return Lines({{"AdUnitIdentifier", AdUnitIdentifier},
                {"AdType", AdType},
                {"Currency", Currency},
                {"NetworkName", NetworkName},
                {"Value", ToText(Value)},
                {"Placement", Placement},
                {"NetworkType", ToText(MediationNetworkType)},
                {"Location", Location}});
}

void AnalyticsManager::Initialize() {
  MainGameBehaviour::Instance().ApplicationTryExitEvent.Add(this, &AnalyticsManager::ForceSendAllEvents);
  // The services must be in place before the queue is emptied, or its events would reach nobody.
  // Providers of other kinds fail the cast and are passed over.
  for (const auto& provider : PluginsProviderManager::Instance().Providers())
    if (const auto* analytics = dynamic_cast<IAnalyticsProvider*>(provider.Get()))
      _currentImplementations.emplace_back(analytics->AnalyticsImpl());

  bool forceSend = false;
  // The queue is emptied before the first send, so an event queued meanwhile goes into a fresh
  // vector and does not disturb this loop.
  for (AwaitSendData& data : std::exchange(Waiting(), {})) {
    // Noted before the send, so it counts even if that throws. Three events with one such request
    // lead to a single flush after the third.
    forceSend |= data.forceSend;
    try {
      SendEvent(data.event, data.parameters, data.types);
    } catch (const std::exception& error) {
      // The others must not be lost with it, nor the start of the game.
      log::Error("The event \"{}\" is not sent: {}", data.event, error.what());
    }
  }
  if (forceSend) ForceSendAllEvents();
}

template <class F>
void AnalyticsManager::Each(AnalyticsType types, F&& send) const {
  for (const auto& implementation : _currentImplementations)
    if (implementation && EnumUtils::ContainsFlag(implementation->Type(), types)) send(*implementation);
}

void AnalyticsManager::SendEvent(const std::string& eventName, AnalyticsParameters& parameters, AnalyticsType types) {
  // Walks the live list: an extension that registers or unregisters from inside
  // FillGlobalParameters would invalidate the iteration.
  for (const auto& ext : _globalExts)
    if (ext) ext->FillGlobalParameters(parameters);
  Each(types, [&](IAnalyticsImplementation& one) {
    // Checked after the extensions have run: an event without parameters of its own still goes out
    // with the global ones.
    if (parameters.IsEmpty())
      one.SendEvent(eventName);
    else
      one.SendEvent(eventName, parameters);
  });
}

void AnalyticsManager::SendPurchase(const AnalyticsPurchaseInfo& info, AnalyticsType types) {
  Each(types, [&](IAnalyticsImplementation& one) { one.SendPurchase(info); });
  using Keys = AnalyticsKeys::Inapps;
  // The price goes as the localized text, since AnalyticsParameters::Value has no alternative for
  // Decimal.
  SendEvent(Keys::EventName,
            {{Keys::InappIdParam, info.ProductId},
             {Keys::PriceParam, info.LocalizedPriceString},
             {Keys::CurrencyParam, info.Currency},
             {Keys::InappTypeParam, info.InappType},
             {AnalyticsKeys::Placements::Parameter, info.Placement}},
            types);
}

void AnalyticsManager::SendAdRevenue(const AnalyticsAdRevenueInfo& info) {
  // A scoped enum has no | of its own, so the flags are joined as integers: 4 | 8 = 12.
  constexpr auto types = AnalyticsType(int32_t(AnalyticsType::Firebase) | int32_t(AnalyticsType::Appsflyer));
  Each(types, [&](IAnalyticsImplementation& one) { one.SendAdRevenue(info); });
}

void AnalyticsManager::ForceSendAllEvents() {
  Each(AnalyticsType::All, [](IAnalyticsImplementation& one) { one.ForceSendAll(); });
}

void AnalyticsManager::UnRegisterGlobalExt(const IAnalyticsGlobalExt& ext) {
  // Compares addresses and removes one entry: an extension registered twice stays registered once,
  // an unknown one changes nothing.
  const auto found = std::find(_globalExts.begin(), _globalExts.end(), &ext);
  if (found != _globalExts.end()) _globalExts.erase(found);
}

void AnalyticsManager::SendWhenActiveEvent(const std::string& eventName, const AnalyticsParameters& parameters,
                                           AnalyticsType types, bool withForceSend) {
  if (!IsCreated()) return Waiting().push_back({eventName, parameters, types, withForceSend});
  // The extensions write into this copy; the caller's parameters stay as they were.
  Instance().SendEvent(eventName, AnalyticsParameters(parameters), types);
  if (withForceSend) Instance().ForceSendAllEvents();
}

}  // namespace game
