#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"

namespace game {

class GameExitManagerSaveData : public CorvanelSaveData {
  FIELDS(GameExitManagerSaveData, CorvanelSaveData, ExitTime)
 public:
  DateTime ExitTime;
  bool ChangesByItself() const override { return true; }
};

/// Tells how long the player was away. Without a saved exit time that is nothing.
class GameExitManager : public Singleton<GameExitManager> {
 public:
  TimeSpan OfflineTime;
  void Initialize() override;
};

}  // namespace game
