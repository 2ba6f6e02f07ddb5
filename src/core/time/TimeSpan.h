/*
 * Holds a duration as one signed count of ticks, from which the parts and totals are worked out on
 * request. Fractional amounts go through Of, and the operators through Sum, so both end at the
 * largest or smallest value when the result does not fit. The type is a plain value without shared
 * state.
 */
#pragma once
#include "core/Engine.h"

namespace game {

/// A length of time, also below 0, in steps of 100 nanoseconds.
class TimeSpan {
 public:
  static constexpr int64_t kSecond = 10'000'000, kMinute = 60 * kSecond, kHour = 60 * kMinute, kDay = 24 * kHour;

  constexpr TimeSpan() = default;
  static constexpr TimeSpan FromTicks(int64_t ticks) {
    TimeSpan span;
    span._ticks = ticks;
    return span;
  }
  // The parts are simply added up, so they may be negative or beyond their usual range: 90 minutes
  // read back as 1 hour and 30 minutes. The sum has to fit into int64_t, as nothing is clamped
  // here.
  constexpr TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0)
      : _ticks(days * kDay + hours * kHour + minutes * kMinute + seconds * kSecond + milliseconds * (kSecond / 1000)) {}
  // What is too large for the type becomes its largest value.
  static TimeSpan FromSeconds(double seconds) { return Of(seconds, kSecond); }
  static TimeSpan FromMinutes(double minutes) { return Of(minutes, kMinute); }
  static TimeSpan FromHours(double hours) { return Of(hours, kHour); }
  static TimeSpan FromDays(double days) { return Of(days, kDay); }
  static constexpr TimeSpan Maximum() { return FromTicks(INT64_MAX); }

  constexpr int64_t Ticks() const { return _ticks; }
  // The whole length in one unit: for 90 seconds TotalMinutes() is 1.5, while Minutes() is 1.
  double TotalSeconds() const { return double(_ticks) / kSecond; }
  double TotalMinutes() const { return double(_ticks) / kMinute; }
  double TotalHours() const { return double(_ticks) / kHour; }
  double TotalDays() const { return double(_ticks) / kDay; }
  // The parts of the whole; all below 0 for a negative one.
  int Days() const { return int(_ticks / kDay); }
  // Division cuts toward 0 and the remainder keeps the sign: -90 seconds are -1 minute and -30
  // seconds.
  int Hours() const { return int(_ticks / kHour % 24); }
  int Minutes() const { return int(_ticks / kMinute % 60); }
  int Seconds() const { return int(_ticks / kSecond % 60); }
  int Milliseconds() const { return int(_ticks / (kSecond / 1000) % 1000); }

  TimeSpan operator+(TimeSpan other) const { return Sum(_ticks, other._ticks); }
  TimeSpan operator-(TimeSpan other) const {
    // The smallest value has no positive counterpart and negating it would overflow, so the
    // largest one takes its place.
    return Sum(_ticks, other._ticks == INT64_MIN ? INT64_MAX : -other._ticks);
  }
  TimeSpan operator-() const { return TimeSpan() - *this; }
  TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  // Also provides ==, and both compare the ticks.
  auto operator<=>(const TimeSpan&) const = default;

  /// "-1.02:03:04.5000000": days and the fraction only when there are any.
  std::string ToText() const;
  // Leaves the span as it was when it returns false.
  static bool Parse(std::string_view text, TimeSpan& span);

 private:
  static TimeSpan Of(double amount, int64_t unit);
  static TimeSpan Sum(int64_t a, int64_t b);

  int64_t _ticks = 0;
};

}  // namespace game
