/*
 * Offers tweens for the position, rotation and scale of one keyed contribution, as whole values or
 * along a single axis. The axis forms call the matching whole-vector form and then narrow the
 * tween with Only, so a change to TweenMove or TweenScale reaches them too. The returned Tween can
 * be refined further by the caller.
 */
#pragma once
#include "core/scene/ComplexTransform.h"
#include "engine/maths/Path.h"
#include "engine/tween/Tween.h"

namespace game {

/// Tweens that move one contribution to a composite transform; `Tween::KillAll(target)` ends them.
struct ComplexTransformUtils {
  /// From where the contribution is when the tween starts, through the points at an even pace.
  static Tween TweenPath(ComplexTransform& target, const std::string& key, std::vector<glm::vec3> points,
                         float duration, Path::Kind kind = Path::Kind::Linear, int resolution = 10);
  // Follows a path that is already built, without reading where the contribution stands at the
  // start.
  static Tween TweenPath(ComplexTransform& target, const std::string& key, const Path& path, float duration);

  // The end value is what this key contributes; the object's final place also includes the other
  // contributions.
  static Tween TweenMove(ComplexTransform& target, const std::string& key, const glm::vec3& endValue, float duration,
                         bool snapping = false);
  static Tween TweenMoveX(ComplexTransform& target, const std::string& key, float endValue, float duration,
                          bool snapping = false) {
    // The zeros only fill the vector. Only keeps the tween to x, so a contribution of (1, 2, 3)
    // with an end value of 5 ends at (5, 2, 3).
    return TweenMove(target, key, {endValue, 0, 0}, duration, snapping).Only(AxisConstraint::X);
  }
  static Tween TweenMoveY(ComplexTransform& target, const std::string& key, float endValue, float duration,
                          bool snapping = false) {
    return TweenMove(target, key, {0, endValue, 0}, duration, snapping).Only(AxisConstraint::Y);
  }
  static Tween TweenMoveZ(ComplexTransform& target, const std::string& key, float endValue, float duration,
                          bool snapping = false) {
    return TweenMove(target, key, {0, 0, endValue}, duration, snapping).Only(AxisConstraint::Z);
  }

  // Takes the end as angles, with mode choosing how the turn gets there; the quaternion form below
  // takes a finished rotation and has no such choice.
  static Tween TweenRotate(ComplexTransform& target, const std::string& key, const glm::vec3& degrees, float duration,
                           RotateMode mode = RotateMode::Shortest);
  static Tween TweenRotateQuaternion(ComplexTransform& target, const std::string& key, const glm::quat& endValue,
                                     float duration);

  static Tween TweenScale(ComplexTransform& target, const std::string& key, const glm::vec3& endValue, float duration);
  static Tween TweenScale(ComplexTransform& target, const std::string& key, float endValue, float duration) {
    // Gives the three axes the same end value. Contributions are summed, so 0 here means no change
    // to the object's scale rather than a vanished object.
    return TweenScale(target, key, glm::vec3(endValue), duration);
  }
  static Tween TweenScaleX(ComplexTransform& target, const std::string& key, float endValue, float duration) {
    // The float form fills the whole vector with endValue, and Only then leaves y and z of the
    // contribution as they are.
    return TweenScale(target, key, endValue, duration).Only(AxisConstraint::X);
  }
  static Tween TweenScaleY(ComplexTransform& target, const std::string& key, float endValue, float duration) {
    return TweenScale(target, key, endValue, duration).Only(AxisConstraint::Y);
  }
  static Tween TweenScaleZ(ComplexTransform& target, const std::string& key, float endValue, float duration) {
    return TweenScale(target, key, endValue, duration).Only(AxisConstraint::Z);
  }
};

}  // namespace game
