#pragma once
#include "core/utils/LayerUtills.h"

namespace game {

/// The layers that the rules of the fight speak of.
struct LayerNames {
  static const LayerInfo& Default() { return Named<0>("Default"); }
  static const LayerInfo& Weapon() { return Named<1>("Weapon"); }
  static const LayerInfo& Ragdoll() { return Named<2>("Ragdoll"); }
  static const LayerInfo& Obstacles() { return Named<3>("Obstacles"); }
  static const LayerInfo& Wall() { return Named<4>("Wall"); }
  static const LayerInfo& Character() { return Named<5>("Character"); }
  static const LayerInfo& ObstacleForWeapon() { return Named<6>("ObstacleForWeapon"); }
  static const LayerInfo& IgnoreRaycast() { return Named<7>("IgnoreRaycast"); }
  /// What one stands on.
  static LayerMask AllGround() { return {Default().LayerMask.bits | Wall().LayerMask.bits}; }

 private:
  template <int>
  static const LayerInfo& Named(const char* name) {
    static const LayerInfo info(name);
    return info;
  }
};

}  // namespace game
