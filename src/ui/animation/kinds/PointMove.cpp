/*
 * Moves the target in world space to the position of one of two referenced transforms. Jumps and
 * plays both pick the point through GetResult and do nothing if that point or the target is
 * absent.
 */
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

/// Moves to where one of two other objects stands.
class PointMoveUiTweenSettings : public UiTweenSettings {
  FIELDS(PointMoveUiTweenSettings, UiTweenSettings, StartPoint, EndPoint)
 public:
  Ref<Transform> StartPoint;
  Ref<Transform> EndPoint;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(PointMoveUiTweenSettings)

class PointMoveUiAnimationTween : public UiAnimationTween<PointMoveUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    const Transform* point = GetResult(direction);
    if (point && Target) Target->GetTransform().SetPosition(point->Position());
  }

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    const Transform* point = GetResult(direction);
    // The point's position is read when the tween is made.
    return point && Target ? Tween::Move(Target->GetTransform(), point->Position(), seconds) : Tween();
  }

 private:
  const Transform* GetResult(AnimationTargetValueType direction) const {
    // Only Start selects StartPoint; the other directions, None included, go to EndPoint.
    return direction == AnimationTargetValueType::Start ? KindSettings().StartPoint : KindSettings().EndPoint;
  }
};

std::unique_ptr<UiAnimationTweenBase> PointMoveUiTweenSettings::TweenImplementation() {
  return std::make_unique<PointMoveUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
