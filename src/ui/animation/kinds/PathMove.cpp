/*
 * Moves the target along a list of points and can turn an object to face the way. A play animates
 * one number, the place, which counts points: its whole part selects a stretch and its fraction
 * the position on it. WalkTo turns each place into a position and, if wanted, a gradual rotation,
 * while jumps set both at once. SetTargetImpl has to run first, since it chooses what is moved and
 * what is turned.
 */
#include "core/utils/VectorUtills.h"
#include "engine/ui/RectTransform.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

/// Moves from point to point, each stretch in the same time, and may face the way.
class AnchoredPathMoveUiTweenSettings : public UiTweenSettings {
  FIELDS(AnchoredPathMoveUiTweenSettings, UiTweenSettings, RotationTarget, Path, IsRotation, RotationAxis, RotationLerp,
         IsWorldTransform)
 public:
  Ref<Transform> RotationTarget;  // what faces the way; none: what moves
  std::vector<glm::vec3> Path;
  bool IsRotation = false;
  VectorAxis RotationAxis = VectorAxis::All;
  float RotationLerp = 0;         // part of the turn that is made in a second
  bool IsWorldTransform = false;  // in the world instead of by the anchored position
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(AnchoredPathMoveUiTweenSettings)

class AnchoredPathMoveUiAnimationTween : public UiAnimationTween<AnchoredPathMoveUiTweenSettings> {
 public:
  explicit AnchoredPathMoveUiAnimationTween(AnchoredPathMoveUiTweenSettings& settings)
      : UiAnimationTween(settings), _rotationRoot(settings.RotationTarget) {}

  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    const auto& path = KindSettings().Path;
    // A path needs two points to have distinct ends, so jumps ignore shorter ones.
    if (path.size() < 2) return;
    const float place = direction == AnimationTargetValueType::Start ? 0 : float(path.size() - 1);
    SetPosition(PointAt(place));
    // A jump takes the full angles at once; RotationLerp applies only during plays.
    if (KindSettings().IsRotation && _rotationRoot) _rotationRoot->SetLocalAngles(AnglesAt(place));
  }

 protected:
  void SetTargetImpl(SceneObject& target) override {
    // One of the two move roots is cleared here and the other looked up, so SetPosition writes to
    // a single one.
    _moveRoot = KindSettings().IsWorldTransform ? &target.GetTransform() : nullptr;
    _moveRootRect = KindSettings().IsWorldTransform ? nullptr : RectOf(target);
    // Has to follow both assignments above, as it falls back to whichever of them is set.
    if (!_rotationRoot) _rotationRoot = _moveRoot ? _moveRoot.Get() : _moveRootRect.Get();
  }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (KindSettings().Path.empty()) return {};
    // Index of the last point; a path with a single point gives 0, and the play then stays on that
    // point.
    const float end = float(KindSettings().Path.size() - 1);
    const bool isShow = direction == AnimationTargetValueType::Target;
    // Four points make the place run from 0 to 3, so at an even pace over 3 seconds each stretch
    // takes one second, whatever its length. Hiding runs the same numbers backwards.
    return Tween::Between(this, isShow ? 0 : end, isShow ? end : 0, seconds, &AnchoredPathMoveUiAnimationTween::WalkTo);
  }

 private:
  /// `place` counts the points; an ease that overshoots stays on the path.
  void WalkTo(float place) {
    const AnchoredPathMoveUiTweenSettings& settings = KindSettings();
    // Keeps the place inside the path: PointAt converts it to an unsigned index, which a negative
    // value would not survive.
    place = std::clamp(place, 0.f, float(settings.Path.size() - 1));
    SetPosition(PointAt(place));
    if (!settings.IsRotation || !_rotationRoot) return;
    // The turn must use the same clock as the tween, or it would stop or run on when game time is
    // scaled.
    const float seconds = settings.IsUnscaled ? Time::UnscaledDelta() : Time::Delta();
    // Covers part of the remaining turn in each step: a RotationLerp of 5 and a step of 0.02 s
    // give 0.1. The clamp stops a long step from turning past the goal, and a RotationLerp of 0
    // leaves the rotation as it is.
    _rotationRoot->SetLocalRotation(glm::slerp(_rotationRoot->LocalRotation(), FromAngles(AnglesAt(place)),
                                               std::clamp(settings.RotationLerp * seconds, 0.f, 1.f)));
  }

  glm::vec3 PointAt(float place) const {
    const auto& path = KindSettings().Path;
    const size_t from = size_t(place);
    // Place 1.25 lies a quarter of the way from point 1 to point 2. At the last index there is no
    // next point, so the last one is returned.
    return from + 1 < path.size() ? glm::mix(path[from], path[from + 1], place - float(from)) : path.back();
  }
  /// Of what faces the way there.
  glm::vec3 AnglesAt(float place) const {
    const auto& path = KindSettings().Path;
    // Callers must make sure that _rotationRoot is set, as it is used here without a check.
    const glm::vec3 angles = _rotationRoot->LocalAngles();
    if (path.size() < 2) return angles;
    // The end of the path has no stretch of its own, so it takes the last one: with four points,
    // place 3 becomes min(3, 2) = 2.
    const size_t from = std::min(size_t(place), path.size() - 2);
    // Points from the lower index to the higher one, also while the path is played backwards.
    const glm::vec3 way = path[from + 1] - path[from];
    const float length = glm::length(way);
    // Two points in the same place give no direction; the current angles are kept and a division
    // by zero is avoided.
    return length > 1e-5f ? GetTargetEulerAngles(way / length, angles) : angles;
  }
  glm::vec3 GetTargetEulerAngles(const glm::vec3& way, const glm::vec3& current) const {
    // With a single axis only that angle is replaced. For Z, a way of (1, 0, 0) gives 0 degrees
    // and (0, 1, 0) gives 90.
    const VectorAxis axis = KindSettings().RotationAxis;
    switch (axis) {
      case VectorAxis::X:
        return VectorUtills::SetX(current, glm::degrees(std::atan2(way.z, way.y)));
      case VectorAxis::Y:
        return VectorUtills::SetY(current, glm::degrees(std::atan2(way.x, way.y)));
      case VectorAxis::Z:
        return VectorUtills::SetZ(current, glm::degrees(std::atan2(way.y, way.x)));
      default:
        return VectorUtills::CorrectAxis(ToAngles(LookRotation(way)), axis, current);
    }
  }
  void SetPosition(const glm::vec3& position) {
    if (_moveRoot) _moveRoot->SetPosition(position);
    if (_moveRootRect) _moveRootRect->SetAnchoredPosition(position);
  }

  Ref<RectTransform> _moveRootRect;
  Ref<Transform> _moveRoot;
  Ref<Transform> _rotationRoot;
};

std::unique_ptr<UiAnimationTweenBase> AnchoredPathMoveUiTweenSettings::TweenImplementation() {
  return std::make_unique<AnchoredPathMoveUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
