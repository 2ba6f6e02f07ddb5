#include "core/utils/TextFormat.h"

#include <charconv>

namespace game {
namespace {

/// The shortest digits that read back as the same value; an exponent only where they would drown in zeros.
template <class T>
std::string General(T value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  if (value == 0) return "0";
  char buffer[40];
  const auto end = std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::scientific).ptr;
  const std::string_view text(buffer, size_t(end - buffer));
  const size_t mark = text.find('e');
  const int exponent = std::atoi(buffer + mark + 1);
  std::string digits(1, text[0]);
  if (mark > 2) digits += text.substr(2, mark - 2);

  const std::string sign = value < 0 ? "-" : "";
  const int count = int(digits.size());
  constexpr int longest = std::is_same_v<T, float> ? 7 : 15;
  if (exponent < -4 || exponent >= std::max(count, longest)) {
    if (count > 1) digits.insert(1, ".");
    return fmt::format("{}{}E{}{:02}", sign, digits, exponent < 0 ? '-' : '+', std::abs(exponent));
  }
  if (exponent < 0) return sign + "0." + std::string(size_t(-exponent - 1), '0') + digits;
  if (exponent + 1 >= count) return sign + digits + std::string(size_t(exponent + 1 - count), '0');
  return sign + digits.insert(size_t(exponent + 1), ".");
}

}  // namespace

std::string ToText(bool value) { return value ? "True" : "False"; }
std::string ToText(float value) { return General(value); }
std::string ToText(double value) { return General(value); }

}  // namespace game
