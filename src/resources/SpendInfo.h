#pragma once
#include "analytics/ResourceChangeInfo.h"

namespace game {

/// One request to pay for something. The callback hears whether it was paid.
struct SpendInfo {
  engine::Callback<bool> Callback;
  double Value = 0;
  ResourceChangeInfo ChangeInfo;
};

/// Something that one can pay with: a currency, or the time for an advert.
struct ISpendImplementation {
  virtual ~ISpendImplementation() = default;
  /// Raised when `CanSpendValue` may answer otherwise.
  virtual Event<>& OnSpendImplRefresh() = 0;
  virtual std::string AnalyticsPurchaseType() const = 0;
  virtual bool CanSpendValue(double value) const = 0;
  virtual void TrySpendValue(const SpendInfo& spendInfo) = 0;
};

}  // namespace game
