#pragma once
#include "analytics/ResourceChangeInfo.h"
#include "core/utils/TextFormat.h"

namespace game {

/// What the flight of a reward has to do with the player getting it. Both ways the player has it from the flight's
/// first moment, so that an end of the game on the way costs nothing; the counter shows it when the first icon lands.
enum class RewardCollectType : int32_t { None = 0, Callback = 1, Immediate = 2 };
ENUM(RewardCollectType, None, Callback, Immediate)

struct RewardAnimationInfo {
  RewardCollectType CollectType = RewardCollectType::None;
  ResourceChangeInfo ChangeInfo;

  /// For who hands out the reward by other means.
  static RewardAnimationInfo None() { return {RewardCollectType::None, {"", "", ""}}; }
  std::string ToString() const {
    return fmt::format("AnimationInfo CollectType:{} changeInfo:{}", ToText(CollectType), ChangeInfo.ToString());
  }
};

}  // namespace game
