#pragma once
#include "ui/animation/DynamicUiElement.h"
#include "ui/animation/DynamicUiUtils.h"

namespace game {

/// A group of elements that shows and hides as one:
///
///   "DynamicUiElementsSequence": { "sequenceInfo": { "elementInfos": ["#Shade", ["#Window", 0.1]] } }
///
/// Without a list it plays the elements on its own object. A play that something interrupts never calls back.
class DynamicUiElementsSequence : public Component {
  FIELDS(DynamicUiElementsSequence, Component, _isUnscaled, _startShowDelay, _sequenceInfo, _showLoopsCount,
         _sequenceTimeScale)
 public:
  /// Prepares the elements; a play does so when it needs them.
  void Create();

  /// From the hidden look to the shown one, as often as the loops say. A forced one jumps to the end and calls back
  /// before it returns none.
  Sequence AnimateShow(const Callback<>& callback = {}, bool isForce = false);
  /// The way back, once.
  Sequence AnimateHide(const Callback<>& callback = {}, bool isForce = false);
  Sequence Animate(AnimationTargetValueType direction, const Callback<>& callback = {});
  void AnimateShowSilent() { AnimateShow(); }

  /// Stops and puts all elements there.
  void ForceSetTargetValue(AnimationTargetValueType direction);
  /// Stops where it is.
  void StopAnimating();
  /// Stops the elements that play by themselves, too: those go to their ends.
  void Close();

  bool IsAnimating() const { return bool(_currentSequence); }
  /// Calls when the running play has come to its end, after the play's own callback; at once when none runs. Takes the
  /// place of an earlier one.
  void OnFinished(const Callback<>& callback);

  float StartShowDelay() const { return _startShowDelay; }
  void SetStartShowDelay(float seconds) { _startShowDelay = seconds; }
  DynamicUiSequenceInfo& SequenceInfo() { return _sequenceInfo; }
  const Sequence& CurrentSequence() const { return _currentSequence; }

  void SetTarget(SceneObject* target);
  /// The first tween of this kind; none when there is none.
  template <class T>
  T* TryGetTween() const {
    for (const DynamicUiElementInfo& info : _sequenceInfo.ElementInfos)
      if (T* tween = info.AnimationTween->TryGetTween<T>()) return tween;
    return nullptr;
  }
  /// Calls visit(tween, index) for each of this kind; the index is the one in its element.
  template <class T, class F>
  void GetAllTweens(F&& visit) const {
    for (const DynamicUiElementInfo& info : _sequenceInfo.ElementInfos) info.AnimationTween->GetAllTweens<T>(visit);
  }

 private:
  Sequence Play(AnimationTargetValueType direction, const Callback<>& callback, bool isForce);
  void FinishPlay(const Callback<>& callback);

  bool _isUnscaled = true;
  float _startShowDelay = 0;
  DynamicUiSequenceInfo _sequenceInfo;
  int _showLoopsCount = 1;
  float _sequenceTimeScale = 1;

  bool _isCreated = false;
  Sequence _currentSequence;
  Callback<> _onFinished;
};

}  // namespace game
