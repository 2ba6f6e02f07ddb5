#pragma once
#include "core/collections/ListUtills.h"
#include "ui/animation/DynamicUiElementExt.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

/// Animates an object from data, to its shown look and back:
///
///   "DynamicUiElement": { "animationsSettings": [
///     { "class": "Fade", "duration": 0.2 },
///     { "class": "Scale", "startValue": 0.7, "duration": 0.3, "ease": "OutBack" } ] }
///
/// The entries play side by side, or one after another where they say so. Groups (`DynamicUiElementsSequence`) play
/// several elements as one.
class DynamicUiElement : public Component {
  FIELDS(DynamicUiElement, Component, _animationsSettings, _targetObject, _tweenTimeScale, _showLoopsCount, _isDebug,
         _exts)
 public:
  /// Raised once when a play has come to its end, for those who joined after its start.
  Event<DynamicUiElement&> OnSequenceCompleteEvent;

  /// Makes the tweens; every other operation does so when it needs them.
  void Setup();
  /// Plays from how things are now. Ends the play before, whose callbacks never run.
  Sequence Animate(AnimationTargetValueType direction, const Callback<>& callback = {});
  /// Jumps to `start` and plays towards `target`.
  Sequence StartAnimation(AnimationTargetValueType start, AnimationTargetValueType target,
                          const Callback<>& callback = {});
  /// Stops and jumps there.
  void ForceSetTargetValue(AnimationTargetValueType direction);
  /// Stops where it is, or at the end when `isComplete`.
  void StopAnimating(bool isComplete);

  SceneObject* TargetObject() const { return _targetObject; }
  /// Entries without a target of their own move over to the new one.
  void SetTarget(SceneObject* target);

  bool IsRunning() const { return bool(_tweensSequence); }
  /// All delays and durations added up, whether they run side by side or not.
  float ShowDuration() const { return _showDuration; }
  std::vector<std::unique_ptr<UiTweenSettings>>& AnimationsSettings() { return _animationsSettings; }
  /// Empty before `Setup`.
  const std::vector<std::unique_ptr<UiAnimationTweenBase>>& AnimationTweens() const { return _animationTweens; }

  /// The first tween of this kind; none when there is none.
  template <class T>
  T* TryGetTween() const {
    return ListUtills::GetTElement<T>(_animationTweens);
  }
  /// Calls visit(tween, index) for each of this kind.
  template <class T, class F>
  void GetAllTweens(F&& visit) const {
    for (const auto& tween : _animationTweens)
      if (T* wanted = dynamic_cast<T*>(tween.get())) visit(*wanted, tween->TweenIndex);
  }

 private:
  template <class... A>
  void Debug(fmt::format_string<A...> text, A&&... values) const;
  void FinishPlay(const Callback<>& callback);

  std::vector<std::unique_ptr<UiTweenSettings>> _animationsSettings;
  Ref<SceneObject> _targetObject;
  float _tweenTimeScale = 1;
  int _showLoopsCount = 1;
  bool _isDebug = false;
  std::vector<std::unique_ptr<DynamicUiElementExt>> _exts;

  std::vector<std::unique_ptr<UiAnimationTweenBase>> _animationTweens;
  bool _isSetUp = false;
  Sequence _tweensSequence;
  float _showDuration = 0;
};

}  // namespace game
