/*
 * Tweens that act once instead of changing a value over time: playing an animator state, setting
 * the target active or inactive, turning a switchable on or off, or simply waiting. Most of the
 * work is in FinishPlay, which the shared base calls when the duration has passed, without telling
 * it the direction. The switchable kind depends on the direction, so it overrides Animate and
 * remembers the direction until its wait completes.
 */
#include "ui/animation/kinds/OneTimePlay.h"

#include "engine/animation/Animator.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {
namespace {

/// Lets the target's animator play the state that is called like the clip.
class AnimatorUiTweenSettings : public UiTweenSettings {
  FIELDS(AnimatorUiTweenSettings, UiTweenSettings, _clip, _playLayer, _playNormalizedTime)
 public:
  const AnimationClip* Clip() const { return _clip; }
  int PlayLayer() const { return _playLayer; }
  float PlayNormalizedTime() const { return _playNormalizedTime; }
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;

 private:
  Ref<AnimationClip> _clip;
  // Handed to the animator unchanged, as is the normalized time below.
  int _playLayer = -1;
  float _playNormalizedTime = -INFINITY;
};
REGISTER(AnimatorUiTweenSettings)

class AnimatorUiTween : public OneTimePlayUiAnimationTween<AnimatorUiTweenSettings> {
 public:
  using OneTimePlayUiAnimationTween::OneTimePlayUiAnimationTween;

 protected:
  void SetTargetImpl(SceneObject& target) override { _animator = target.Get<Animator>(); }
  void FinishPlay() override {
    const AnimatorUiTweenSettings& settings = KindSettings();
    // Without an animator or a clip nothing is played, but the wait before it has still taken its
    // time.
    if (_animator && settings.Clip())
      _animator->Play(settings.Clip()->Name(), settings.PlayLayer(), settings.PlayNormalizedTime());
  }

 private:
  Ref<Animator> _animator;
};

std::unique_ptr<UiAnimationTweenBase> AnimatorUiTweenSettings::TweenImplementation() {
  return std::make_unique<AnimatorUiTween>(*this);
}

/// Makes the target active or inactive, whichever way it plays; only jumps know a way back.
class SwitchActivityUiTweenSettings : public UiTweenSettings {
  FIELDS(SwitchActivityUiTweenSettings, UiTweenSettings, _isActive)
 public:
  bool IsActive() const { return _isActive; }
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;

 private:
  bool _isActive = false;
};
REGISTER(SwitchActivityUiTweenSettings)

class SwitchActivityUiAnimationTween : public OneTimePlayUiAnimationTween<SwitchActivityUiTweenSettings> {
 public:
  using OneTimePlayUiAnimationTween::OneTimePlayUiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    // With IsActive false, a jump to Target gives false == true, so the target goes inactive; a
    // jump to Start gives false == false, so it becomes active again. None is left out because the
    // comparison would otherwise treat it like Start.
    if (Target && direction != AnimationTargetValueType::None)
      Target->SetActive(KindSettings().IsActive() == (direction == AnimationTargetValueType::Target));
  }

 protected:
  void FinishPlay() override {
    if (Target) Target->SetActive(KindSettings().IsActive());
  }
};

std::unique_ptr<UiAnimationTweenBase> SwitchActivityUiTweenSettings::TweenImplementation() {
  return std::make_unique<SwitchActivityUiAnimationTween>(*this);
}

/// Turns a switchable on when shown and off when hidden, or the other way round.
class SwitcherUiAnimationTweenSettings : public UiTweenSettings {
  FIELDS(SwitcherUiAnimationTweenSettings, UiTweenSettings, IsEnabledOnShow)
 public:
  bool IsEnabledOnShow = true;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(SwitcherUiAnimationTweenSettings)

class SwitcherUiAnimationTween : public UiAnimationTween<SwitcherUiAnimationTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  // Replaces the whole of Animate instead of supplying a MakeTween, so it has to look up the
  // duration, pass on the callback and apply the tween parameters itself.
  Tween Animate(AnimationTargetValueType direction, const Callback<>& callback) override {
    // Stored for Apply, which runs at the end of the wait and takes no arguments. A jump or
    // another play in the meantime changes what Apply will see.
    _targetValueType = direction;
    const Sequence wait = Sequence::After(this, Settings->GetDuration(direction), callback);
    wait.OnComplete({this, &SwitcherUiAnimationTween::Apply});
    Settings->SetTweenParams(wait, direction);
    return wait;
  }
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    _targetValueType = direction;
    Apply();
  }

 protected:
  void SetTargetImpl(SceneObject& target) override {
    _switchable = target.Get<SwitchableUiElementBase>();
    // Only reported: later plays still wait and complete, but Apply then has nothing to switch.
    if (!_switchable) log::Error("SwitcherUiAnimationTween: there is no switcher on {}", target.Name());
  }

 private:
  void Apply() {
    // Start and None both count as hiding.
    const bool isShow = _targetValueType == AnimationTargetValueType::Target;
    // Equality covers both settings: with IsEnabledOnShow true, showing gives on and hiding gives
    // off; with false, showing gives off and hiding gives on.
    if (_switchable) _switchable->SwitchActivity(KindSettings().IsEnabledOnShow == isShow);
  }

  Ref<SwitchableUiElementBase> _switchable;
  AnimationTargetValueType _targetValueType = AnimationTargetValueType::None;
};

std::unique_ptr<UiAnimationTweenBase> SwitcherUiAnimationTweenSettings::TweenImplementation() {
  return std::make_unique<SwitcherUiAnimationTween>(*this);
}

/// Changes nothing: a pause.
class DelayUiTweenSettings : public UiTweenSettings {
  FIELDS(DelayUiTweenSettings, UiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(DelayUiTweenSettings)

class DelayUiAnimationTween : public OneTimePlayUiAnimationTween<DelayUiTweenSettings> {
 public:
  using OneTimePlayUiAnimationTween::OneTimePlayUiAnimationTween;

 protected:
  // Left empty because the wait made by the base is the whole effect.
  void FinishPlay() override {}
};

std::unique_ptr<UiAnimationTweenBase> DelayUiTweenSettings::TweenImplementation() {
  return std::make_unique<DelayUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
