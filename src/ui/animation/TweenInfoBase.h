#pragma once
#include "core/Engine.h"
#include "engine/maths/Curve.h"

namespace game {

/// A change that code plays itself: to this value, this long, by this curve.
template <class T>
struct TweenInfoBase {
  VALUE(TweenInfoBase, Duration, Value, Curve)
  float Duration = 0;
  T Value{};
  engine::Curve Curve;
};

using TweenInfo = TweenInfoBase<float>;
using TweenInfoVector = TweenInfoBase<glm::vec3>;

}  // namespace game
