/*
 * Plays, jumps and stops lists of elements for their groups. For a play, each element jumps to the
 * opposite values and starts its own sequence, which then gets its delay and time scale and goes
 * to one common sequence that reports the end. Every entry must have its element, as the loops use
 * it unasked.
 */
#include "ui/animation/DynamicUiUtils.h"

#include "core/utils/MathUtils.h"
#include "ui/animation/DynamicUiElement.h"

namespace game {

float DynamicUiUtils::TimeScale(float scale) {
  return MathUtils::IsEquals(scale, 0, MathUtils::kTolerance) ? 1 : scale;
}

void DynamicUiUtils::Setup(const std::vector<DynamicUiElementInfo>& elements) {
  for (const DynamicUiElementInfo& info : elements) info.AnimationTween->Setup();
}

void DynamicUiUtils::ForceSetTargetValue(const DynamicUiSequenceInfo& info, AnimationTargetValueType direction) {
  for (const DynamicUiElementInfo& element : info.ElementInfos) element.AnimationTween->ForceSetTargetValue(direction);
}

void DynamicUiUtils::Hide(const std::vector<DynamicUiElementInfo>& elements) {
  for (const DynamicUiElementInfo& info : elements) info.AnimationTween->StopAnimating(true);
}

Sequence DynamicUiUtils::Animate(Object& owner, const DynamicUiSequenceInfo& info, AnimationTargetValueType direction,
                                 bool isUnscaled, const Callback<>& callback) {
  const bool isShow = direction == AnimationTargetValueType::Target;
  return Animate(owner, info.ElementInfos, direction, isUnscaled, isShow ? info.CommonDelay : info.CommonHideDelay,
                 callback);
}

Sequence DynamicUiUtils::Animate(Object& owner, const std::vector<DynamicUiElementInfo>& elements,
                                 AnimationTargetValueType direction, bool isUnscaled, float commonDelay,
                                 const Callback<>& callback) {
  const auto opposite = direction == AnimationTargetValueType::Target ? AnimationTargetValueType::Start
                                                                      : AnimationTargetValueType::Target;
  const Sequence sequence(&owner);
  sequence.Unscaled(isUnscaled);
  for (const DynamicUiElementInfo& info : elements) {
    // The jump happens at once, not when the delay is over, so a waiting element already has its
    // opposite look: before a show it stays hidden.
    const Sequence element = info.AnimationTween->StartAnimation(opposite, direction);
    // Delays add up: an element's 0.1 and a common 0.2 make 0.3 seconds.
    element.Delay(info.Delay + commonDelay).TimeScale(TimeScale(info.TimeScale));
    TweenUtils::AddTween(sequence, element, info.SequenceType);
  }
  sequence.OnComplete(callback);
  return sequence;
}

}  // namespace game
