#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/save/CorvanelSaveData.h"
#include "core/values/ChangeableValue.h"
#include "core/values/ChangeableValueObject.h"
#include "levels/provider/LevelProgress.h"
#include "services/adverts/AdType.h"

namespace game {

class CommonStatisticsManagerData : public CorvanelSaveData {
  FIELDS(CommonStatisticsManagerData, CorvanelSaveData, OpenedGettingSkinsScreenCount, PlayerName, LastAdType,
         LastAdPlacement, LevelsProgress, CompletedLevelsCount, CompletedBonusLevelsCount, StartedLevelsCount,
         IsFirstLocationStarted, BattlesCount, CurrentLocationIndex, CompletedLocationCount, CurrentLocationLevelIndex,
         LastLevelAnalyticsInfo, HasOwnName)
 public:
  int32_t OpenedGettingSkinsScreenCount = 0;
  ChangeableValueObject<std::string> PlayerName;
  bool HasOwnName = false;  // even if it is what another language calls everybody
  AdType LastAdType = AdType::None;
  std::string LastAdPlacement;
  // From here on: what old saves knew of the levels, read once by those who count them now.
  std::map<std::string, CommonLevelSaveInfo> LevelsProgress;
  ChangeableValue<int32_t> CompletedLevelsCount;
  int32_t CompletedBonusLevelsCount = 0;
  int32_t StartedLevelsCount = 0;
  bool IsFirstLocationStarted = false;
  ChangeableValue<int32_t> BattlesCount;
  int32_t CurrentLocationIndex = 0;
  int32_t CompletedLocationCount = 0;
  int32_t CurrentLocationLevelIndex = 0;
  CurrentLevelAnalyticsInfo LastLevelAnalyticsInfo;

  void SaveMigrate() override;
};

class LocalStatisticsData : public CorvanelSaveData {
  FIELDS(LocalStatisticsData, CorvanelSaveData, SpecialButtonCounter, LastLevelInfos, CompletedArenaLevelsCount)
 public:
  int32_t SpecialButtonCounter = 0;
  std::map<std::string, LastLevelInfo> LastLevelInfos;  // by the names of the levels
  int32_t CompletedArenaLevelsCount = 0;                // won or lost

  void SaveMigrate() override;
};

/// Which events are sent once in a player's life, and were.
class AnalyticsSaveData : public CorvanelSaveData {
  FIELDS(AnalyticsSaveData, CorvanelSaveData, SentEvents)
 public:
  SafeDictionary<std::string, bool> SentEvents;

  /// True the first time only.
  bool TrySend(const std::string& key) { return !std::exchange(SentEvents.GetValueSave(key, false), true); }
};

/// How a level ended.
struct FinishTypes {
  static constexpr const char* Default = "Default";
  static constexpr const char* BossFoundPlayer = "BossFoundPlayer";
  static constexpr const char* EnemyFoundPlayer = "EnemyFoundPlayer";
  static constexpr const char* PlayerKilled = "PlayerKilled";
};

}  // namespace game
