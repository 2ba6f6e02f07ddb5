#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// Red, green, blue and opacity, 0 to 1 each. In assets "#rrggbb" or "#rrggbbaa".
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr Color() = default;
  constexpr Color(float red, float green, float blue, float alpha = 1) : r(red), g(green), b(blue), a(alpha) {}
  explicit Color(const glm::vec4& rgba) : r(rgba.r), g(rgba.g), b(rgba.b), a(rgba.a) {}
  operator glm::vec4() const { return {r, g, b, a}; }

  static bool Parse(std::string_view text, Color& color);
  /// Rounded to 8 bits a channel; the opacity only when it is not full.
  std::string ToText() const;

  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  bool operator==(const Color&) const = default;
};

inline Color Mix(const Color& from, const Color& to, float ratio) {
  return Color(glm::mix(glm::vec4(from), glm::vec4(to), ratio));
}

}  // namespace engine
