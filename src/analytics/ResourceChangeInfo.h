#pragma once
#include "core/Engine.h"

namespace game {

/// Where a change of the player's goods comes from, for analytics.
struct ResourceChangeInfo {
  std::string Placement;                   // a screen, popup or system
  std::string Purpose;                     // for what
  std::string PurchaseType = "untracked";  // how it was paid

  static ResourceChangeInfo At(const std::string& placement) { return {placement, placement}; }
  /// For what has no particular source.
  static ResourceChangeInfo EmptyCollect() { return {}; }

  std::string ComplexPlacement() const { return Purpose.empty() ? Placement : Placement + "_" + Purpose; }
  std::string ToString() const {
    return fmt::format("Change info [Placement:{} Purpose:{} PurchaseType:{}]", Placement, Purpose, PurchaseType);
  }
};

}  // namespace game
