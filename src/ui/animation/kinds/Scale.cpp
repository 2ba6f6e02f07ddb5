#include "ui/animation/kinds/Scale.h"

#include "core/scene/ComplexTransform.h"

namespace game {

REGISTER(ScaleUiTweenSettings)

namespace {

class ScaleUiAnimationTween : public UiAnimationTween<ScaleUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override { SetScale(GetTargetValueByType(direction)); }

 protected:
  void SetTargetImpl(SceneObject& target) override { _complex = target.Get<ComplexTransform>(); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    return Tween::To(this, &ScaleUiAnimationTween::GetScale, &ScaleUiAnimationTween::SetScale,
                     GetTargetValueByType(direction), seconds)
        .Only(KindSettings().AxisConstraint);
  }

 private:
  glm::vec3 GetScale() const {
    if (_complex) return _complex->Scales.GetValue(KindSettings().ComplexKey);
    return Target ? Target->GetTransform().LocalScale() : glm::vec3(1);
  }
  void SetScale(const glm::vec3& scale) {
    if (_complex)
      _complex->Scales.SetValue(KindSettings().ComplexKey, scale);
    else if (Target)
      Target->GetTransform().SetLocalScale(scale);
  }
  glm::vec3 GetTargetValueByType(AnimationTargetValueType direction) const {
    return OnAxes(KindSettings().AxisConstraint, GetScale(), glm::vec3(ValueOf(direction)));
  }

  Ref<ComplexTransform> _complex;
};

}  // namespace

std::unique_ptr<UiAnimationTweenBase> ScaleUiTweenSettings::TweenImplementation() {
  return std::make_unique<ScaleUiAnimationTween>(*this);
}

}  // namespace game
