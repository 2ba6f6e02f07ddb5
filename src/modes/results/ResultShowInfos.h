#pragma once
#include "levels/model/LevelTypes.h"
#include "skins/progress/ProgressSkinSettings.h"
#include "ui/CanvasVisualInfos.h"

namespace game {

class AudioSystemUnit;

/// What a level has brought.
struct ResultScreenShowInfo : ScreenShowInfo {
  float RewardAmount = 0;
  int KilledEnemiesCount = 0;
  Ref<AudioSystemUnit> ShowSound;
  game::Callback<> Callback;  // when the next place has been reached

  /// Levels pay for each enemy, arenas once.
  float Coins(const std::string& levelType) const {
    return RewardAmount * float(levelType == LevelTypes::Arena ? 1 : KilledEnemiesCount);
  }
};

/// With the skin that the bar leads to; none when there is nothing left to earn.
struct WinScreenShowInfo : ResultScreenShowInfo, IUiProgressSkinInfo {};

struct LoseScreenShowInfo : ResultScreenShowInfo {};

}  // namespace game
