/*
 * Converts between floating-point numbers, text and decimals made of integer digits and a power of
 * ten. Numbers come in through the scientific form of std::to_chars, which FromScientific takes
 * apart. Rounding then works on the integer digits alone, and the constructor strips zeros at the
 * end of the results.
 */
#include "core/utils/Decimal.h"

#include <charconv>

#include "core/utils/TextFormat.h"

namespace game {
namespace {

constexpr int kMaximumDigits = 18;  // of any value that fits

// Holds up to 10^18 in 64 bits; Rounded and Floored check against kMaximumDigits before they call
// it.
int64_t PowerOfTen(int exponent) {
  int64_t power = 1;
  while (exponent-- > 0) power *= 10;
  return power;
}

/// From the form "-1.2345e+06".
Decimal FromScientific(const char* begin, const char* end) {
  // For "-1.2345e+06" the digits become 12345 and the exponent -4 for the places after the point,
  // then +6, which makes 2: -12345 × 10^2.
  int64_t digits = 0;
  int exponent = 0;
  bool isFraction = false;
  const bool isNegative = *begin == '-';
  for (const char* at = begin + (isNegative ? 1 : 0); at < end; ++at) {
    if (*at == 'e') {
      exponent += std::atoi(at + 1);
      break;
    }
    if (*at == '.') {
      isFraction = true;
      continue;
    }
    digits = digits * 10 + (*at - '0');
    if (isFraction) --exponent;
  }
  return Decimal(isNegative ? -digits : digits, exponent);
}

template <class... A>
Decimal FromNumber(A... format) {
  char buffer[48] = {};  // ended by a zero, as atoi needs it
  return FromScientific(buffer, std::to_chars(buffer, buffer + sizeof buffer - 1, format...).ptr);
}

}  // namespace

Decimal Decimal::Of(double value) { return FromNumber(value, std::chars_format::scientific); }
Decimal Decimal::Of(float value) { return FromNumber(value, std::chars_format::scientific); }
Decimal Decimal::Of(double value, int significantDigits) {
  // The precision of to_chars counts only digits after the point, and one stands before it, hence
  // the 1 less.
  return FromNumber(value, std::chars_format::scientific, std::clamp(significantDigits, 1, 17) - 1);
}

int Decimal::PlacesBeforePoint() const {
  // 123.4 is 1234 with exponent -1; its four digits bring that to 3.
  int places = _exponent;
  for (int64_t rest = _digits; rest != 0; rest /= 10) ++places;
  return places;
}

Decimal Decimal::Rounded(int decimals) const {
  const int dropped = -_exponent - decimals;
  if (dropped <= 0) return *this;
  if (dropped > kMaximumDigits) return {};
  // 4.995 to two decimals: the unit is 10, the rest 5, so 499 goes up to 500, which is 5.
  const int64_t unit = PowerOfTen(dropped), rest = _digits % unit;
  const int64_t up = std::abs(rest) >= unit / 2 ? (rest < 0 ? -1 : 1) : 0;
  return Decimal(_digits / unit + up, -decimals);
}

Decimal Decimal::Floored(int decimals) const {
  const int dropped = -_exponent - decimals;
  if (dropped <= 0) return *this;
  // So small a negative value still lies below 0, so it goes down to one whole unit, -0.01 for two
  // decimals.
  if (dropped > kMaximumDigits) return Decimal(IsNegative() ? -1 : 0, -decimals);
  const int64_t unit = PowerOfTen(dropped);
  // Integer division cuts towards 0, so a negative rest takes one more off: -1.25 to one decimal
  // gives -12 - 1 = -13, or -1.3.
  return Decimal(_digits / unit - (_digits % unit < 0 ? 1 : 0), -decimals);
}

double Decimal::ToDouble() const {
  const std::string text = fmt::format("{}e{}", _digits, _exponent);
  double value = 0;
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

// Takes an optional minus, digits and one point. A second point stays among the digits and fails
// the check; on failure `value` is left untouched.
bool Decimal::Parse(std::string_view text, Decimal& value) {
  const bool isNegative = text.starts_with('-');
  if (isNegative) text.remove_prefix(1);
  const size_t point = text.find('.');
  std::string digits(text.substr(0, point));
  const size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());  // "0.5" has one digit
  if (point != text.npos) digits += text.substr(point + 1);
  if (digits.empty() || digits.size() - zeros > kMaximumDigits || digits.find_first_not_of("0123456789") != digits.npos)
    return false;
  const int64_t whole = std::strtoll(digits.c_str(), nullptr, 10);
  // "12.50" has the digits 1250 and its point at 2, so the exponent is 2 - 4 = -2.
  value = Decimal(isNegative ? -whole : whole, point == text.npos ? 0 : int(point) - int(digits.size()));
  return true;
}

std::string Decimal::ToText() const { return FormatNumber(*this, "0.############################"); }

}  // namespace game
