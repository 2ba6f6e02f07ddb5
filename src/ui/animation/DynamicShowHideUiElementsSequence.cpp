/*
 * Chooses which group of animations plays for showing and hiding, and in which direction. Show and
 * Hide first close both groups, so that a new play doesn't compete with an old one. Create has to
 * run before them, since IsValid depends on it.
 */
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace game {

void DynamicShowHideUiElementsSequence::Create() {
  // Set first, because the check below reads it.
  _isCreated = true;
  if (!IsValid()) return;
  if (HasHideAnimation()) _hideAnimation->Create();
  _showAnimation->Create();
  _showAnimation->ForceSetTargetValue(AnimationTargetValueType::Start);
}

Sequence DynamicShowHideUiElementsSequence::Show(const Callback<>& callback, bool isForce) {
  Close();
  if (!IsValid()) {
    callback();
    return {};
  }
  // Takes back what an earlier hide left behind, before the show begins.
  if (HasHideAnimation()) _hideAnimation->ForceSetTargetValue(AnimationTargetValueType::Start);
  return _showAnimation->AnimateShow(callback, isForce);
}

Sequence DynamicShowHideUiElementsSequence::Hide(const Callback<>& callback, bool isForce) {
  Close();
  // With hiding unanimated the callback still runs, but the look doesn't change.
  if (!_shouldAnimateHide || !IsValid()) {
    callback();
    return {};
  }
  if (!HasHideAnimation()) return _showAnimation->AnimateHide(callback, isForce);
  // A show may have been cut short by Close, so it is put at its end and the leaving starts from
  // the full look.
  _showAnimation->ForceSetTargetValue(AnimationTargetValueType::Target);
  return _hideAnimation->AnimateShow(callback, isForce);  // its shown look is the hidden one of the owner
}

void DynamicShowHideUiElementsSequence::ForceShow() {
  if (IsValid()) _showAnimation->AnimateShow({}, true);
}

void DynamicShowHideUiElementsSequence::ForceHide() {
  // Jumps to the hidden look even when _shouldAnimateHide is off.
  if (HasHideAnimation())
    _hideAnimation->AnimateShow({}, true);
  else if (IsValid())
    _showAnimation->AnimateHide({}, true);
}

void DynamicShowHideUiElementsSequence::Close() {
  if (IsValid()) _showAnimation->Close();
  if (HasHideAnimation()) _hideAnimation->Close();
}

void DynamicShowHideUiElementsSequence::OnShowFinished(const Callback<>& callback) {
  if (IsValid())
    _showAnimation->OnFinished(callback);
  else
    callback();
}

void DynamicShowHideUiElementsSequence::OnHideFinished(const Callback<>& callback) {
  if (IsValid())
    (HasHideAnimation() ? _hideAnimation : _showAnimation)->OnFinished(callback);
  else
    callback();
}

bool DynamicShowHideUiElementsSequence::IsAnimating() const {
  return (IsValid() && _showAnimation->IsAnimating()) || (HasHideAnimation() && _hideAnimation->IsAnimating());
}

}  // namespace game
