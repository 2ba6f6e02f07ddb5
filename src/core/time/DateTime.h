#pragma once
#include "core/time/TimeSpan.h"

namespace game {

enum class DayOfWeek : int32_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
ENUM(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

/// A date with its time of day, from year 1 to 9999 in steps of 100 nanoseconds. It remembers whether it was read off a
/// local clock or is UTC, but compares and counts by what it shows. Results beyond the years become the nearest date.
class DateTime {
 public:
  enum class Kind : uint8_t { Unspecified, Utc, Local };

  /// The first moment of year 1, which stands for "never" in saved data.
  constexpr DateTime() = default;
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Unspecified);
  static DateTime FromTicks(int64_t ticks, Kind kind = Kind::Unspecified);
  static constexpr DateTime Minimum() { return {}; }
  static DateTime Maximum();

  /// By the game's clock, in the zone of the device.
  static DateTime Now() { return UtcNow().ToLocal(); }
  static DateTime UtcNow();
  DateTime ToLocal() const;
  DateTime ToUtc() const;
  /// "America/Toronto" instead of the device's own zone; an empty name goes back to that.
  static void SetLocalZone(const std::string& name);

  int64_t Ticks() const { return _ticks; }
  Kind GetKind() const { return _kind; }
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  game::DayOfWeek DayOfWeek() const { return game::DayOfWeek((_ticks / TimeSpan::kDay + 1) % 7); }
  TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(_ticks % TimeSpan::kDay); }
  /// The same day at midnight.
  DateTime Date() const { return *this - TimeOfDay(); }
  static int DaysInMonth(int year, int month);
  static bool IsLeapYear(int year) { return DaysInMonth(year, 2) == 29; }

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + -span; }
  TimeSpan operator-(const DateTime& other) const { return TimeSpan::FromTicks(_ticks - other._ticks); }
  /// Where the month is too short for the day, its last one.
  DateTime AddMonths(int months) const;
  bool operator==(const DateTime& other) const { return _ticks == other._ticks; }
  auto operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }

  /// The stored form: "2025-03-01T18:22:05.4169731+01:00", with "Z" for UTC and no zone for an unspecified date. One
  /// with an offset is read as the local time of the same moment.
  std::string ToText() const;
  static bool Parse(std::string_view text, DateTime& date);
  /// "06/15/2026 14:03:27"
  std::string ToString() const { return Format("MM/dd/yyyy HH:mm:ss"); }
  /// By a pattern of letters as in "yyyy-MM-dd" or "MMMM", in English.
  std::string Format(std::string_view pattern) const;

 private:
  int64_t _ticks = 0;
  Kind _kind = Kind::Unspecified;
};

}  // namespace game
