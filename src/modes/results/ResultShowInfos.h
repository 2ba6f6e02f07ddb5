#pragma once
#include "ui/CanvasVisualInfos.h"

namespace game {

class AudioSystemUnit;
struct ISkinReward;

/// What a level has brought.
struct ResultScreenShowInfo : ScreenShowInfo {
  float RewardAmount = 0;
  int KilledEnemiesCount = 0;
  Ref<AudioSystemUnit> ShowSound;
  game::Callback<> Callback;  // when the next place has been reached
};

struct WinScreenShowInfo : ResultScreenShowInfo {
  Ref<ISkinReward> Reward;  // the skin that the bar leads to; none when there is nothing left to earn
};

struct LoseScreenShowInfo : ResultScreenShowInfo {};

}  // namespace game
