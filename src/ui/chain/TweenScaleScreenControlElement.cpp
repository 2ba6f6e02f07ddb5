#include "ui/chain/TweenScaleScreenControlElement.h"

#include "core/time/DelayManager.h"

namespace game {

REGISTER(TweenScaleScreenControlElement)

void TweenScaleScreenControlElement::TryFinishStartShow() {
  _isSkipWaitElements = !IsWaiting() && HasWaitElements();
  if (!IsWaiting()) Show();
}

void TweenScaleScreenControlElement::Show() {
  _isPlaying = true;
  ScreenControlElementBase::Show();
  GetTransform().SetLocalScale(glm::vec3(_startValue));
  DelayManager::Instance().ExecuteInTimeUnscaled(_delay + (_isSkipWaitElements ? _additionalShowDelay : 0),
                                                 {this, &TweenScaleScreenControlElement::StartTween});
}

void TweenScaleScreenControlElement::StartTween() {
  StopTweener();
  _tweener = Tween::Scale(GetTransform(), glm::vec3(_endValue), double(_showDuration))
                 .Ease(_showCurve)
                 .Unscaled(_shouldIgnoreTimeScale)
                 .OnComplete({this, &TweenScaleScreenControlElement::FinishTween});
}

void TweenScaleScreenControlElement::FinishTween() {
  _isPlaying = false;
  TryInvokeShowEvent();
}

void TweenScaleScreenControlElement::Hide() {
  ScreenControlElementBase::Hide();
  StopTweener();
}

}  // namespace game
