/*
 * Rounds to whole numbers, decimals or multiples, and writes numbers as text for settings and
 * analytics. Round with a mode picks the function, and RoundToInt adds the limits of int to it.
 * The forms with digits share AtDigits.
 */
#include "core/utils/MathUtils.h"

#include "core/utils/StringUtils.h"

namespace game {
namespace {

template <class T>
T AtDigits(T value, int digits, T (*round)(T)) {
  // Scales, rounds and scales back: 1.25 floored to 1 digit goes over 12.5 and 12 to 1.2. With -2
  // digits the power is 0.01, so 1250 becomes 1200.
  const T power = std::pow(T(10), T(digits));
  return round(value * power) / power;
}

}  // namespace

std::string InStringRoundInfo::Round(double value) const {
  return FormatNumber(MathUtils::Round(value, RoundType), WithFormat ? RoundFormat : "");
}

double MathUtils::Round(double value, ValueRoundType roundType) {
  switch (roundType) {
    case ValueRoundType::None:
      return value;
    case ValueRoundType::RoundDown:
      return std::floor(value);
    case ValueRoundType::RoundUp:
      return std::ceil(value);
    default:
      // In the default floating-point mode 2.5 gives 2 and 3.5 gives 4.
      return std::nearbyint(value);
  }
}

int MathUtils::RoundToInt(float value, ValueRoundType roundType) {
  return RoundToInt(double(value), roundType == ValueRoundType::None ? ValueRoundType::Round : roundType);
}
int MathUtils::RoundToInt(double value, ValueRoundType roundType) {
  const double rounded = Round(value, roundType);
  // Converting NaN or a number outside the range of int is undefined, so NaN becomes 0 and the
  // rest is clamped before the cast.
  return std::isnan(rounded) ? 0 : int(std::clamp(rounded, double(INT32_MIN), double(INT32_MAX)));
}

double MathUtils::Floor(double value, int digits) {
  return digits < 0 ? value : AtDigits<double>(value, digits, std::floor);
}
double MathUtils::Ceil(double value, int digits) { return AtDigits<double>(value, digits, std::ceil); }
double MathUtils::Round(double value, int digits) { return AtDigits<double>(value, digits, std::nearbyint); }
float MathUtils::Floor(float value, int digits) { return AtDigits<float>(value, digits, std::floor); }
float MathUtils::Ceil(float value, int digits) { return AtDigits<float>(value, digits, std::ceil); }
float MathUtils::Round(float value, int digits) { return AtDigits<float>(value, digits, std::nearbyint); }

int MathUtils::RoundToNearestDigit(int value, int roundTo) {
  // With 5, 17 gives 15 and -17 gives -15. The 64 bits keep the least int divided by -1 from
  // overflowing.
  return roundTo == 0 ? 0 : int(int64_t(value) / roundTo * roundTo);
}
int MathUtils::RoundToNearestDigit(float value, int roundTo) {
  // 11 by 5 is 2.2, rounded up to 3, which gives 15.
  return roundTo == 0 ? 0 : roundTo * RoundToInt(value / float(roundTo), ValueRoundType::RoundUp);
}

std::string MathUtils::ParseForAnalytics(double value, AnalyticsNumberParseType parseType) {
  switch (parseType) {
    case AnalyticsNumberParseType::ToBigString:
      return StringUtils::BigNumberToString(value, 3, true);
    case AnalyticsNumberParseType::ToInt:
      return FormatNumber(value, "F0");
    default:
      return ToText(value);
  }
}

}  // namespace game
