#pragma once
#include "core/Engine.h"

namespace engine {
struct Bounds;
}

namespace game {

enum class VectorAxis : int32_t;

enum class ValueRoundType : int32_t {
  Round = 0,  // halves go to the even neighbour
  RoundUp = 1,
  RoundDown = 2,
  None = 3,
};
ENUM(ValueRoundType, Round, RoundUp, RoundDown, None)

enum class AnalyticsNumberParseType : int32_t { None = 0, ToInt = 1, ToBigString = 2 };
ENUM(AnalyticsNumberParseType, None, ToInt, ToBigString)

/// How a setting turns a number into text.
struct InStringRoundInfo {
  VALUE(InStringRoundInfo, RoundType, WithFormat, RoundFormat)
  ValueRoundType RoundType = ValueRoundType::Round;
  bool WithFormat = false;
  std::string RoundFormat;

  static InStringRoundInfo Down() { return {ValueRoundType::RoundDown, false, "F1"}; }
  std::string Round(double value) const;
};

struct MathUtils {
  static constexpr float kTolerance = 0.001f;

  static double Round(double value, ValueRoundType roundType);
  /// A float is rounded in every mode; `None` means the nearest number.
  static int RoundToInt(float value, ValueRoundType roundType);
  /// What does not fit becomes the largest or least int; `None` drops the fraction.
  static int RoundToInt(double value, ValueRoundType roundType);

  // To so many decimals. Fewer than 0 leave the double form of `Floor` as it is and mean tens, hundreds, ... elsewhere.
  static double Floor(double value, int digits);
  static double Ceil(double value, int digits);
  static double Round(double value, int digits);
  static float Floor(float value, int digits);
  static float Ceil(float value, int digits);
  static float Round(float value, int digits);

  /// The multiple of `roundTo` next to the value on the way to 0; for floats the one at or above it.
  static int RoundToNearestDigit(int value, int roundTo);
  static int RoundToNearestDigit(float value, int roundTo);

  static bool IsEquals(float value, float equalValue, float accuracy) {
    return std::abs(value - equalValue) <= accuracy;
  }
  static bool IsEquals(double value, double equalValue, double accuracy) {
    return std::abs(value - equalValue) <= accuracy;
  }
  /// -1, 0 or 1; next to 0 counts as 0.
  static float Sing(float value) { return float(CompareFloat(value, 0)); }
  static int CompareFloat(float a, float b) { return IsEquals(a, b, kTolerance) ? 0 : a > b ? 1 : -1; }

  static std::string ParseForAnalytics(double value, AnalyticsNumberParseType parseType);

  // Boxes along the axes.
  static bool IsEquals(const Bounds& b1, const Bounds& b2);
  static Bounds LocalToWorldBounds(const Bounds& localBounds, const Transform& transform);
  static Bounds WorldToLocalBounds(const Bounds& worldBounds, const Transform& transform);
  /// No side sticks out; equal boxes are not inside each other.
  static bool IsInsideArea(const Bounds& b, const Bounds& area);
  /// 0 on the axes that are left out.
  static glm::vec3 GetRandomPoint(const Bounds& b, VectorAxis axis);
  /// Outside the second box as far as there is room; false when it covers the first one.
  static bool GetRandomPoint(const Bounds& b, const Bounds& exclude, glm::vec3& result, VectorAxis axis);
  /// In the one range or the other.
  static float RandomPointRange(float range1A, float range1B, float range2A, float range2B);
};

}  // namespace game
