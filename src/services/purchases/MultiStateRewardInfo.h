#pragma once
#include "resources/rewards/CommonRewardsList.h"
#include "screens/actions/MultiButtonStateInfo.h"

namespace game {

/// Goods, and how they are had. A purchase brings its own goods and hands them out itself.
class MultiStateRewardInfo : public Object {
  FIELDS(MultiStateRewardInfo, Object, _rewards, UnlockInfo)
 public:
  MultiStateRewardInfo() = default;
  MultiStateRewardInfo(CommonRewardsListInfo rewards, std::unique_ptr<MultiButtonStateInfo> unlockInfo)
      : UnlockInfo(std::move(unlockInfo)), _rewards(std::move(rewards)) {}

  std::unique_ptr<MultiButtonStateInfo> UnlockInfo;

  bool IsAutoCollect() const;
  const CommonRewardsListInfo& Rewards() const;
  const std::vector<CommonRewardEntity>& RewardsList() const { return Rewards().Rewards; }

 private:
  CommonRewardsListInfo _rewards;
};

}  // namespace game
