#pragma once
#include "core/Engine.h"

namespace game {

class CommonLevelInfo;
class CommonLocationInfo;

enum class CommonLevelCreateConfig : int32_t {
  None = 0,
  DestroyOldLevel = 1,
  CreateNewLevel = 2,
  ApplyLocationSkybox = 4,
  ApplyLocationEnvironmentColor = 8,
  ApplyLocationFog = 16,
  InitializeLevel = 32,
  ApplyCameraColor = 64,
  All = -1,
};

/// What somebody wants a new level to be; what is left out is the player's own place in the story. Modes derive from it
/// for what their levels need to know.
struct CommonCreateLevelInfo {
  Ref<CommonLocationInfo> LocationInfo;
  Ref<CommonLevelInfo> LevelInfo;
  CommonLevelCreateConfig Config = CommonLevelCreateConfig::All;
  bool IsLevelReplay = false;  // out of the story's order: a win leads no further
  bool ShouldLoadAsync = false;

  virtual ~CommonCreateLevelInfo() = default;
  static std::shared_ptr<CommonCreateLevelInfo> Default() { return std::make_shared<CommonCreateLevelInfo>(); }
};

}  // namespace game
