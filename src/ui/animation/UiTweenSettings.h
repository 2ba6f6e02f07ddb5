#pragma once
#include "core/utils/TweenUtils.h"

namespace game {

class UiAnimationTweenBase;

/// Which values an animation runs or jumps to.
enum class AnimationTargetValueType : int32_t {
  None,
  Target,  // how things look when shown
  Start,   // how they look when hidden
};
ENUM(AnimationTargetValueType, None, Target, Start)

/// One entry of a `DynamicUiElement`: what moves, how long and by which ease, there and back. Each kind of change is a
/// class of its own. In assets its name stands without the end that all share:
///
///   { "class": "Scale", "startValue": 0.7, "duration": 0.3, "ease": "OutBack" }
///
/// Extensions and some kinds write into it, and what they write stays for later plays.
class UiTweenSettings : public Object {
  FIELDS(UiTweenSettings, Object, Duration, Delay, Ease, Curve, HideDuration, HideDelay, HideEase, HideCurve,
         SequenceType, IsUnscaled, IsResetOnStart, Target)
 public:
  float Duration = 0;  // seconds, as all times here
  float Delay = 0;
  engine::Ease Ease = engine::Ease::Custom;  // `Custom` runs by the curve; `Unset` leaves this direction out
  engine::Curve Curve;
  // Below 0 those of the way there hold for the way back, too.
  float HideDuration = -1;
  float HideDelay = -1;
  engine::Ease HideEase = engine::Ease::Custom;
  engine::Curve HideCurve;
  TweenSequenceType SequenceType = TweenSequenceType::Parallel;
  bool IsUnscaled = true;  // in real time; the first entry decides for the whole element
  bool IsResetOnStart = true;
  Ref<SceneObject> Target;  // none: that of the element

  /// A new tween that shares these settings.
  virtual std::unique_ptr<UiAnimationTweenBase> TweenImplementation() = 0;
  /// Gives a tween the delay, clock and ease of this direction.
  virtual void SetTweenParams(const Tween& tween, AnimationTargetValueType direction) const;
  static void SetEase(const Tween& tween, engine::Ease ease, const engine::Curve& curve);

  bool CanPlay(AnimationTargetValueType direction) const;
  float GetDuration(AnimationTargetValueType direction) const;
  float GetDelay(AnimationTargetValueType direction) const;
  std::unique_ptr<UiTweenSettings> DeepCopy() const;
};

}  // namespace game
