/*
 * Turns a colour into a decimal number or a hex text.
 */
#include "core/utils/ColorUtils.h"

#include <charconv>

namespace game {

uint32_t ColorUtils::HashInt(const Color& color) {
  // Opaque red joins to 25500255. Opaque white has twelve digits, too many for 32 bits, and
  // throws.
  const std::string digits = Joined(color, "");
  uint32_t number = 0;
  if (std::from_chars(digits.data(), digits.data() + digits.size(), number).ec != std::errc())
    throw std::out_of_range(fmt::format("{} is too large for the number of a colour", digits));
  return number;
}

std::string ColorUtils::ToHex(const Color& color) {
  // Clamping keeps each channel at two hex digits.
  const auto channel = [](float value) { return int(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
  return fmt::format("{:02X}{:02X}{:02X}{:02X}", channel(color.r), channel(color.g), channel(color.b),
                     channel(color.a));
}

}  // namespace game
