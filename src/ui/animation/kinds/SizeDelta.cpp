#include "engine/ui/RectTransform.h"
#include "ui/animation/UiAnimationTweenBase.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {
namespace {

/// The size of a rectangle.
class SizeDeltaUiTweenSettings : public UiTweenSettings {
  FIELDS(SizeDeltaUiTweenSettings, UiTweenSettings, StartValue, IsStartFromRect, EndValue, ContentSizeFitterSizeType)
 public:
  glm::vec2 StartValue{0};
  bool IsStartFromRect = false;  // as it is at first
  glm::vec2 EndValue{0};
  /// Which of the two is the size that the target's content asks for. From then on this kind sizes the target, and no
  /// longer its fitter.
  AnimationTargetValueType ContentSizeFitterSizeType = AnimationTargetValueType::None;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(SizeDeltaUiTweenSettings)

class SizeDeltaUiAnimationTween : public UiAnimationTween<SizeDeltaUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    if (_rect) _rect->SetSizeDelta(ValueOf(direction));
  }

 protected:
  void SetTargetImpl(SceneObject& target) override {
    _rect = RectOf(target);
    if (!_rect) return;
    SizeDeltaUiTweenSettings& settings = KindSettings();
    if (!std::exchange(_wasBound, true) && settings.IsStartFromRect) settings.StartValue = _rect->SizeDelta();
    auto* fitter = target.Get<CustomContentSizeFitter>();
    if (!fitter || settings.ContentSizeFitterSizeType == AnimationTargetValueType::None) return;
    fitter->ForceRefresh();
    fitter->SetEnabled(false);
    const bool isTarget = settings.ContentSizeFitterSizeType == AnimationTargetValueType::Target;
    (isTarget ? settings.EndValue : settings.StartValue) = _rect->SizeDelta();
  }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_rect) return {};
    return Tween::To(_rect.Get(), &RectTransform::SizeDelta, &RectTransform::SetSizeDelta, ValueOf(direction), seconds);
  }

 private:
  Ref<RectTransform> _rect;
  bool _wasBound = false;
};

std::unique_ptr<UiAnimationTweenBase> SizeDeltaUiTweenSettings::TweenImplementation() {
  return std::make_unique<SizeDeltaUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
