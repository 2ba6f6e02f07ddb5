/*
 * Fades the target by driving the alpha of a canvas group or, when there is none, of a graphic,
 * and switches pointer raycasts along with it. The settings object creates the tween,
 * SetTargetImpl picks the component, and MakeTween starts the fade. Raycasts are set twice per
 * play, once from AnimatingBlockType when the tween is made and once from FinishBlockType on
 * completion. Both decisions read the direction remembered in _targetValueType.
 */
#include "ui/animation/kinds/Fade.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace game {

REGISTER(FadeUiTweenSettings)

namespace {

class FadeUiAnimationTween : public UiAnimationTween<FadeUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;

  Tween Animate(AnimationTargetValueType direction, const Callback<>& callback) override {
    // The base gets an empty callback so that FinishAnimating can be registered first and the
    // caller's callback added after it.
    const Tween tween = UiAnimationTween::Animate(direction, {});
    return tween.OnComplete({this, &FadeUiAnimationTween::FinishAnimating}).AlsoOnComplete(callback);
  }
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    _targetValueType = direction;
    SetAlpha(ValueOf(direction));
    FinishAnimating();
  }

 protected:
  void SetTargetImpl(SceneObject& target) override {
    _canvasGroup = target.Get<CanvasGroup>();
    // The graphic is looked up only without a canvas group, so the two are not set together and
    // alpha has one owner.
    _graphic = _canvasGroup ? nullptr : target.Get<Graphic>();
  }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_canvasGroup && !_graphic) return {};
    // Must come before CanRaycast, which reads the direction from this field.
    _targetValueType = direction;
    SetRaycasts(CanRaycast(KindSettings().AnimatingBlockType));
    return Tween::To(this, &FadeUiAnimationTween::Alpha, &FadeUiAnimationTween::SetAlpha, ValueOf(direction), seconds);
  }

 private:
  float Alpha() const { return _canvasGroup ? _canvasGroup->Alpha() : _graphic ? _graphic->GetColor().a : 0; }
  void SetAlpha(float alpha) {
    if (_canvasGroup) _canvasGroup->SetAlpha(alpha);
    if (_graphic) _graphic->SetColor(_graphic->GetColor().WithAlpha(alpha));
  }

  void FinishAnimating() { SetRaycasts(CanRaycast(KindSettings().FinishBlockType)); }
  bool CanRaycast(FadeUiTweenRaycastsType block) const {
    const auto side = _targetValueType == AnimationTargetValueType::Target  ? FadeUiTweenRaycastsType::BlockShow
                      : _targetValueType == AnimationTargetValueType::Start ? FadeUiTweenRaycastsType::BlockHide
                                                                            : FadeUiTweenRaycastsType::None;
    // The values are bits. With the default FinishBlockType of BlockHide (2), ending at Start
    // gives 2 & 2, so raycasts go off; ending at Target gives 2 & 1 = 0, so they stay on.
    // Direction None has no bit and thus allows them.
    return !(int(block) & int(side));
  }
  void SetRaycasts(bool allowed) {
    if (_canvasGroup) _canvasGroup->SetBlocksRaycasts(allowed);
    if (_graphic) _graphic->SetRaycastTarget(allowed);
  }

  Ref<CanvasGroup> _canvasGroup;
  Ref<Graphic> _graphic;
  AnimationTargetValueType _targetValueType = AnimationTargetValueType::None;
};

}  // namespace

std::unique_ptr<UiAnimationTweenBase> FadeUiTweenSettings::TweenImplementation() {
  return std::make_unique<FadeUiAnimationTween>(*this);
}

}  // namespace game
