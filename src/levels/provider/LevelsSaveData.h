#pragma once
#include "core/save/CorvanelSaveData.h"
#include "core/values/ChangeableValue.h"
#include "levels/provider/LevelProgress.h"

namespace game {

/// The player's way through the levels of one provider.
class LevelProviderSave : public Object {
 public:
  VALUE(LevelProviderSave, CurrentLevelProgressInfo, LevelsProgress, CompletedLevelsCount, CompletedUntrackLevelsCount,
        StartedLevelsCount, IsFirstLocationStarted, BattlesCount, CurrentLocationIndex, CompletedLocationCount,
        CurrentLocationLevelIndex, LastLevelAnalyticsInfo)
  LastCommonLevelSavedProgressInfo CurrentLevelProgressInfo;
  std::map<std::string, CommonLevelSaveInfo> LevelsProgress;  // by the level's name
  ChangeableValue<int32_t> CompletedLevelsCount;
  int32_t CompletedUntrackLevelsCount = 0;  // bonus levels, where they are counted apart
  int32_t StartedLevelsCount = 0;
  bool IsFirstLocationStarted = false;
  ChangeableValue<int32_t> BattlesCount;  // ended ones, won or not
  int32_t CurrentLocationIndex = 0;       // goes on growing when the locations repeat
  int32_t CompletedLocationCount = 0;
  int32_t CurrentLocationLevelIndex = 0;
  CurrentLevelAnalyticsInfo LastLevelAnalyticsInfo;

  int FullCompletedLevelsCount() const { return CompletedLevelsCount.Value() + CompletedUntrackLevelsCount; }
};

/// The records of all providers, by their keys.
class LevelsSaveDataMain : public CorvanelSaveData {
  FIELDS(LevelsSaveDataMain, CorvanelSaveData, Datas, OwedReward)
 public:
  static constexpr const char* DefaultLevelKey = "default";

  std::map<std::string, LevelProviderSave> Datas;
  double OwedReward = 0;  // coins of the last win that the player does not have yet
};

/// What an older version kept of the attempt under way; the record of the default provider takes it over.
class CommonLevelsManagerSaveData : public CorvanelSaveData {
  FIELDS(CommonLevelsManagerSaveData, CorvanelSaveData, CurrentLevelProgressInfo)
 public:
  LastCommonLevelSavedProgressInfo CurrentLevelProgressInfo;

  void SaveMigrate() override;
};

}  // namespace game
