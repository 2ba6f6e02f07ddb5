#pragma once
#include "core/Engine.h"

namespace game {

/// Units of a duration, alone or together.
enum class TimeSpanType : int32_t { None = 0, Seconds = 1, Minutes = 2, Hours = 4, Days = 8 };
ENUM(TimeSpanType, None, Seconds, Minutes, Hours, Days)
constexpr TimeSpanType operator|(TimeSpanType a, TimeSpanType b) { return TimeSpanType(int32_t(a) | int32_t(b)); }

}  // namespace game
