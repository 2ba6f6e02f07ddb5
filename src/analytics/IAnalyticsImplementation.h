#pragma once
#include "analytics/AnalyticsParameters.h"
#include "analytics/AnalyticsReports.h"

namespace game {

/// Chooses analytics services.
enum class AnalyticsType : int32_t {
  None = 0,
  Editor = 1,
  Appmetrica = 2,
  Firebase = 4,
  Appsflyer = 8,
  Facebook = 16,
  CustomEvents = 10,  // Appmetrica and Appsflyer
  All = -1,
};

/// One service, as the hub speaks to it. It takes what it has use for.
class IAnalyticsImplementation : public Object {
 public:
  virtual AnalyticsType Type() const = 0;
  virtual void SendEvent(const std::string& eventName) = 0;
  virtual void SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) = 0;
  /// Whatever it holds back must go now.
  virtual void ForceSendAll() {}
  virtual void SendPurchase(const AnalyticsPurchaseInfo&) {}
  virtual void SendAdRevenue(const AnalyticsAdRevenueInfo&) {}
};

}  // namespace game
