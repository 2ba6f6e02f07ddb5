/*
 * Answers what holds for a direction and writes it into a tween: showing reads the plain values,
 * hiding the Hide ones, where a negative duration or delay falls back to the plain one.
 */
#include "ui/animation/UiTweenSettings.h"

namespace game {

REGISTER(UiTweenSettings)

void UiTweenSettings::SetTweenParams(const Tween& tween, AnimationTargetValueType direction) const {
  tween.Delay(GetDelay(direction)).Unscaled(IsUnscaled);
  if (direction == AnimationTargetValueType::Target) SetEase(tween, Ease, Curve);
  if (direction == AnimationTargetValueType::Start) SetEase(tween, HideEase, HideCurve);
}

void UiTweenSettings::SetEase(const Tween& tween, engine::Ease ease, const engine::Curve& curve) {
  if (ease == engine::Ease::Unset || ease == engine::Ease::Custom)
    tween.Ease(curve);
  else
    tween.Ease(ease);
}

bool UiTweenSettings::CanPlay(AnimationTargetValueType direction) const {
  if (direction == AnimationTargetValueType::None) return false;
  return (direction == AnimationTargetValueType::Target ? Ease : HideEase) != engine::Ease::Unset;
}

float UiTweenSettings::GetDuration(AnimationTargetValueType direction) const {
  // 0 is a value of its own: with a Duration of 0.3, a HideDuration of -1 gives 0.3, but 0 gives
  // 0.
  return direction == AnimationTargetValueType::Target || HideDuration < 0 ? Duration : HideDuration;
}

float UiTweenSettings::GetDelay(AnimationTargetValueType direction) const {
  return direction == AnimationTargetValueType::Target || HideDelay < 0 ? Delay : HideDelay;
}

std::unique_ptr<UiTweenSettings> UiTweenSettings::DeepCopy() const {
  // The copy comes back under a base type, so it is released and cast before the new owner takes
  // it.
  return std::unique_ptr<UiTweenSettings>(static_cast<UiTweenSettings*>(CopyObject(*this).release()));
}

}  // namespace game
