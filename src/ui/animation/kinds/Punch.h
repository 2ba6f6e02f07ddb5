/*
 * Declares two punch kinds, each as a settings class and the tween it creates. They have the same
 * shape but differ in the number of direction components and in the position they shake. The
 * tweens expose their settings so that other code can change a punch before it is made.
 */
#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

/// A springy jolt of a rectangle that comes back to where it was, the same both ways.
class AnchoredPunchUiTweenSettings : public UiTweenSettings {
  FIELDS(AnchoredPunchUiTweenSettings, UiTweenSettings, PunchDirection, Vibrato, Elasticity)
 public:
  glm::vec2 PunchDirection{0};
  int Vibrato = 10;
  float Elasticity = 1;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

/// The same of any object.
class PositionPunchUiTweenSettings : public UiTweenSettings {
  FIELDS(PositionPunchUiTweenSettings, UiTweenSettings, PunchDirection, Vibrato, Elasticity)
 public:
  glm::vec3 PunchDirection{0};
  int Vibrato = 10;
  float Elasticity = 1;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

class AnchoredPunchUiAnimationTween : public UiAnimationTween<AnchoredPunchUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  // Returns a modifiable reference although the method is const; what is written there is used by
  // the next MakeTween.
  AnchoredPunchUiTweenSettings& PunchSettings() const { return KindSettings(); }
  // A punch has no end value of its own to jump to, so jumps leave the position alone.
  void ForceSetTargetValue(AnimationTargetValueType) override {}

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override;
};

class PositionPunchUiAnimationTween : public UiAnimationTween<PositionPunchUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  PositionPunchUiTweenSettings& PunchSettings() const { return KindSettings(); }
  void ForceSetTargetValue(AnimationTargetValueType) override {}

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override;
};

}  // namespace game
