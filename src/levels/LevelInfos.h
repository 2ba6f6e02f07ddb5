#pragma once
#include "core/config/AssetLink.h"
#include "engine/assets/Assets.h"

namespace game {

/// A level as it stands in its location: a link to its template.
class CommonLevelInfo : public Object {
  FIELDS(CommonLevelInfo, Object, Template)
 public:
  ResourceAssetLink Template;
};

class CommonLocationInfo : public Object {
  FIELDS(CommonLocationInfo, Object, Name, Levels)
 public:
  std::string Name;
  std::vector<std::unique_ptr<CommonLevelInfo>> Levels;
};

/// The levels of the story, by location.
class CommonLocationsSettings : public Asset {
  FIELDS(CommonLocationsSettings, Asset, Locations)
 public:
  std::vector<std::unique_ptr<CommonLocationInfo>> Locations;

  void OnLoaded() override;
};

enum class CommonLevelCreateConfig : int32_t { None = 0, DestroyOldLevel = 1, CreateNewLevel = 2, All = -1 };

/// What somebody wants a new level to be; what is left out is the player's own place in the story.
struct CommonCreateLevelInfo {
  Ref<CommonLocationInfo> LocationInfo;
  Ref<CommonLevelInfo> LevelInfo;
  CommonLevelCreateConfig Config = CommonLevelCreateConfig::All;
  bool IsLevelReplay = false;

  virtual ~CommonCreateLevelInfo() = default;
  static std::shared_ptr<CommonCreateLevelInfo> Default() { return std::make_shared<CommonCreateLevelInfo>(); }
};

/// How far a level was played.
struct CommonLevelSaveInfo {
  VALUE(CommonLevelSaveInfo, Progress, IsCompleted, Time, AttemptsTime, AttemptCount)
  float Progress = 0;
  bool IsCompleted = false;
  int32_t Time = 0;
  int32_t AttemptsTime = 0;
  int32_t AttemptCount = 0;
};

/// What analytics tell of a level.
struct CurrentLevelAnalyticsInfo {
  VALUE(CurrentLevelAnalyticsInfo, LevelNumber, LevelName, LevelCount, LevelDiff, LevelLoop, LevelRandom, LevelType,
        LevelGameMode, ProgressInfo, Result)
  int32_t LevelNumber = 0;
  std::string LevelName;
  int32_t LevelCount = 0;
  std::string LevelDiff;
  int32_t LevelLoop = 0;
  bool LevelRandom = false;
  std::string LevelType;
  std::string LevelGameMode;
  CommonLevelSaveInfo ProgressInfo;
  std::string Result;
};

struct LastLevelInfo {
  VALUE(LastLevelInfo, IsKeyCollected)
  bool IsKeyCollected = false;
  static LastLevelInfo Default() { return {}; }
};

}  // namespace game
