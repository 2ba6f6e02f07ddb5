#include "ui/chain/AnimatedScreenControlElement.h"

#include "core/time/DelayManager.h"
#include "engine/animation/Animator.h"

namespace game {

REGISTER(AnimatedScreenControlElement)

void AnimatedScreenControlElement::StopRoutines() {
  DelayManager::StopExecuter(_showRoutine);
  DelayManager::StopExecuter(_hideRoutine);
}

void AnimatedScreenControlElement::TryShow() {
  if (!_hideRoutine.IsDone()) {  // its end would also end the waiting
    DelayManager::StopExecuter(_hideRoutine);
    FinishHide();
  }
  ScreenControlElementBase::TryShow();
}

void AnimatedScreenControlElement::TryFinishStartShow() {
  _isSkipWaitElements = !IsWaiting() && HasWaitElements();
  if (!IsWaiting()) Show();
}

void AnimatedScreenControlElement::Show() {
  StopRoutines();
  _showRoutine =
      DelayManager::Instance().ExecuteInTimeUnscaled(_showDelay + (_isSkipWaitElements ? _additionalShowDelay : 0),
                                                     {this, &AnimatedScreenControlElement::EndShowDelay});
}

void AnimatedScreenControlElement::EndShowDelay() {
  FinishShow();
  ScreenControlElementBase::Show();
}

void AnimatedScreenControlElement::FinishShow() {
  if (_animator) _animator->SetTrigger("Show");
}

void AnimatedScreenControlElement::Hide() {
  StopRoutines();
  _hideRoutine =
      DelayManager::Instance().ExecuteInTimeUnscaled(_hideStartDelay, {this, &AnimatedScreenControlElement::StartHide});
}

void AnimatedScreenControlElement::StartHide() {
  if (_animator) _animator->SetTrigger("Hide");
  _hideRoutine =
      DelayManager::Instance().ExecuteInTimeUnscaled(_hideDuration, {this, &AnimatedScreenControlElement::FinishHide});
}

}  // namespace game
