#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/time/TimeChangeInfo.h"
#include "core/values/NumbersValuesList.h"
#include "engine/tween/Tween.h"

namespace game {

/// The only one to set the engine's time scale: the product of factors that others hold under their own keys.
///
///   TimeManager::Instance().SetZeroImmediate("arena_pause");
///   TimeManager::Instance().RemoveTimeScale("arena_pause");
class TimeManager : public Singleton<TimeManager> {
 public:
  static constexpr float DefaultTimeScale = 1, ZeroTimeScale = 0;
  static constexpr const char* DefaultKey = "default";

  void Initialize() override;

  // Each of these stops the key's running change, whose callback is then not called.
  void SetTimeScale(float newValue, const std::string& key);
  void SetDefaultImmediate(const std::string& key) { SetTimeScale(DefaultTimeScale, key); }
  void SetZeroImmediate(const std::string& key) { SetTimeScale(ZeroTimeScale, key); }
  void RemoveTimeScale(const std::string& key);
  void StopTween(const std::string& key);
  /// Moves the factor in real time. A key without a factor begins at 0.
  Tween SetTimeScaleTween(const TimeChangeInfo& changeInfo, const std::string& key, const Callback<>& callback = {});
  Tween SetDefaultTween(float switchDuration, const std::string& key, const Callback<>& callback = {});

  static float CurrentValue() { return Time::Scale(); }
  static double GetTime(bool isUnscaled) { return isUnscaled ? Time::Real() : Time::Scaled(); }

  // Raised for every change of a factor, before the engine has the new scale.
  Event<> OnZeroTimeScaleSet;
  Event<> OnDefaultTimeScaleSet;
  Event<float> OnValueChanged;

 protected:
  void DestroyImpl() override;

 private:
  void Refresh();

  const float _defaultFixedDeltaTime = Time::PhysicsStep();
  bool _shouldChangeFixedDelta = true;
  FloatValuesList _timeScale;
  std::map<std::string, Tween, std::less<>> _activeTweens;
};

}  // namespace game
