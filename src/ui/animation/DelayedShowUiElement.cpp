/*
 * Waits, then fades a canvas group in or out. The same tween handle holds first the wait and then
 * the fade, so StopTweeners ends whichever is running.
 */
#include "ui/animation/DelayedShowUiElement.h"

#include "engine/ui/CanvasGroup.h"

namespace game {

REGISTER(DelayedShowUiElement)

void DelayedShowUiElement::Show() {
  if (_isAutomaticControl) ShowElement();
}

void DelayedShowUiElement::ChangeVisibility(bool isVisible, float delay, float duration) {
  StopTweeners();
  BindOwn(_canvasGroup);
  // Starts from the opposite look: an element to be hidden stays opaque and usable until the delay
  // is over.
  _canvasGroup->SetInteractable(!isVisible);
  _canvasGroup->SetAlpha(isVisible ? 0 : 1);
  const auto fade = [this, isVisible, duration] {
    _canvasGroup->SetInteractable(isVisible);
    _showTweener =
        Tween::To(_canvasGroup.Get(), &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, isVisible ? 1 : 0, double(duration))
            .Unscaled();
  };
  _showTweener = Tween::Timer(this, double(delay)).Unscaled().OnComplete({this, fade});
}

}  // namespace game
