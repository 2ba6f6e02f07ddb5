#pragma once
#include "resources/rewards/RewardsContainer.h"

namespace game {

/// Another look for certain rewards, for whoever shows them.
struct OverrideRewardInfo {
  VALUE(OverrideRewardInfo, OverrideInfo, InfoId, RewardContainer)
  RewardUiInfo OverrideInfo;
  std::string InfoId;  // under which what comes out of it is kept; its own for each use
  std::unique_ptr<RewardsContainerExt> RewardContainer;
};

}  // namespace game
