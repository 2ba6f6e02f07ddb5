/*
 * Declares the settings and the tween for filling an Image. The settings create the tween, which
 * reads its start and end values back from them, so the two setters work by changing those
 * settings.
 */
#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace engine {
class Image;
}

namespace game {

/// How much of a picture is filled.
class FillAmountUiTweenSettings : public UiTweenSettings {
  FIELDS(FillAmountUiTweenSettings, UiTweenSettings, StartValue, EndValue)
 public:
  float StartValue = 0;
  float EndValue = 1;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

class FillAmountUiAnimationTween : public UiAnimationTween<FillAmountUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  // For this play and all later ones.
  virtual void SetStartValue(float value) { KindSettings().StartValue = value; }
  virtual void SetEndValue(float value) { KindSettings().EndValue = value; }
  void ForceSetTargetValue(AnimationTargetValueType direction) override;

 protected:
  void SetTargetImpl(SceneObject& target) override;
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override;

 private:
  // Found anew by SetTargetImpl; empty when the target has no Image.
  Ref<Image> _image;
};

}  // namespace game
