/*
 * Turns a tap into a bubble with the reason why the conditions fail. Click finds the deciding
 * condition, puts its words into the bubble and starts the show animation; ShowFinished then waits
 * and hides it, and HideFinished makes the button ready again. _currentState guards this cycle, so
 * taps during it are ignored.
 */
#include "screens/conditions/ConditionAnimatedUiButton.h"

#include "core/time/DelayManager.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ConditionAnimatedUiButton)

void ConditionAnimatedUiButton::Create() {
  ButtonBase::Create();
  _bubbleAnimation.Create();
}

void ConditionAnimatedUiButton::Show() {
  ButtonBase::Show();
  _bubbleAnimation.ForceHide();
  // Hide does not reset the state, so without this a bubble cut short by it would leave later taps
  // ignored.
  _currentState = State::None;
}

void ConditionAnimatedUiButton::Hide() {
  ButtonBase::Hide();
  DelayManager::StopExecuter(_waiting);
  _bubbleAnimation.Close();
}

void ConditionAnimatedUiButton::Click() {
  if (_currentState != State::None) return;
  const CommonConditionBase* fail = nullptr;
  const ConditionRefs conditions = _conditionComponent->Conditions();
  // An inverted empty group fails without naming a condition, so fail can be null even when the
  // check failed.
  if (CommonConditionsUtils::IsConditionsSuccess(conditions, fail) || !fail) return;
  const auto info = std::find_if(_failInfos.begin(), _failInfos.end(),
                                 [&](const FailInfo& one) { return one.Type.Info() == &fail->Class(); });
  if (info == _failInfos.end()) return;
  CommonConditionsUtils::SetCondition(*_bubbleText, *fail, info->FailTag, false);
  _currentState = State::Showing;
  _bubbleAnimation.Show({this, &ConditionAnimatedUiButton::ShowFinished});
  OnFailShownEvent();
}

void ConditionAnimatedUiButton::ShowFinished() {
  HideBubble(_hideDelay);
  _currentState = State::HideDelay;
}

void ConditionAnimatedUiButton::HideBubble(float delay) {
  const auto hide = [this] { _bubbleAnimation.Hide({this, &ConditionAnimatedUiButton::HideFinished}); };
  if (delay > 0)
    _waiting = DelayManager::Instance().ExecuteInTimeUnscaled(delay, {this, hide});
  else
    hide();
}

void ConditionAnimatedUiButton::StartHide() {
  if (_currentState != State::Showing && _currentState != State::HideDelay) return;
  // The pending delayed hide must go first, or it would start the hide animation a second time.
  DelayManager::StopExecuter(_waiting);
  HideBubble(0);
  _currentState = State::Hiding;
}

}  // namespace game
