/*
 * Holds a moment as a count of 100-nanosecond ticks since the start of year 1, with a mark for UTC
 * or local time. Calendar work goes through std::chrono, zones and patterns through ICU, for which
 * ticks are turned into milliseconds since 1970. Arithmetic ends in FromTicks, which keeps its
 * results within the years 1 to 9999.
 */
#include "core/time/DateTime.h"

#include <unicode/smpdtfmt.h>
#include <unicode/timezone.h>

#include <charconv>
#include <chrono>

namespace game {
namespace {

using namespace std::chrono;

constexpr int64_t kMaximumTicks = 3'652'059 * TimeSpan::kDay - 1;  // the last of year 9999
constexpr sys_days kFirstDay = year(1) / 1 / 1;
constexpr int64_t kTicksTo1970 = (sys_days(year(1970) / 1 / 1) - kFirstDay).count() * TimeSpan::kDay;
constexpr int64_t kTicksInMillisecond = TimeSpan::kSecond / 1000;

std::unique_ptr<icu::TimeZone>& Zone() {
  // Never destroyed, so dates can still be converted while other static objects are torn down.
  static auto& zone = *new std::unique_ptr<icu::TimeZone>(icu::TimeZone::createDefault());
  return zone;
}

/// What the local clock is ahead of UTC, at a moment that is given by the one or the other.
TimeSpan Offset(int64_t ticks, bool isLocal) {
  int32_t raw = 0, summer = 0;
  UErrorCode error = U_ZERO_ERROR;
  // ICU gives the zone's standard offset and the summer addition apart, both in milliseconds:
  // 3'600'000 each make two hours.
  Zone()->getOffset(double((ticks - kTicksTo1970) / kTicksInMillisecond), isLocal, raw, summer, error);
  return TimeSpan::FromTicks((int64_t(raw) + summer) * kTicksInMillisecond);
}

int64_t DaysTo(const year_month_day& date) { return (sys_days(date) - kFirstDay).count(); }
year_month_day DateOf(int64_t ticks) { return kFirstDay + days(ticks / TimeSpan::kDay); }

}  // namespace

DateTime::DateTime(int y, int m, int d, int hour, int minute, int second, Kind kind)
    : DateTime(FromTicks(DaysTo(year(y) / m / d) * TimeSpan::kDay + TimeSpan(0, hour, minute, second).Ticks(), kind)) {}

DateTime DateTime::FromTicks(int64_t ticks, Kind kind) {
  DateTime date;
  date._ticks = std::clamp<int64_t>(ticks, 0, kMaximumTicks);
  date._kind = kind;
  return date;
}

DateTime DateTime::Maximum() { return FromTicks(kMaximumTicks); }
DateTime DateTime::UtcNow() { return FromTicks(kTicksTo1970 + Time::UtcMicroseconds() * 10, Kind::Utc); }

// A date that is not marked local is read as UTC here, while ToUtc reads one that is not marked
// UTC as local.
DateTime DateTime::ToLocal() const {
  if (_kind == Kind::Local) return *this;
  return FromTicks((*this + Offset(_ticks, false))._ticks, Kind::Local);
}
DateTime DateTime::ToUtc() const {
  if (_kind == Kind::Utc) return *this;
  return FromTicks((*this - Offset(_ticks, true))._ticks, Kind::Utc);
}
void DateTime::SetLocalZone(const std::string& name) {
  // ICU answers an unknown name with a zone that behaves as GMT, not with null.
  Zone().reset(name.empty() ? icu::TimeZone::createDefault()
                            : icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(name)));
}

int DateTime::Year() const { return int(DateOf(_ticks).year()); }
int DateTime::Month() const { return int(unsigned(DateOf(_ticks).month())); }
int DateTime::Day() const { return int(unsigned(DateOf(_ticks).day())); }
int DateTime::DaysInMonth(int y, int m) { return int(unsigned((year(y) / m / last).day())); }

DateTime DateTime::operator+(TimeSpan span) const {
  return FromTicks((TimeSpan::FromTicks(_ticks) + span).Ticks(), _kind);
}

DateTime DateTime::AddMonths(int count) const {
  year_month_day date = DateOf(_ticks) + months(count);
  // 31 January plus one month gives 31 February, which becomes the 28th or 29th.
  if (!date.ok()) date = date.year() / date.month() / last;
  return FromTicks(DaysTo(date) * TimeSpan::kDay + TimeOfDay().Ticks(), _kind);
}

std::string DateTime::ToText() const {
  const year_month_day date = DateOf(_ticks);
  std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                                 unsigned(date.day()), Hour(), Minute(), Second());
  if (const int64_t fraction = _ticks % TimeSpan::kSecond) {
    // Seven digits, since a second has ten million ticks; 5'000'000 gives .5000000, which is then
    // cut to .5.
    text += fmt::format(".{:07}", fraction);
    text.erase(text.find_last_not_of('0') + 1);
  }
  if (_kind == Kind::Utc) text += 'Z';
  if (_kind == Kind::Local) {
    const auto minutes = int64_t(Offset(_ticks, true).TotalMinutes());
    // The sign is written apart, as -30 minutes give 0 hours, which would lose it.
    text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
  }
  return text;
}

bool DateTime::Parse(std::string_view text, DateTime& result) {
  const char* at = text.data();
  const char* const end = at + text.size();
  // So many digits, then the mark that ends them.
  const auto number = [&](int digits, char mark, int& value) {
    // from_chars stops at the first character that is no digit, so "7-" fails where two digits are
    // due. It accepts a minus, hence the test for negative values.
    if (end - at < digits || std::from_chars(at, at + digits, value).ptr != at + digits || value < 0) return false;
    at += digits;
    return !mark || (at < end && *at++ == mark);
  };
  int y = 0, m = 0, d = 0, hour = 0, minute = 0, second = 0;
  if (!number(4, '-', y) || !number(2, '-', m) || !number(2, 'T', d) || !number(2, ':', hour) ||
      !number(2, ':', minute) || !number(2, 0, second))
    return false;
  // Checked before the date is built, since the constructor does not check its parts.
  if (y < 1 || !(year(y) / m / d).ok() || hour > 23 || minute > 59 || second > 59) return false;
  DateTime date(y, m, d, hour, minute, second);
  if (at < end && *at == '.') {
    int64_t unit = TimeSpan::kSecond;
    // The unit is divided before use: .25 adds 2 * 1'000'000 and 5 * 100'000 ticks. From the
    // eighth digit on it is 0 and adds nothing.
    for (++at; at < end && *at >= '0' && *at <= '9'; ++at) date._ticks += (*at - '0') * (unit /= 10);
  }
  if (at < end && *at == 'Z') {
    date._kind = Kind::Utc;
    ++at;
  } else if (at < end) {
    // hour and minute are free for reuse, as date is already built. 12:00 with +02:00 becomes
    // 10:00 UTC and then the time of the local zone.
    const int sign = *at == '-' ? -1 : *at == '+' ? 1 : 0;
    ++at;
    if (!sign || !number(2, ':', hour) || !number(2, 0, minute)) return false;
    // Keeps the year-1 date of old saves as it is, whatever the zone.
    date = date == Minimum()
               ? Minimum()
               : FromTicks((date - TimeSpan(0, sign * hour, sign * minute, 0))._ticks, Kind::Utc).ToLocal();
  }
  if (at != end) return false;
  // Written only here, so a failed parse leaves the caller's value as it was.
  result = date;
  return true;
}

std::string DateTime::Format(std::string_view pattern) const {
  UErrorCode error = U_ZERO_ERROR;
  icu::SimpleDateFormat format(icu::UnicodeString::fromUTF8(pattern), icu::Locale::getEnglish(), error);
  // A pattern that ICU refuses yields the ToText form.
  if (U_FAILURE(error)) return ToText();
  format.setTimeZone(*icu::TimeZone::getGMT());  // the date is to be shown as it stands
  icu::UnicodeString text;
  std::string result;
  // ICU counts in milliseconds, so the ticks below one are dropped.
  format.format(double((_ticks - kTicksTo1970) / kTicksInMillisecond), text).toUTF8String(result);
  return result;
}

}  // namespace game
