/*
 * Holds pairs of bounds and does the arithmetic on them: random draws, clamping, distances, and
 * the way between a value and its ratio in the range. The vector ranges keep one float range per
 * component; their shared base walks over the axes that the derived type hands it and puts one
 * result into each component. `Float2Float` chains the steps by clamping, taking the ratio in one
 * range and reading the value at that ratio in another. Ratios themselves are not clamped, so
 * callers who need 0 to 1 must clamp first.
 */
#pragma once
#include "core/utils/MathUtils.h"
#include "core/utils/TextFormat.h"
#include "engine/maths/Random.h"

namespace game {

/// A range with both its ends, as configurations hold them: [2, 5]. Nothing keeps `Min` below `Max`.
template <class T>
struct MinMax {
  VALUE(MinMax, Min, Max)
  T Min = 0, Max = 0;

  // `lowest()` and not `min()`, which for floating types is the smallest positive number.
  static constexpr MinMax All() { return {std::numeric_limits<T>::lowest(), std::numeric_limits<T>::max()}; }
  static constexpr MinMax One() { return {1, 1}; }
  static constexpr MinMax Positive() { return {0, std::numeric_limits<T>::max()}; }
  static constexpr MinMax Negative() { return {std::numeric_limits<T>::lowest(), 0}; }
  static constexpr MinMax Progress() { return {0, 1}; }

  /// Both ends may come.
  T RandomValue() const {
    // The integer draw leaves out its upper bound, so [2, 5] asks for 2 to 6 and gets 2, 3, 4 or
    // 5. At the type's greatest value `Max + 1` would overflow, so there the bound is passed
    // unchanged.
    if constexpr (std::is_integral_v<T>)
      return Random::Range(Min, Max < All().Max ? Max + 1 : Max);
    else
      return Random::Range(Min, Max);
  }
  // [2, 5] gives 2, 3 or 4, as wanted for indices with `Max` as the count.
  int RandomValueExcludeLast() const
    requires std::is_integral_v<T>
  {
    return Random::Range(Min, Max);
  }

  T Size() const { return Max - Min; }
  T Clamp(T value) const {
    // Swapped ends throw for doubles only. For other types the comparison with `Min` comes first:
    // [5, 2] turns 3 into 5, and 6 into 2.
    if (std::is_same_v<T, double> && Min > Max) throw std::invalid_argument("the least value is above the greatest");
    return value < Min ? Min : value > Max ? Max : value;
  }
  bool IsInside(T value) const { return Min <= value && value <= Max; }
  // Not quite the reverse of `IsInside`: for NaN both are false.
  bool IsOutside(T value) const { return value < Min || value > Max; }
  /// From the value to the nearest end; 0 inside.
  T Distance(T value) const { return IsInside(value) ? 0 : std::min(std::abs(value - Min), std::abs(value - Max)); }

  /// `Min` at 0 and `Max` at 1; other ratios go beyond.
  T ValueByRatio(T ratio) const
    requires std::is_floating_point_v<T>
  {
    return Min + (Max - Min) * ratio;
  }
  int ValueByRatio(float ratio, ValueRoundType roundType) const
    requires std::is_integral_v<T>
  {
    return MathUtils::RoundToInt(FloatValueByRatio(ratio), roundType);
  }
  // The length is taken in 64 bits, since the full 32-bit range is longer than an `int32_t` can
  // hold. A quarter of [10, 20] is 12.5.
  float FloatValueByRatio(float ratio) const
    requires std::is_integral_v<T>
  {
    return float(int64_t(Max) - Min) * ratio + float(Min);
  }
  /// The way back; `nanRatio` when the range has no length.
  float RatioByValue(std::conditional_t<std::is_integral_v<T>, float, T> value, float nanRatio) const {
    // Whole ends are compared exactly, floating ones within a tolerance, so that a tiny length
    // never becomes the divisor. In [10, 20] the value 15 gives 0.5 and 25 gives 1.5.
    if constexpr (std::is_integral_v<T>)
      return Min == Max ? nanRatio : (value - float(Min)) / float(int64_t(Max) - Min);
    else
      return MathUtils::IsEquals(Min, Max, T(MathUtils::kTolerance)) ? nanRatio : float((value - Min) / (Max - Min));
  }

  std::string ToString() const { return fmt::format("MIN:{}/MAX:{}", ToText(Min), ToText(Max)); }
  // Compares the ends exactly, without the tolerance that `RatioByValue` uses.
  bool operator==(const MinMax&) const = default;
};

using MinMaxInt = MinMax<int32_t>;
using MinMaxFloat = MinMax<float>;
using MinMaxDouble = MinMax<double>;

namespace detail {

/// What the ranges of vectors share; `Axes` are their members.
template <class Vector, class Self>
struct VectorRange {
  // Each axis is drawn on its own, so the result can lie anywhere in the box.
  Vector RandomValue() const {
    return Each([](const MinMaxFloat& axis, int) { return axis.RandomValue(); });
  }
  Vector Clamp(const Vector& vector) const {
    return Each([&](const MinMaxFloat& axis, int i) { return axis.Clamp(vector[i]); });
  }
  // One ratio serves all axes, so the result moves along the diagonal from the least corner to the
  // greatest.
  Vector ValueByRatio(float ratio) const {
    return Each([&](const MinMaxFloat& axis, int) { return axis.ValueByRatio(ratio); });
  }
  /// The mean of the axes; one without length counts as 1.
  float RatioByValue(const Vector& vector) const {
    // The dot product with ones sums the ratios: 0.5 on one axis and a flat second one give (0.5 +
    // 1) / 2 = 0.75.
    const Vector ratios = Each([&](const MinMaxFloat& axis, int i) { return axis.RatioByValue(vector[i], 1); });
    return glm::dot(ratios, Vector(1)) / float(Vector::length());
  }

 private:
  // `Self` must be the type that derives from this base, or the cast is invalid. The index picks
  // both the axis and the component, so `Axes()` must list them in component order, one for each.
  template <class F>
  Vector Each(F&& value) const {
    const auto axes = static_cast<const Self*>(this)->Axes();
    Vector result(0);
    for (int i = 0; i < Vector::length(); ++i) result[i] = value(*axes[size_t(i)], i);
    return result;
  }
};

}  // namespace detail

struct MinMaxVector2 : detail::VectorRange<glm::vec2, MinMaxVector2> {
  VALUE(MinMaxVector2, X, Y)
  MinMaxFloat X, Y;

  MinMaxVector2() = default;
  // Takes two corners and regroups them by axis: (0, 1) and (4, 3) become X [0, 4] and Y [1, 3].
  MinMaxVector2(const glm::vec2& min, const glm::vec2& max) : X{min.x, max.x}, Y{min.y, max.y} {}
  std::array<const MinMaxFloat*, 2> Axes() const { return {&X, &Y}; }
};

struct MinMaxVector3 : detail::VectorRange<glm::vec3, MinMaxVector3> {
  VALUE(MinMaxVector3, X, Y, Z)
  MinMaxFloat X, Y, Z;

  MinMaxVector3() = default;
  MinMaxVector3(const glm::vec3& min, const glm::vec3& max) : X{min.x, max.x}, Y{min.y, max.y}, Z{min.z, max.z} {}
  std::array<const MinMaxFloat*, 3> Axes() const { return {&X, &Y, &Z}; }
};

/// One range mapped onto another; values beyond the first one count as its ends.
struct Float2Float {
  VALUE(Float2Float, _entryClamper, _resultClamper)
  MinMaxFloat _entryClamper, _resultClamper;

  // From [0, 10] to [100, 200], 15 is clamped to 10, has ratio 1 and gives 200. An entry range
  // without length gives the result's `Max`. A result range with swapped ends makes a falling
  // mapping.
  float Value(float entryValue) const {
    return _resultClamper.ValueByRatio(_entryClamper.RatioByValue(_entryClamper.Clamp(entryValue), 1));
  }
};

}  // namespace game
