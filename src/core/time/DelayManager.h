#pragma once
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/time/TimeUtils.h"
#include "core/time/Waits.h"

namespace game {

/// Delayed callbacks for everyone, owned in one place so that a restart can stop them all. The handles are tasks: they
/// can be awaited, stopped and tested. An empty callback only waits.
class DelayManager : public SingletonBehaviourAutoCreate<DelayManager> {
  FIELDS(DelayManager, SingletonBehaviourAutoCreate<DelayManager>)
 public:
  Task<> ExecuteInOneFrame(Callback<> callback);
  /// At the end of the current frame.
  Task<> ExecuteInEndOnFrame(Callback<> callback);
  /// 0 or less: inside this call.
  Task<> ExecuteInNFrames(int framesCount, Callback<> callback);
  Task<> ExecuteInTime(float scaledSeconds, Callback<> callback);
  /// In real time, pauses included.
  Task<> ExecuteInTimeUnscaled(float seconds, Callback<> callback);
  [[clang::coro_wrapper]] Task<> ExecuteInTime(TimeUpdateType updateType, float seconds, const Callback<>& callback);
  Task<> ExecuteCustomRoutine(std::shared_ptr<CustomWait> wait, Callback<> callback);
  /// When all of them have ended; with none of them inside this call.
  Task<> WaitAll(std::vector<Task<>> routines, Callback<> callback);

  /// The callback will not be called. An ended or empty handle is ignored.
  static void StopExecuter(Task<>& handle) { handle.Stop(); }
  void StopAll() { Tasks::StopAll(*this); }

  /// Runs in this frame's late step, after the frame's updates; from inside such a callback, in the next one.
  void ExecuteBeforeLateUpdate(const Callback<>& callback) { _beforeLateUpdateCallbacks.push_back(callback); }

  void OnLateFrame() override;

 private:
  std::vector<Callback<>> _beforeLateUpdateCallbacks;
  std::vector<Callback<>> _running;
};

}  // namespace game
