/*
 * Holds one pending task per locked key; when its time is up it erases the key, and the next call
 * passes.
 */
#include "core/events/MulticallLocker.h"

#include "core/time/DelayManager.h"

namespace game {

bool MulticallLockerManager::TryPlay(const MulticallInfo& info) {
  if (info.Key.empty()) return true;
  // A refused call does not prolong the lock: with 0.05, a call at 0 passes, one at 0.04 fails,
  // one at 0.06 passes.
  if (_currentRunLockers.contains(info.Key)) return false;
  if (info.LockTime <= 0) return true;
  Task<>& lock = _currentRunLockers[info.Key];
  lock = DelayManager::Instance().ExecuteInTimeUnscaled(
      info.LockTime, Callback<>(this, [this, key = info.Key] { _currentRunLockers.erase(key); }));
  return true;
}

}  // namespace game
