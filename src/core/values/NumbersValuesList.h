#pragma once
#include "core/values/ValuesList.h"
#include "engine/maths/Color.h"

namespace game {

/// A list with the sum and the product of its values; both are 0 while it is empty.
template <class T>
class NumbersValuesList : public ValuesList<T> {
 public:
  /// Worked out once after every change.
  T Sum() const { return _lastSum; }
  T Multiplication() const { return _lastMult; }

 protected:
  virtual T DefaultMult() const = 0;
  // Whole numbers wrap around.
  virtual T SumValues(const T& oldValue, const T& newValue) const {
    if constexpr (std::is_integral_v<T>)
      return T(std::make_unsigned_t<T>(oldValue) + std::make_unsigned_t<T>(newValue));
    else
      return oldValue + newValue;
  }
  virtual T MultValues(const T& oldValue, const T& newValue) const {
    if constexpr (std::is_integral_v<T>)
      return T(std::make_unsigned_t<T>(oldValue) * std::make_unsigned_t<T>(newValue));
    else
      return oldValue * newValue;
  }
  T MergeValues(const T& value1, const T& value2) const override { return SumValues(value1, value2); }
  void ApplyChanged() override {
    _lastSum = this->Default();
    _lastMult = this->Values().empty() ? this->Default() : DefaultMult();
    for (const T& value : this->Values()) {
      _lastSum = SumValues(_lastSum, value);
      _lastMult = MultValues(_lastMult, value);
    }
  }

 private:
  T _lastSum{};
  T _lastMult{};
};

template <class T>
class PlainValuesList : public NumbersValuesList<T> {
 public:
  PlainValuesList() = default;
  explicit PlainValuesList(const std::vector<std::pair<std::string, T>>& values) {
    for (const auto& [key, value] : values) this->SetValue(key, value);
  }

 protected:
  T Default() const override { return T(0); }
  T DefaultMult() const override { return T(1); }
};

using FloatValuesList = PlainValuesList<float>;
using IntValuesList = PlainValuesList<int32_t>;
using DoubleValuesList = PlainValuesList<double>;
using Vector2ValuesList = PlainValuesList<glm::vec2>;
using Vector3ValuesList = PlainValuesList<glm::vec3>;

/// Turns, the first one outermost. Before its first value it reads all zeros; once emptied again, no turn.
class QuaternionValuesList : public NumbersValuesList<glm::quat> {
 protected:
  glm::quat Default() const override { return {1, 0, 0, 0}; }
  glm::quat DefaultMult() const override { return Default(); }
  glm::quat SumValues(const glm::quat& oldValue, const glm::quat& newValue) const override {
    return oldValue * newValue;
  }
};

/// Mixes the colours that are added under one key.
class ColorsValueList : public ValuesList<Color> {
 protected:
  Color Default() const override { return {0, 0, 0, 0}; }
  Color MergeValues(const Color& value1, const Color& value2) const override { return Mix(value1, value2, 0.5f); }
};

}  // namespace game
