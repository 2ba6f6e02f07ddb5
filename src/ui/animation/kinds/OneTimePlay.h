#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

/// Base of the kinds that do one thing when their time is up, the same both ways. Jumps leave it out.
template <class TSettings>
class OneTimePlayUiAnimationTween : public UiAnimationTween<TSettings> {
 public:
  using UiAnimationTween<TSettings>::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType) override {}

 protected:
  virtual void FinishPlay() = 0;
  Tween MakeTween(AnimationTargetValueType, float seconds) override {
    return Sequence::After(this, seconds, {this, &OneTimePlayUiAnimationTween::FinishPlay});
  }
};

}  // namespace game
