/*
 * Plays a list of animation settings as one sequence. The first use makes one lasting tween for
 * each entry. A play stops the running one, lets the extensions change the settings, then gathers
 * the tweens that take part in this direction. _tweensSequence marks a running play, so it is
 * emptied before listeners and callbacks, which may start another.
 */
#include "ui/animation/DynamicUiElement.h"

#include "ui/animation/DynamicUiUtils.h"

namespace game {

REGISTER(DynamicUiElement)

namespace {

std::string_view NameOf(AnimationTargetValueType direction) { return EnumEntries(direction)[size_t(direction)].name; }

}  // namespace

template <class... A>
void DynamicUiElement::Debug(fmt::format_string<A...> text, A&&... values) const {
  if (_isDebug) log::Info("DynamicUi: {}{}", Owner().Name(), fmt::format(text, std::forward<A>(values)...));
}

void DynamicUiElement::Setup() {
  // Settings added to the list after the first call get no tween.
  if (std::exchange(_isSetUp, true)) return;
  if (!_targetObject) _targetObject = &Owner();
  _showDuration = 0;
  for (const auto& settings : _animationsSettings) {
    const int index = int(_animationTweens.size());
    _animationTweens.push_back(settings->TweenImplementation());
    _animationTweens.back()->Create(settings->Target ? *settings->Target : *_targetObject, index);
    _showDuration += settings->Delay + settings->Duration;
  }
  if (!_isDebug) return;
  std::vector<std::string> names;
  for (const auto& tween : _animationTweens) names.push_back(TypeName(*tween));
  Debug(" Setup\n{}", fmt::join(names, ","));
}

Sequence DynamicUiElement::Animate(AnimationTargetValueType direction, const Callback<>& callback) {
  Setup();
  StopAnimating(false);
  // After the stop and before the tweens are made, since these read ease, duration and delay from
  // the settings as they start.
  for (const auto& ext : _exts) ext->Apply(*this);

  const Sequence sequence(this);
  _tweensSequence = sequence;
  sequence.Target(Owner())
      .Loops(DynamicUiUtils::LoopsCount(_showLoopsCount))
      .TimeScale(DynamicUiUtils::TimeScale(_tweenTimeScale));
  if (!_animationsSettings.empty()) sequence.Unscaled(_animationsSettings.front()->IsUnscaled);
  for (const auto& tween : _animationTweens) {
    // An entry of type None sits out the play here, while None in a group's list lets an element
    // run beside the group.
    if (!tween->Settings->CanPlay(direction) || tween->SequenceType() == TweenSequenceType::None) continue;
    Debug(" Play {}", TypeName(*tween));
    TweenUtils::AddTween(sequence, tween->Animate(direction, {}).Target(Owner()), tween->SequenceType());
  }
  sequence.OnComplete({this, [this, callback] { FinishPlay(callback); }});
  return sequence;
}

void DynamicUiElement::FinishPlay(const Callback<>& callback) {
  // First of all: a listener may start the next play.
  _tweensSequence = {};
  OnSequenceCompleteEvent.RaiseOnce(*this);
  callback();
}

Sequence DynamicUiElement::StartAnimation(AnimationTargetValueType start, AnimationTargetValueType target,
                                          const Callback<>& callback) {
  ForceSetTargetValue(start);
  Debug(" StartAnimation {} => {}", NameOf(start), NameOf(target));
  return Animate(target, callback);
}

void DynamicUiElement::ForceSetTargetValue(AnimationTargetValueType direction) {
  Setup();
  StopAnimating(false);
  Debug(" ForceSetTargetValue {}", NameOf(direction));
  // Only IsResetOnStart counts here: an entry whose ease is Unset for this direction does not play
  // but still jumps.
  for (const auto& tween : _animationTweens)
    if (tween->Settings->IsResetOnStart) tween->ForceSetTargetValue(direction);
}

void DynamicUiElement::StopAnimating(bool isComplete) {
  Debug(" StopAnimating");
  // Emptied before the kill, because completing may run callbacks: a play they start stores its
  // sequence here, and the check below then keeps the listeners of that play.
  _tweensSequence = {};
  Tween::KillAll(Owner(), isComplete);
  for (const auto& tween : _animationTweens) tween->Stop();
  // A callback of the completed play may have started the next one.
  if (!_tweensSequence) OnSequenceCompleteEvent.Clear();
}

void DynamicUiElement::SetTarget(SceneObject* target) {
  Debug(" SetTarget {}", target ? target->Name() : "nothing");
  const Ref<SceneObject> before = std::exchange(_targetObject, target);
  // Moves tweens that stood on the old target, even when their settings name that same object; one
  // on another object stays. Before Setup there are no tweens, and only the stored target changes.
  for (const auto& tween : _animationTweens)
    if (!tween->Target || tween->Target.Get() == before.Get()) tween->SetTarget(target);
}

}  // namespace game
