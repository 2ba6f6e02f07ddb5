#pragma once
#include "analytics/ResourceChangeInfo.h"

namespace game {

/// When a reward that flies to its counter is the player's.
enum class RewardCollectType : int32_t {
  None = 0,       // the flight gives nothing
  Callback = 1,   // when the first icon arrives
  Immediate = 2,  // at once
};
ENUM(RewardCollectType, None, Callback, Immediate)

/// What a flight hands over, and what for.
struct RewardAnimationInfo {
  RewardCollectType CollectType = RewardCollectType::None;
  ResourceChangeInfo ChangeInfo;

  static RewardAnimationInfo None() { return {}; }
};

}  // namespace game
