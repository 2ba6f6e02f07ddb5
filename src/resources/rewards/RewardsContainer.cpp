/*
 * Looks rewards up by id, one set after another, in stored order, so the first match wins. A group
 * answers with the rewards of its own sets joined into one list, nested groups included.
 */
#include "resources/rewards/RewardsContainer.h"

namespace game {

REGISTER(RewardsContainerExt)
REGISTER(ListAllRewardsContainerExt)
REGISTER(SpecRewardAllContainerExt)
REGISTER(GroupRewardsContainerExt)
REGISTER(AllRewardsContainer)

RewardSO* RewardsContainerExt::GetReward(std::string_view id) const {
  // Empty references in a set are passed over.
  for (RewardSO* reward : RewardsEnumerable())
    if (reward && reward->Id() == id) return reward;
  return nullptr;
}

std::vector<RewardSO*> GroupRewardsContainerExt::RewardsEnumerable() const {
  std::vector<RewardSO*> all;
  for (const auto& container : Rewards) ListUtills::Add(all, container->RewardsEnumerable());
  return all;
}

RewardSO* AllRewardsContainer::RewardById(std::string_view id) const {
  for (const auto& container : Rewards)
    if (RewardSO* reward = container->GetReward(id)) return reward;
  return nullptr;
}

}  // namespace game
