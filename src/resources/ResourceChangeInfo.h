#pragma once
#include "core/Engine.h"

namespace game {

/// Where a change of the player's goods comes from, for analytics.
struct ResourceChangeInfo {
  std::string Placement;
  std::string Purpose;
  std::string PurchaseType = "untracked";

  /// For what has no particular source.
  static ResourceChangeInfo EmptyCollect() { return {}; }
};

}  // namespace game
