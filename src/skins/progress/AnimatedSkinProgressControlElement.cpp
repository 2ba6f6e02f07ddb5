#include "skins/progress/AnimatedSkinProgressControlElement.h"

#include "core/time/DelayManager.h"
#include "skins/progress/OneProgressSkinUiController.h"

namespace game {

REGISTER(AnimatedSkinProgressControlElement)

void AnimatedSkinProgressControlElement::FinishShow() {
  AnimatedScreenControlElement::FinishShow();
  if (!_skinUiController->IsCollected()) _skinUiController->AddProgress();
  if (!_skinUiController->IsTargetCompleted()) return;
  _isWaitSkin = true;
  _heard.Hear(_skinUiController->OnCompleteFilling, this, &AnimatedSkinProgressControlElement::FillingCompleted);
}

void AnimatedSkinProgressControlElement::FillingCompleted() {
  _heard.End();
  _showing = DelayManager::Instance().ExecuteInTimeUnscaled(_delayToShowScreen,
                                                            {this, &AnimatedSkinProgressControlElement::ShowProgress});
}

void AnimatedSkinProgressControlElement::ShowProgress() {
  // A bar that opens a popup tells only when that is over.
  _heard.Hear(_skinUiController->OnProgressScreenCompleted, this, &AnimatedSkinProgressControlElement::GoOn);
  _skinUiController->ShowProgress({this, &AnimatedSkinProgressControlElement::GoOn});
}

void AnimatedSkinProgressControlElement::GoOn() {
  if (std::exchange(_isWaitSkin, false)) TryInvokeShowEvent();
}

void AnimatedSkinProgressControlElement::Hide() {
  AnimatedScreenControlElement::Hide();
  _isWaitSkin = false;
  _showing.Stop();
  _heard.End();
}

}  // namespace game
