#include "ui/animation/kinds/Rotation.h"

namespace game {

REGISTER(LocalRotationUiTweenSettings)

Tween LocalRotationUiAnimationTween::MakeTween(AnimationTargetValueType direction, float seconds) {
  if (!Target) return {};
  return Tween::RotateLocal(Target->GetTransform(), ValueOf(direction), seconds, KindSettings().RotateMode).Relative();
}

void LocalRotationUiAnimationTween::ForceSetTargetValue(AnimationTargetValueType direction) {
  if (Target) Target->GetTransform().SetLocalAngles(ValueOf(direction));
}

std::unique_ptr<UiAnimationTweenBase> LocalRotationUiTweenSettings::TweenImplementation() {
  return std::make_unique<LocalRotationUiAnimationTween>(*this);
}

namespace {

/// Shakes the target, the same both ways.
class ShakeRotationUiTweenSettings : public UiTweenSettings {
  FIELDS(ShakeRotationUiTweenSettings, UiTweenSettings, StartRotation, Strength, Vibrato, Randomness)
 public:
  glm::vec3 StartRotation{0};  // where a jump to the start puts it
  float Strength = 10;         // degrees
  int Vibrato = 2;
  float Randomness = 0;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(ShakeRotationUiTweenSettings)

class ShakeRotationUiAnimationTween : public UiAnimationTween<ShakeRotationUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    if (direction == AnimationTargetValueType::Start && Target)
      Target->GetTransform().SetLocalAngles(KindSettings().StartRotation);
  }

 protected:
  Tween MakeTween(AnimationTargetValueType, float seconds) override {
    if (!Target) return {};
    const ShakeRotationUiTweenSettings& shake = KindSettings();
    return Tween::Shake(&Target->GetTransform(), &Transform::LocalAngles, &Transform::SetLocalAngles,
                        glm::vec3(shake.Strength), seconds, shake.Vibrato, shake.Randomness);
  }
};

std::unique_ptr<UiAnimationTweenBase> ShakeRotationUiTweenSettings::TweenImplementation() {
  return std::make_unique<ShakeRotationUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
