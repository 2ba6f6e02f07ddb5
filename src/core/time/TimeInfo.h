#pragma once
#include "core/time/TimeSpan.h"

namespace game {

/// A length of time as configurations hold it.
struct TimeInfo {
  VALUE(TimeInfo, Day, Hour, Minute, Second)
  int32_t Day = 0, Hour = 0, Minute = 0, Second = 0;

  static constexpr TimeInfo Zero() { return {}; }
  static constexpr TimeInfo OneS() { return {0, 0, 0, 1}; }

  TimeSpan Time() const { return {Day, Hour, Minute, Second}; }
  bool operator==(const TimeInfo&) const = default;
};

}  // namespace game
