#pragma once
#include "levels/provider/CommonCreateLevelInfo.h"

namespace game {

struct StealthCreateLevelInfo : CommonCreateLevelInfo {
  bool IsRevive = false;    // the second try of a lost one
  bool IsTutorial = false;  // the player is still learning
};

}  // namespace game
