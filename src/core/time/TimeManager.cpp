/*
 * Keeps the time scale as the product of keyed factors. A factor is set at once or moved by a
 * tween; either way the list changes and its event leads to Refresh, which adapts the physics
 * step, raises the events and hands the product to the engine. At most one tween is kept for each
 * key.
 */
#include "core/time/TimeManager.h"

#include "core/config/GameContainer.h"
#include "core/utils/MathUtils.h"

namespace game {

void TimeManager::Initialize() {
  _shouldChangeFixedDelta = GameContainer::Instance().ShouldChangeFixedDeltaTimeInTimeManager();
  // Set before the listener is added, so that Refresh first runs below, with the default factor in
  // place.
  _timeScale.SetValue(DefaultKey, DefaultTimeScale);
  _timeScale.OnValueRefreshed.Add(this, &TimeManager::Refresh);
  Refresh();
}

// A restart may begin in slow motion; the next manager takes the step that it finds for the normal one.
void TimeManager::DestroyImpl() { Time::SetPhysicsStep(_defaultFixedDeltaTime); }

void TimeManager::SetTimeScale(float newValue, const std::string& key) {
  StopTween(key);
  _timeScale.SetValue(key, newValue);
}

void TimeManager::RemoveTimeScale(const std::string& key) {
  StopTween(key);
  _timeScale.RemoveValue(key);
}

void TimeManager::StopTween(const std::string& key) {
  const auto found = _activeTweens.find(key);
  if (found == _activeTweens.end()) return;
  found->second.Kill();
  _activeTweens.erase(found);
}

Tween TimeManager::SetTimeScaleTween(const TimeChangeInfo& changeInfo, const std::string& key,
                                     const Callback<>& callback) {
  StopTween(key);
  // Writes to the list directly: SetTimeScale would stop this very tween at its first step.
  Tween tween = Tween::To(
      this, [this, key] { return _timeScale.GetValue(key); },
      [this, key](float value) { _timeScale.SetValue(key, value); }, changeInfo.TimeScale,
      double(changeInfo.SwitchDuration));
  // Unscaled, because a tween in game time would stand still at scale 0 and could never lift it.
  tween.Unscaled().OnComplete(callback);
  if (changeInfo.Ease == Ease::Custom)
    tween.Ease(changeInfo.SwitchCurve);
  else
    tween.Ease(changeInfo.Ease);
  return _activeTweens[key] = tween;
}

Tween TimeManager::SetDefaultTween(float switchDuration, const std::string& key, const Callback<>& callback) {
  return SetTimeScaleTween(TimeChangeInfo::To(DefaultTimeScale, switchDuration), key, callback);
}

void TimeManager::Refresh() {
  const float product = _timeScale.Multiplication();
  // Near 0 the last physics step stays, as the product would make it 0. At a scale of 0.05 a
  // default step of 0.02 becomes 0.001.
  const bool isZero = MathUtils::IsEquals(product, ZeroTimeScale, MathUtils::kTolerance);
  // A physics step is as long as before in real time, however slow the game runs.
  if (!isZero && _shouldChangeFixedDelta) Time::SetPhysicsStep(product * _defaultFixedDeltaTime);
  if (MathUtils::IsEquals(product, DefaultTimeScale, MathUtils::kTolerance))
    OnDefaultTimeScaleSet();
  else if (isZero)
    OnZeroTimeScaleSet();
  OnValueChanged(product);
  Time::SetScale(product);
}

}  // namespace game
