#pragma once
#include "core/utils/MathUtils.h"
#include "engine/maths/Color.h"

namespace game {

/// Texts and numbers that stand for a colour.
struct ColorUtils {
  /// "255_0_0_255"; shares of a step are rounded up.
  static std::string Hash(const Color& color) { return Joined(color, "_"); }
  /// The same digits as one number. Throws for colours that have more of them than a number of 32 bits.
  static uint32_t HashInt(const Color& color);
  static int ToHashValue(float value) { return MathUtils::RoundToInt(value, ValueRoundType::RoundUp); }
  /// "FF0000FF"
  static std::string ToHex(const Color& color);

 private:
  static std::string Joined(const Color& color, std::string_view between) {
    return fmt::format("{1}{0}{2}{0}{3}{0}{4}", between, ToHashValue(color.r * 255), ToHashValue(color.g * 255),
                       ToHashValue(color.b * 255), ToHashValue(color.a * 255));
  }
};

}  // namespace game
