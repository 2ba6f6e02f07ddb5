#pragma once
#include "core/Engine.h"

namespace game {

/// Where and how hard to attack.
struct WeaponInputInfo {
  glm::vec2 Direction{0};
  float Magnitude = 0;  // 0 to 1 from a finger; a force for the weapon
  bool ShouldPlaySound = false;

  static WeaponInputInfo Zero() { return {}; }
};

}  // namespace game
