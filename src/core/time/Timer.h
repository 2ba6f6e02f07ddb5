#pragma once
#include "core/loop/CustomUpdater.h"

namespace game {

struct ITimer {
  virtual ~ITimer() = default;
  virtual void Start() = 0;
  virtual void Pause() = 0;
  virtual void Resume() = 0;
  virtual void Stop() = 0;
};

/// Counts up to its duration, ticking every frame while it runs.
class TimerBase : public Object, public ITimer, public ICustomUpdate {
 public:
  explicit TimerBase(float seconds) : _endValue(seconds) {}

  /// Raised once at the end, when the timer has stopped and reads 0. Its listeners are dropped; one may start it anew.
  Event<> OnComplete;
  Event<float> OnTick;

  float EndValue() const { return _endValue; }
  float CurrentValue() const { return _currentValue; }
  bool IsRunning() const { return _isRunning; }

  void Start() override { Reset(true); }
  void Stop() override { Reset(false); }
  void Pause() override { _isRunning = false; }
  void Resume() override { _isRunning = true; }
  void SwitchRunningState(bool isActive) { _isRunning = isActive; }
  void Reset(bool shouldRun);
  /// Ends it now, whether it runs or not.
  void Complete() { Tick(_endValue); }
  /// Stops it and drops all listeners.
  void Clear();
  void CustomUpdate(float deltaTime) override;

 private:
  void Tick(float delta);

  bool _isRunning = false;
  float _endValue;
  float _currentValue = 0;
};

/// In scaled game time.
class Timer : public TimerBase {
 public:
  using TimerBase::TimerBase;
  void Start() override;
  void Stop() override;
};

/// In real time.
class UnscaledTimer : public TimerBase {
 public:
  using TimerBase::TimerBase;
  void Start() override;
  void Stop() override;
};

}  // namespace game
