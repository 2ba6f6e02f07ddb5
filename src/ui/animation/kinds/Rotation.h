#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

/// Turns the target by these angles, on from where it is; jumps go to the angles themselves.
class LocalRotationUiTweenSettings : public UiTweenSettings {
  FIELDS(LocalRotationUiTweenSettings, UiTweenSettings, StartValue, EndValue, RotateMode)
 public:
  glm::vec3 StartValue{0};
  glm::vec3 EndValue{0};
  engine::RotateMode RotateMode = engine::RotateMode::Full;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

class LocalRotationUiAnimationTween : public UiAnimationTween<LocalRotationUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override;

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override;
};

}  // namespace game
