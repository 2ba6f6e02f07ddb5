/*
 * Runs timers on the updater's frame time. Start resets the value to 0 and registers the timer;
 * CustomUpdate then feeds Tick, which caps the value at the end. Stop resets and unregisters it.
 */
#include "core/time/Timer.h"

namespace game {

void TimerBase::Reset(bool shouldRun) {
  _currentValue = 0;
  _isRunning = shouldRun;
}

void TimerBase::Clear() {
  Stop();
  OnComplete.Clear();
  OnTick.Clear();
}

void TimerBase::CustomUpdate(float deltaTime) {
  if (_isRunning) Tick(deltaTime);
}

void TimerBase::Tick(float delta) {
  _currentValue = std::min(_currentValue + delta, _endValue);
  const bool isComplete = _currentValue >= _endValue;
  const Ref<TimerBase> self = this;  // a listener may end the timer
  OnTick(delta);
  if (!isComplete || !self) return;
  // Stopping comes first: it sets the value to 0 and would undo a start made by a listener of
  // OnComplete.
  Stop();
  OnComplete.RaiseOnce();
}

void Timer::Start() {
  TimerBase::Start();
  CustomUpdater::Instance().Register(*this);
}
void Timer::Stop() {
  TimerBase::Stop();
  if (CustomUpdater::IsCreated()) CustomUpdater::Instance().Unregister(*this);
}

void UnscaledTimer::Start() {
  TimerBase::Start();
  CustomUpdater::Instance().RegisterUnscaled(*this);
}
void UnscaledTimer::Stop() {
  TimerBase::Stop();
  if (CustomUpdater::IsCreated()) CustomUpdater::Instance().UnregisterUnscaled(*this);
}

}  // namespace game
