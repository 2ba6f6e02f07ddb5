/*
 * Turns colours into hex text and back, one byte a channel.
 */
#include "engine/maths/Color.h"

#include <charconv>

namespace engine {

bool Color::Parse(std::string_view text, Color& color) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
  std::array<float, 4> channels{1, 1, 1, 1};
  for (size_t i = 0; i < text.size() / 2; ++i) {
    const char* digits = text.data() + 1 + 2 * i;
    uint8_t value = 0;
    // Reading stops at a character that is no hex digit, so "#12g456" fails here and leaves the
    // caller's colour as it was.
    if (std::from_chars(digits, digits + 2, value, 16).ptr != digits + 2) return false;
    channels[i] = float(value) / 255;
  }
  color = {channels[0], channels[1], channels[2], channels[3]};
  return true;
}

std::string Color::ToText() const {
  const auto byte = [](float channel) { return int(std::lround(std::clamp(channel, 0.f, 1.f) * 255)); };
  std::string text = fmt::format("#{:02x}{:02x}{:02x}", byte(r), byte(g), byte(b));
  // Compared after rounding: an opacity of 0.999 becomes 255 and is left out.
  if (byte(a) != 255) text += fmt::format("{:02x}", byte(a));
  return text;
}

}  // namespace engine
