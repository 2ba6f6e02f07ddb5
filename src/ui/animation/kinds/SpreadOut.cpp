#include "core/utils/MinMax.h"
#include "engine/ui/RectTransform.h"
#include "ui/animation/kinds/Axes.h"

namespace game {
namespace {

/// Scatters rectangles: each goes to another chance place nearby at every play, both ways.
class AnchoredSpreadOutUiTweenSettings : public UiTweenSettings {
  FIELDS(AnchoredSpreadOutUiTweenSettings, UiTweenSettings, Radius, AxisConstraint)
 public:
  MinMaxFloat Radius;
  engine::AxisConstraint AxisConstraint = kAllAxes;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(AnchoredSpreadOutUiTweenSettings)

class AnchoredSpreadOutUiAnimationTween : public UiAnimationTween<AnchoredSpreadOutUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType) override {}

 protected:
  Tween MakeTween(AnimationTargetValueType, float seconds) override {
    RectTransform* rect = Target ? RectOf(*Target) : nullptr;
    if (!rect) return {};
    const glm::vec2 direction = Random::InDisc();
    const glm::vec2 place = rect->AnchoredPosition() + direction * KindSettings().Radius.RandomValue();
    return Tween::To(rect, &RectTransform::AnchoredPosition3D, &RectTransform::SetAnchoredPosition3D,
                     glm::vec3(place, 0), seconds)
        .Only(KindSettings().AxisConstraint);
  }
};

std::unique_ptr<UiAnimationTweenBase> AnchoredSpreadOutUiTweenSettings::TweenImplementation() {
  return std::make_unique<AnchoredSpreadOutUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
