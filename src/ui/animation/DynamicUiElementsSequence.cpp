/*
 * Shows and hides a group of elements through two nested sequences: the inner one holds the
 * elements and repeats, the outer one carries the start delay and the time scale. _currentSequence
 * holds the outer one while a play runs, and each new play first stops the last, which drops its
 * callbacks.
 */
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

REGISTER(DynamicUiElementsSequence)

void DynamicUiElementsSequence::Create() {
  if (std::exchange(_isCreated, true)) return;
  auto& elements = _sequenceInfo.ElementInfos;
  // Elements found this way get the defaults of an entry: no delay, side by side, time scale 1.
  if (elements.empty()) Owner().Each<DynamicUiElement>([&](DynamicUiElement& own) { elements.push_back({&own}); });
  DynamicUiUtils::Setup(elements);
}

Sequence DynamicUiElementsSequence::AnimateShow(const Callback<>& callback, bool isForce) {
  return Play(AnimationTargetValueType::Target, callback, isForce);
}

Sequence DynamicUiElementsSequence::AnimateHide(const Callback<>& callback, bool isForce) {
  return Play(AnimationTargetValueType::Start, callback, isForce);
}

Sequence DynamicUiElementsSequence::Animate(AnimationTargetValueType direction, const Callback<>& callback) {
  return direction == AnimationTargetValueType::Start ? AnimateHide(callback) : AnimateShow(callback);
}

Sequence DynamicUiElementsSequence::Play(AnimationTargetValueType direction, const Callback<>& callback, bool isForce) {
  Create();
  if (isForce) {
    ForceSetTargetValue(direction);
    callback();
    return {};
  }
  StopAnimating();
  const bool isShow = direction == AnimationTargetValueType::Target;
  const Sequence outer(this);
  _currentSequence = outer;
  // The delay sits on the outer sequence and so comes once for all loops: 0.5 with 3 loops waits
  // 0.5 once, then plays three times.
  if (isShow && _startShowDelay > 0) outer.Delay(_startShowDelay);
  outer.TimeScale(DynamicUiUtils::TimeScale(_sequenceTimeScale)).Unscaled(_isUnscaled);
  const Sequence inner = DynamicUiUtils::Animate(*this, _sequenceInfo, direction, _isUnscaled,
                                                 {this, [this, callback] { FinishPlay(callback); }});
  inner.Loops(isShow ? _showLoopsCount : 1);
  outer.Append(inner);
  return outer;
}

void DynamicUiElementsSequence::FinishPlay(const Callback<>& callback) {
  // Idle first: the callback may start the next play.
  const Callback<> finished = _onFinished;
  // Clears _onFinished too, hence the copy, which still runs when the callback has started another
  // play.
  StopAnimating();
  callback();
  finished();
}

void DynamicUiElementsSequence::OnFinished(const Callback<>& callback) {
  if (IsAnimating())
    _onFinished = callback;
  else
    callback();
}

void DynamicUiElementsSequence::ForceSetTargetValue(AnimationTargetValueType direction) {
  StopAnimating();
  DynamicUiUtils::ForceSetTargetValue(_sequenceInfo, direction);
}

void DynamicUiElementsSequence::StopAnimating() {
  _onFinished = {};
  // The field is empty before the kill runs, so whatever reacts to it finds the group idle.
  std::exchange(_currentSequence, {}).Kill();
}

void DynamicUiElementsSequence::Close() {
  StopAnimating();
  DynamicUiUtils::Hide(_sequenceInfo.ElementInfos);
}

void DynamicUiElementsSequence::SetTarget(SceneObject* target) {
  // Without a list in the assets this reaches no element until Create has filled it.
  for (const DynamicUiElementInfo& info : _sequenceInfo.ElementInfos) info.AnimationTween->SetTarget(target);
}

}  // namespace game
