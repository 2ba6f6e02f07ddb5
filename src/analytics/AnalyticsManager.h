#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "analytics/IAnalyticsImplementation.h"
#include "core/lifecycle/Singleton.h"

namespace game {

/// The one way to report anything to analytics:
///
///   AnalyticsManager::Instance().SendEvent("skin_change", {{"skin_name", name}}, AnalyticsType::CustomEvents);
///
/// Not to be called from inside an extension or a service.
class AnalyticsManager : public Singleton<AnalyticsManager> {
 public:
  /// Of the chosen services only those get it that have use for events. The parameters then also hold the global ones.
  void SendEvent(const std::string& eventName, AnalyticsParameters& parameters, AnalyticsType types);
  void SendEvent(const std::string& eventName, AnalyticsParameters&& parameters, AnalyticsType types) {
    SendEvent(eventName, parameters, types);
  }
  /// The purchase, and an event that tells of it.
  void SendPurchase(const AnalyticsPurchaseInfo& info, AnalyticsType types);
  void SendAdRevenue(const AnalyticsAdRevenueInfo& info);
  void ForceSendAllEvents();

  void RegisterGlobalExt(IAnalyticsGlobalExt& ext) { _globalExts.emplace_back(&ext); }
  void UnRegisterGlobalExt(const IAnalyticsGlobalExt& ext);

  /// For events that come before the hub exists: it sends them as soon as it does.
  static void SendWhenActiveEvent(const std::string& eventName, const AnalyticsParameters& parameters,
                                  AnalyticsType types, bool withForceSend);

  void Initialize() override;

 private:
  template <class F>
  void Each(AnalyticsType types, F&& send) const;

  std::vector<Ref<IAnalyticsImplementation>> _currentImplementations;
  std::vector<Ref<IAnalyticsGlobalExt>> _globalExts;
};

}  // namespace game
