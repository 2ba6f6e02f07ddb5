/*
 * Holds the arithmetic of TimeSpan that stops at the ends of its range instead of wrapping, and
 * its text form. Parse reads the pattern that ToText writes.
 */
#include "core/time/TimeSpan.h"

#include <charconv>

namespace game {

TimeSpan TimeSpan::Of(double amount, int64_t unit) {
  const double ticks = std::round(amount * double(unit));
  // The negated test also catches NaN, which becomes 0. The bound lies just below the largest
  // int64_t, so the cast stays in range.
  if (!(std::abs(ticks) < 9.2e18)) return FromTicks(ticks > 0 ? INT64_MAX : std::isnan(ticks) ? 0 : INT64_MIN);
  return FromTicks(int64_t(ticks));
}

TimeSpan TimeSpan::Sum(int64_t a, int64_t b) {
  int64_t sum = 0;
  // Only two numbers of the same sign can overflow, so the sign of one tells which end was passed.
  return FromTicks(__builtin_add_overflow(a, b, &sum) ? (a > 0 ? INT64_MAX : INT64_MIN) : sum);
}

std::string TimeSpan::ToText() const {
  std::string text = _ticks < 0 ? "-" : "";
  if (Days() != 0) text += fmt::format("{}.", std::abs(Days()));
  text += fmt::format("{:02}:{:02}:{:02}", std::abs(Hours()), std::abs(Minutes()), std::abs(Seconds()));
  if (const int64_t fraction = std::abs(_ticks % kSecond)) text += fmt::format(".{:07}", fraction);
  return text;
}

bool TimeSpan::Parse(std::string_view text, TimeSpan& span) {
  const char* at = text.data();
  const char* const end = at + text.size();
  const bool isNegative = at < end && *at == '-';
  if (isNegative) ++at;
  const auto number = [&](int64_t maximum, int64_t& value) {
    // from_chars accepts a minus sign, hence the test against 0.
    const auto [next, error] = std::from_chars(at, end, value);
    const bool isGood = error == std::errc() && value >= 0 && value <= maximum;
    at = next;
    return isGood;
  };
  const auto mark = [&](char wanted) { return at < end && *at == wanted && ++at; };

  int64_t days = 0, hours = 0, minutes = 0, seconds = 0, fraction = 0;
  // Days or hours: only the mark after it tells. In "1.02:03:04" the 1 moves to the days. The
  // limit leaves room for a full day more, so the sum below cannot overflow.
  if (!number(INT64_MAX / kDay - 1, hours)) return false;
  if (mark('.')) {
    days = hours;
    if (!number(23, hours)) return false;
  }
  if (hours > 23 || !mark(':') || !number(59, minutes) || !mark(':') || !number(59, seconds)) return false;
  if (mark('.')) {
    const char* const first = at;
    if (!number(9'999'999, fraction) || at - first > 7) return false;
    // Fills up to seven digits: ".5" becomes 5'000'000 ticks, half a second.
    for (auto digits = at - first; digits < 7; ++digits) fraction *= 10;
  }
  if (at != end) return false;
  const int64_t ticks = days * kDay + hours * kHour + minutes * kMinute + seconds * kSecond + fraction;
  span = FromTicks(isNegative ? -ticks : ticks);
  return true;
}

}  // namespace game
