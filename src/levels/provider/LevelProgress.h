#pragma once
#include "core/Engine.h"

namespace game {

/// How far a level was played. Times are whole seconds.
struct CommonLevelSaveInfo {
  VALUE(CommonLevelSaveInfo, Progress, IsCompleted, Time, AttemptsTime, AttemptCount)
  float Progress = 0;
  bool IsCompleted = false;
  int32_t Time = 0;          // of the last attempt
  int32_t AttemptsTime = 0;  // of all attempts since the last completion
  int32_t AttemptCount = 0;

  static CommonLevelSaveInfo Empty() { return {}; }
  static CommonLevelSaveInfo CompletedDefault() { return {1, true, 0, 0, 0}; }
  void Reset() { AttemptsTime = AttemptCount = 0; }
  /// Above 0 when this one is better: completed before not completed, then by progress.
  int CompareTo(const CommonLevelSaveInfo& other) const;
  std::string ToString() const;
};

/// The attempt that was under way when the program was left.
struct LastCommonLevelSavedProgressInfo {
  VALUE(LastCommonLevelSavedProgressInfo, Time, FullTime, Progress)
  int32_t Time = -1;
  int32_t FullTime = -1;  // of all attempts of that level
  float Progress = -1;

  /// No attempt is under way.
  static LastCommonLevelSavedProgressInfo Empty() { return {}; }
  static LastCommonLevelSavedProgressInfo Start() { return {0, 0, 0}; }
};

/// What analytics tell of a level.
struct CurrentLevelAnalyticsInfo {
  VALUE(CurrentLevelAnalyticsInfo, LevelNumber, LevelName, LevelCount, LevelDiff, LevelLoop, LevelRandom, LevelType,
        LevelGameMode, ProgressInfo, Result)
  int32_t LevelNumber = -1;  // none, as in the arena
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

/// What is kept of a level that was not won yet.
struct LastLevelInfo {
  VALUE(LastLevelInfo, IsKeyCollected)
  bool IsKeyCollected = false;
  static LastLevelInfo Default() { return {}; }
};

}  // namespace game
