/*
 * Checks the chest room's settings on loading and draws the rewards of one attempt from their
 * lists, with the best reward put first when it is asked for.
 */
#include "meta/chests/ChestRoomSettings.h"

#include "engine/text/Sprite.h"
#include "meta/chests/ChestRoomManager.h"

namespace game {

REGISTER(ChestRoomSettings)
REGISTER(ChestRoomSettingsExt)
REGISTER(AddKeysInScreenSettingsExt)
REGISTER(CollectSkinSettingsExt)

std::unique_ptr<ChestRoomEntityExt> CollectSkinSettingsExt::CreateEntity() const {
  return std::make_unique<CollectSkinEntityExt>();
}

void ChestRoomSettings::OnLoaded() {
  Asset::OnLoaded();
  if (DefaultRewards.empty() || InfinityRewards.empty())
    log::Error("{}: DefaultRewards and InfinityRewards need an entry each", Name());
  if (BestRewardAttemptIndexMin > UnlockAttempts)
    log::Error("{}: no attempt can hold the best reward: BestRewardAttemptIndexMin is above UnlockAttempts", Name());
}

// The best reward counts towards the number: a count of 3 gives it and two from DefaultRewards.
// Those are drawn independently, so one entry can come up twice.
void ChestRoomSettings::GetRewards(ChestRoomRewardsReturnData& data, bool shouldGetBest, int count) const {
  if (shouldGetBest) data.rewards.push_back(data.bestReward = BestReward());
  while (int(data.rewards.size()) < count) data.rewards.push_back(&Random::Element(DefaultRewards));
}

CommonRewardEntity* ChestRoomSettings::BestReward() const {
  std::vector<CommonRewardEntity*> left;
  // Asked anew at each draw, so a reward that can no longer be collected drops out, and
  // InfinityRewards step in once none is left.
  for (CommonRewardEntity& reward : PriorityRewards)
    if (reward.Reward()->CanCollect()) left.push_back(&reward);
  return left.empty() ? &Random::Element(InfinityRewards) : Random::Element(left);
}

}  // namespace game
