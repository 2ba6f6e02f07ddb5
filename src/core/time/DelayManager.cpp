/*
 * Runs a callback after a wait: each coroutine suspends on one kind of wait and then calls, so a
 * task stopped before that drops its callback. Callbacks for the late step take another path,
 * through two lists that OnLateFrame joins and works off.
 */
#include "core/time/DelayManager.h"

namespace game {

REGISTER(DelayManager)

Task<> DelayManager::ExecuteInOneFrame(Callback<> callback) {
  co_await NextFrame();
  callback();
}

Task<> DelayManager::ExecuteInEndOnFrame(Callback<> callback) {
  co_await EndOfFrame();
  callback();
}

Task<> DelayManager::ExecuteInNFrames(int framesCount, Callback<> callback) {
  if (framesCount > 0) co_await Frames(framesCount);
  callback();
}

Task<> DelayManager::ExecuteInTime(float scaledSeconds, Callback<> callback) {
  co_await Seconds(double(scaledSeconds));
  callback();
}

Task<> DelayManager::ExecuteInTimeUnscaled(float seconds, Callback<> callback) {
  co_await RealSeconds(double(seconds));
  callback();
}

// No coroutine itself: it hands on the task of the method that it picks. Each type but Unscaled,
// also Fixed and None, waits in scaled time.
Task<> DelayManager::ExecuteInTime(TimeUpdateType updateType, float seconds, const Callback<>& callback) {
  return updateType == TimeUpdateType::Unscaled ? ExecuteInTimeUnscaled(seconds, callback)
                                                : ExecuteInTime(seconds, callback);
}

Task<> DelayManager::ExecuteCustomRoutine(std::shared_ptr<CustomWait> wait, Callback<> callback) {
  co_await WaitFor(wait);
  callback();
}

Task<> DelayManager::WaitAll(std::vector<Task<>> routines, Callback<> callback) {
  // Waits for one after another, which still ends with the slowest; a routine that is already done
  // costs no frame.
  for (Task<>& routine : routines)
    while (!routine.IsDone()) co_await NextFrame();  // its failure or stop is its own affair
  callback();
}

// Callbacks run from a list of their own: one that queues another while it runs cannot move the
// elements under this loop.
void DelayManager::OnLateFrame() {
  // Each leaves the queue before it runs: an error costs only that one callback, and the rest follows in the next
  // frame.
  _running.insert(_running.end(), std::make_move_iterator(_beforeLateUpdateCallbacks.begin()),
                  std::make_move_iterator(_beforeLateUpdateCallbacks.end()));
  _beforeLateUpdateCallbacks.clear();
  // The destructor also runs when a callback throws. The count rises before the call, so if the
  // second of three fails, two are erased and the third stays.
  struct Called {
    std::vector<Callback<>>& list;
    size_t count = 0;
    ~Called() { list.erase(list.begin(), list.begin() + std::ptrdiff_t(count)); }
  } called{_running};
  while (called.count < _running.size()) _running[called.count++]();
}

}  // namespace game
