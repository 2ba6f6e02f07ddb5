#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

/// Names a feedback that must not repeat too fast.
struct MulticallInfo {
  VALUE(MulticallInfo, Key, LockTime)
  std::string Key;  // empty: never locks
  float LockTime = 0.05f;

  static MulticallInfo Default() { return {}; }
  static MulticallInfo CoinsFinishFlyIteraction() { return {"coins_finish_fly_iteraction", 0.05f}; }
};

/// Lets the first call of a key pass and refuses the next ones for a short real time.
class MulticallLockerManager : public Singleton<MulticallLockerManager> {
 public:
  bool TryPlay(const MulticallInfo& info);

 private:
  std::map<std::string, Task<>, std::less<>> _currentRunLockers;
};

struct MulticallLockerUtils {
  static bool TryPlay(const MulticallInfo& info) { return MulticallLockerManager::Instance().TryPlay(info); }
};

}  // namespace game
