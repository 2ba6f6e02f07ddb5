/*
 * Animates or jumps the fill amount of the target's Image to the value for the requested
 * direction. Without an Image, jumps do nothing and plays return an empty tween.
 */
#include "ui/animation/kinds/FillAmount.h"

#include "engine/ui/graphics/Image.h"

namespace game {

REGISTER(FillAmountUiTweenSettings)

void FillAmountUiAnimationTween::SetTargetImpl(SceneObject& target) { _image = target.Get<Image>(); }

void FillAmountUiAnimationTween::ForceSetTargetValue(AnimationTargetValueType direction) {
  if (_image) _image->SetFillAmount(ValueOf(direction));
}

Tween FillAmountUiAnimationTween::MakeTween(AnimationTargetValueType direction, float seconds) {
  if (!_image) return {};
  // The tween works on the image directly, through its getter and setter, not through this object.
  return Tween::To(_image.Get(), &Image::FillAmount, &Image::SetFillAmount, ValueOf(direction), seconds);
}

std::unique_ptr<UiAnimationTweenBase> FillAmountUiTweenSettings::TweenImplementation() {
  return std::make_unique<FillAmountUiAnimationTween>(*this);
}

}  // namespace game
