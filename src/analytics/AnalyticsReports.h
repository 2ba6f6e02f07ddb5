#pragma once
#include "core/utils/Decimal.h"

namespace game {

/// A bought product.
struct AnalyticsPurchaseInfo {
  std::string Currency;  // ISO 4217
  Decimal LocalizedPrice;
  std::string ProductId;
  double Quantity = 0;
  std::string Source;
  std::string TransactionId;
  std::string Payload;
  std::string Data;  // of the receipt
  std::string InappType;
  std::string Placement;
  std::string LocalizedPriceString;

  /// For the log: a line for each.
  std::string ToString() const;
};

enum class MediationNetworkType : int32_t { None = 0, ApplovinMax = 1 };
ENUM(MediationNetworkType, None, ApplovinMax)

/// What one shown advert earned.
struct AnalyticsAdRevenueInfo {
  std::string AdType;
  std::string AdUnitIdentifier;
  std::string Currency;
  std::string NetworkName;
  double Value = 0;
  std::string Location;
  std::string Placement;
  game::MediationNetworkType MediationNetworkType = game::MediationNetworkType::None;

  std::string ToString() const;
};

}  // namespace game
