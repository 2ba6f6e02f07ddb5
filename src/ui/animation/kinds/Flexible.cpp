/*
 * Animates the flexible height or width of a layout element. Both kinds share one settings base
 * with the two values and one tween template, which takes the getter and setter of the animated
 * property as template arguments. The two derived settings differ only in which pair they pass
 * when they create their tween.
 */
#include "engine/ui/layout/LayoutElement.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

/// How much of the free room in its group the target takes.
class LayoutElementUiTweenSettings : public UiTweenSettings {
  FIELDS(LayoutElementUiTweenSettings, UiTweenSettings, StartValue, EndValue)
 public:
  float StartValue = 0;
  float EndValue = 1;
  float Value(AnimationTargetValueType direction) const {
    // Each direction other than Target, None included, yields StartValue.
    return direction == AnimationTargetValueType::Target ? EndValue : StartValue;
  }
};
REGISTER(LayoutElementUiTweenSettings)

class FlexHeightLEUiTweenSettings : public LayoutElementUiTweenSettings {
  FIELDS(FlexHeightLEUiTweenSettings, LayoutElementUiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(FlexHeightLEUiTweenSettings)

class FlexWidthLEUiTweenSettings : public LayoutElementUiTweenSettings {
  FIELDS(FlexWidthLEUiTweenSettings, LayoutElementUiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(FlexWidthLEUiTweenSettings)

template <float (LayoutElement::*Get)() const, void (LayoutElement::*Set)(float)>
class LayoutElementUiAnimationTween : public UiAnimationTween<LayoutElementUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    // Set is a member pointer, so the Ref is dereferenced first and the setter is then called on
    // the element. Without a layout element the jump does nothing.
    if (_layoutElement) (*_layoutElement.*Set)(KindSettings().Value(direction));
  }

 protected:
  void SetTargetImpl(SceneObject& target) override { _layoutElement = target.Get<LayoutElement>(); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_layoutElement) return {};
    // Uses the same Set as the jump, so plays and jumps change the same property.
    return Tween::To(_layoutElement.Get(), Get, Set, KindSettings().Value(direction), seconds);
  }

 private:
  Ref<LayoutElement> _layoutElement;
};

// A further property of LayoutElement needs only another settings class and its getter and setter
// here.
std::unique_ptr<UiAnimationTweenBase> FlexHeightLEUiTweenSettings::TweenImplementation() {
  return std::make_unique<
      LayoutElementUiAnimationTween<&LayoutElement::FlexibleHeight, &LayoutElement::SetFlexibleHeight>>(*this);
}
std::unique_ptr<UiAnimationTweenBase> FlexWidthLEUiTweenSettings::TweenImplementation() {
  return std::make_unique<
      LayoutElementUiAnimationTween<&LayoutElement::FlexibleWidth, &LayoutElement::SetFlexibleWidth>>(*this);
}

}  // namespace
}  // namespace game
