/*
 * Builds tweens that read and write a single key in the lists of a ComplexTransform instead of the
 * transform itself. Reader and Writer turn a list and a key into the functions a tween calls as it
 * runs, so contributions under other keys are left alone. End values are therefore values of the
 * contribution, not of the object as a whole.
 */
#include "core/scene/ComplexTransformUtils.h"

#include "core/utils/TweenUtils.h"

namespace game {
namespace {

template <class T>
auto Reader(const NumbersValuesList<T>& list, const std::string& key) {
  // The key is copied because the caller's string may be gone when the tween runs. The list is
  // held by reference and belongs to the target, which must still exist at each call.
  return [&list, key] { return list.GetValue(key); };
}
template <class T>
auto Writer(NumbersValuesList<T>& list, const std::string& key) {
  return [&list, key](const T& value) { list.SetValue(key, value); };
}

}  // namespace

Tween ComplexTransformUtils::TweenPath(ComplexTransform& target, const std::string& key, std::vector<glm::vec3> points,
                                       float duration, Path::Kind kind, int resolution) {
  return TweenUtils::TweenPath(&target, {&target, Reader(target.Positions, key)},
                               {&target, Writer(target.Positions, key)}, std::move(points), duration, kind, resolution);
}

Tween ComplexTransformUtils::TweenPath(ComplexTransform& target, const std::string& key, const Path& path,
                                       float duration) {
  // Takes no Reader: the path alone supplies the values, whatever the contribution was before.
  return Tween::Along(&target, path, double(duration), Writer(target.Positions, key));
}

Tween ComplexTransformUtils::TweenMove(ComplexTransform& target, const std::string& key, const glm::vec3& endValue,
                                       float duration, bool snapping) {
  // With an own position of (2, 0, 0) and an end value of (3, 0, 0) under another key, the object
  // ends at (5, 0, 0).
  const Tween tween =
      Tween::To(&target, Reader(target.Positions, key), Writer(target.Positions, key), endValue, double(duration));
  return snapping ? tween.Snap() : tween;
}

Tween ComplexTransformUtils::TweenRotate(ComplexTransform& target, const std::string& key, const glm::vec3& degrees,
                                         float duration, RotateMode mode) {
  return Tween::Rotate(&target, Reader(target.Rotations, key), Writer(target.Rotations, key), degrees, double(duration),
                       mode);
}

Tween ComplexTransformUtils::TweenRotateQuaternion(ComplexTransform& target, const std::string& key,
                                                   const glm::quat& endValue, float duration) {
  return Tween::To(&target, Reader(target.Rotations, key), Writer(target.Rotations, key), endValue, double(duration));
}

Tween ComplexTransformUtils::TweenScale(ComplexTransform& target, const std::string& key, const glm::vec3& endValue,
                                        float duration) {
  // Scales are added, not multiplied: an own scale of 1 and an end value of 0.5 under another key
  // make 1.5, and an end value of 0 removes the effect.
  return Tween::To(&target, Reader(target.Scales, key), Writer(target.Scales, key), endValue, double(duration));
}

}  // namespace game
