/*
 * Turns numbers into text, plainly or by a pattern. A pattern is first read into a `Shape`, then
 * `Write` rounds the number and lays out its decimal digits to fit. Floats and doubles join that
 * path as a `Decimal`, once infinities and NaN, which have no digits, have been answered by name.
 * Apart from this, `FillPlaces` puts ready texts into a format string.
 */
#include "core/utils/TextFormat.h"

namespace game {
namespace {

struct Shape {
  int digits = 1;  // before the point, at least
  // At least `decimals` are written, padded with zeros, and at most `maximumDecimals` are kept by
  // rounding.
  int decimals = 0, maximumDecimals = 0;
  bool isGrouped = false;
};

// The pattern must not be empty, since its first character is read at once; `FormatNumber` handles
// the empty one before.
Shape Read(std::string_view pattern) {
  const char kind = pattern[0];
  if (kind == 'F' || kind == 'N') {
    const int decimals = pattern.size() > 1 ? std::atoi(std::string(pattern.substr(1)).c_str()) : 2;
    return {1, decimals, decimals, kind == 'N'};
  }
  // "#,##0.##" gives one digit at least, no forced decimals, two at most, and grouping. Without a
  // point the whole pattern counts as the part before it.
  const size_t point = std::min(pattern.find('.'), pattern.size());
  const std::string_view whole = pattern.substr(0, point), rest = pattern.substr(point);
  const auto count = [](std::string_view text, char one) { return int(std::count(text.begin(), text.end(), one)); };
  const int decimals = count(rest, '0');
  return {count(whole, '0'), decimals, decimals + count(rest, '#'), whole.find(',') != whole.npos};
}

std::string Write(const Decimal& number, const Shape& shape) {
  // Rounding comes before the places are counted, as it can add one: 9.99 to one decimal is 10.0.
  const Decimal value = number.Rounded(shape.maximumDecimals);
  std::string digits = ToText(value.Digits());
  if (value.IsNegative()) digits.erase(0, 1);
  const int before = value.PlacesBeforePoint();
  std::string whole, decimals;
  if (value.Digits() != 0) {
    // A negative `before` counts the zeros after the point: 0.05 has digits "5" and -1 places,
    // which makes the decimals "05". A number with more places than digits gets zeros appended.
    if (before > int(digits.size())) digits.append(size_t(before) - digits.size(), '0');
    whole = digits.substr(0, size_t(std::max(before, 0)));
    decimals = std::string(size_t(std::max(-before, 0)), '0') + digits.substr(whole.size());
  }
  if (int(whole.size()) < shape.digits) whole.insert(0, size_t(shape.digits) - whole.size(), '0');
  if (int(decimals.size()) < shape.decimals) decimals.resize(size_t(shape.decimals), '0');
  // Works from the right, so an inserted comma does not move the places still to come: "1234567"
  // is split at 4, then at 1.
  if (shape.isGrouped)
    for (int at = int(whole.size()) - 3; at > 0; at -= 3) whole.insert(size_t(at), ",");
  return (value.IsNegative() ? "-" : "") + whole + (decimals.empty() ? "" : "." + decimals);
}

template <class T>
std::string NameOf(T value) {
  // NaN is asked for first; it fails every comparison and would otherwise come out as "-Infinity".
  return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
}

/// Plain, except where the digits would drown in zeros.
template <class T>
std::string General(T value) {
  if (!std::isfinite(value)) return NameOf(value);
  const Decimal decimal = Decimal::Of(value);
  std::string digits = ToText(std::abs(decimal.Digits()));
  const int exponent = decimal.PlacesBeforePoint() - 1;
  constexpr int longest = std::is_same_v<T, float> ? 7 : 15;
  // 1500 has exponent 3 and stays plain; 0.00001 has -5 and becomes "1E-05". Having more digits
  // than `longest` raises the upper limit.
  if (value == 0 || (exponent >= -4 && exponent < std::max(int(digits.size()), longest))) return decimal.ToText();
  if (digits.size() > 1) digits.insert(1, ".");
  return fmt::format("{}{}E{}{:02}", value < 0 ? "-" : "", digits, exponent < 0 ? '-' : '+', std::abs(exponent));
}

template <class T>
std::string Format(T value, std::string_view pattern) {
  if (pattern.empty()) return General(value);
  return std::isfinite(value) ? FormatNumber(Decimal::Of(value), pattern) : NameOf(value);
}

}  // namespace

std::string ToText(float value) { return General(value); }
std::string ToText(double value) { return General(value); }

std::string FormatNumber(const Decimal& value, std::string_view pattern) {
  return pattern.empty() ? value.ToText() : Write(value, Read(pattern));
}
std::string FormatNumber(float value, std::string_view pattern) { return Format(value, pattern); }
std::string FormatNumber(double value, std::string_view pattern) { return Format(value, pattern); }

std::string FillPlaces(std::string_view format, std::span<const std::string> texts) {
  std::string result;
  for (size_t at = 0; at < format.size(); ++at) {
    const char one = format[at];
    // Doubled braces are taken before places, so "{0} of {{1}}" filled with "3" gives "3 of {1}".
    if ((one == '{' || one == '}') && at + 1 < format.size() && format[at + 1] == one) {
      result += one;
      ++at;
      continue;
    }
    const size_t end = one == '{' ? format.find('}', at) : format.npos;
    if (end != format.npos) {
      const std::string_view place = format.substr(at + 1, end - at - 1);
      // Only one digit makes a place, so "{10}" stays as written. `texts.size()` marks what is no
      // place. Inserted texts are not searched for places again.
      const size_t index =
          place.size() == 1 && place[0] >= '0' && place[0] <= '9' ? size_t(place[0] - '0') : texts.size();
      if (index < texts.size()) {
        result += texts[index];
        at = end;
        continue;
      }
    }
    result += one;
  }
  return result;
}

}  // namespace game
