#pragma once
#include "resources/looks/RewardUiInfo.h"
#include "skins/views/SkinUiInfo.h"

namespace game {

/// Another look of the skin that the reward stands for, for whoever shows it as a skin.
class OverrideSkinUiRewardInfoExt : public RewardUiInfoExt {
  FIELDS(OverrideSkinUiRewardInfoExt, RewardUiInfoExt, InfoId, OverrideInfo)
 public:
  std::string InfoId;
  SkinUiInfo OverrideInfo;
};

}  // namespace game
