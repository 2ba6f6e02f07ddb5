#pragma once
#include "core/Engine.h"

namespace game {

/// A number as people write it: its digits times a power of ten. For prices, and behind every text of a number.
class Decimal {
 public:
  constexpr Decimal() = default;
  /// `digits` × 10^`exponent`: (499, -2) is 4.99.
  explicit constexpr Decimal(int64_t digits, int exponent = 0) : _digits(digits), _exponent(exponent) {
    while (_digits != 0 && _digits % 10 == 0) {
      _digits /= 10;
      ++_exponent;
    }
    if (_digits == 0) _exponent = 0;
  }
  /// With the fewest digits that read back as the same number. The value must be finite.
  static Decimal Of(double value);
  static Decimal Of(float value);
  /// Rounded to so many digits, wherever the point stands.
  static Decimal Of(double value, int significantDigits);

  int64_t Digits() const { return _digits; }
  int Exponent() const { return _exponent; }
  bool IsNegative() const { return _digits < 0; }
  /// 3 for 123.4, 0 for 0.5, -1 for 0.05.
  int PlacesBeforePoint() const;

  /// Times 10^places.
  Decimal Shifted(int places) const { return Decimal(_digits, _exponent + places); }
  /// To so many decimals; halves go away from 0.
  Decimal Rounded(int decimals) const;
  /// Towards minus infinity.
  Decimal Floored(int decimals) const;
  double ToDouble() const;

  static bool Parse(std::string_view text, Decimal& value);
  /// All digits, never with an exponent.
  std::string ToText() const;

  bool operator==(const Decimal&) const = default;

 private:
  int64_t _digits = 0;  // without zeros at the end
  int _exponent = 0;
};

}  // namespace game
