/*
 * Binds a tween to its target and starts it: the kind's MakeTween supplies the change, then the
 * settings add delay, clock and ease.
 */
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

void UiAnimationTweenBase::Create(SceneObject& target, int index) {
  TweenIndex = index;
  // Before CreateImpl, which can then rely on what SetTargetImpl found.
  SetTarget(&target);
  CreateImpl();
}

void UiAnimationTweenBase::SetTarget(SceneObject* target) {
  Target = target;
  if (target) SetTargetImpl(*target);
}

Tween UiAnimationTweenBase::Animate(AnimationTargetValueType direction, const Callback<>& callback) {
  const Tween tween = MakeTween(direction, Settings->GetDuration(direction));
  if (callback) tween.AlsoOnComplete(callback);
  Settings->SetTweenParams(tween, direction);
  return tween;
}

}  // namespace game
