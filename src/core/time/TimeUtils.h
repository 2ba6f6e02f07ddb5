#pragma once
#include "core/Engine.h"

namespace game {

/// Which clock a delay, timer or level follows.
enum class TimeUpdateType : int32_t {
  None = 0,      // real time
  Default = 1,   // scaled game time
  Fixed = 2,     // the physics step
  Unscaled = 3,  // without the time scale
};
ENUM(TimeUpdateType, None, Default, Fixed, Unscaled)

struct TimeUtils {
  static double CurrentTime(TimeUpdateType type);
  static float DeltaTime(TimeUpdateType type);
};

}  // namespace game
