#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

constexpr AxisConstraint kAllAxes = AxisConstraint::X | AxisConstraint::Y | AxisConstraint::Z;

/// `to` on the given axes, `from` on the others.
inline glm::vec3 OnAxes(AxisConstraint axes, const glm::vec3& from, const glm::vec3& to) {
  glm::vec3 result = from;
  for (int axis = 0; axis < 3; ++axis)
    if (int(axes) & int(AxisConstraint::X) << axis) result[axis] = to[axis];
  return result;
}

}  // namespace game
