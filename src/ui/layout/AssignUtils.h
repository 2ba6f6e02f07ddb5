#pragma once
#include "engine/maths/Color.h"

namespace game {

/// Assigns what is different and says whether it was, for setters that have work to do after a change.
struct AssignUtils {
  static bool SetColor(engine::Color& current, const engine::Color& value) {
    if (IsNear(current.r, value.r) && IsNear(current.g, value.g) && IsNear(current.b, value.b) &&
        IsNear(current.a, value.a))
      return false;
    current = value;
    return true;
  }
  template <class T>
  static bool SetStruct(T& current, const T& value) {
    if (current == value) return false;
    current = value;
    return true;
  }
  /// For references: the same object is no change.
  template <class T>
  static bool SetClass(engine::Ref<T>& current, T* value) {
    if (current.Get() == value) return false;
    current = value;
    return true;
  }

 private:
  static bool IsNear(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b)); }
};

}  // namespace game
