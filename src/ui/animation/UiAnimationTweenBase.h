#pragma once
#include "ui/animation/UiTweenSettings.h"

namespace game {

/// One entry of an element at work on its target. Made once with the element and used for every play.
///
/// A kind finds what it changes in `SetTargetImpl`, jumps in `ForceSetTargetValue` and starts the change in
/// `MakeTween`. What its target lacks it leaves alone.
class UiAnimationTweenBase : public Object {
 public:
  explicit UiAnimationTweenBase(UiTweenSettings& settings) : Settings(&settings) {}

  Ref<SceneObject> Target;
  Ref<UiTweenSettings> Settings;
  int TweenIndex = 0;

  void Create(SceneObject& target, int index);
  void SetTarget(SceneObject* target);
  void Stop() { StopImpl(); }
  TweenSequenceType SequenceType() const { return Settings->SequenceType; }

  /// Starts the way to the values of this direction; none when there is nothing to change.
  virtual Tween Animate(AnimationTargetValueType direction, const Callback<>& callback);
  virtual void ForceSetTargetValue(AnimationTargetValueType direction) = 0;

 protected:
  /// The bare change; `Animate` adds callback, delay, clock and ease.
  virtual Tween MakeTween(AnimationTargetValueType /*direction*/, float /*seconds*/) { return {}; }
  virtual void StopImpl() {}
  virtual void SetTargetImpl(SceneObject& /*target*/) {}
  virtual void CreateImpl() {}
};

/// The base of most kinds: knows the class of its settings.
template <class TSettings>
class UiAnimationTween : public UiAnimationTweenBase {
 public:
  explicit UiAnimationTween(TSettings& settings) : UiAnimationTweenBase(settings) {}
  TSettings& KindSettings() const { return static_cast<TSettings&>(*Settings); }

 protected:
  /// For kinds that go from a `StartValue` to an `EndValue`: the one that this direction leads to.
  const auto& ValueOf(AnimationTargetValueType direction) const {
    return direction == AnimationTargetValueType::Start ? KindSettings().StartValue : KindSettings().EndValue;
  }
};

}  // namespace game
