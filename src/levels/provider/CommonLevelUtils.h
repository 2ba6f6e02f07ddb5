#pragma once
#include "levels/provider/CommonCreateLevelInfo.h"

namespace game {

struct CommonLevelUtils {
  /// Gives the game what is asked for of the location's look.
  static void ApplyLocationSettings(const CommonLocationInfo& location, CommonLevelCreateConfig config);
};

}  // namespace game
