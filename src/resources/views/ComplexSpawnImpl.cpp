#include "resources/views/ComplexSpawnImpl.h"

#include "skins/ISkinReward.h"

namespace game {

REGISTER(ComplexSpawnImpl)
REGISTER(DefaultComplexSpawnImpl)
REGISTER(RewardAssemblyTypeComplexSpawnImpl)
REGISTER(RewardTypeComplexSpawnImpl)
REGISTER(SkinComplexSpawnImpl)
REGISTER(TypeComplexSpawnImpl)

bool RewardAssemblyTypeComplexSpawnImpl::CanSpawn(const CommonRewardEntity& rewardEntity) const {
  return &rewardEntity.Reward()->Class() == &_reward->Class();
}
bool RewardTypeComplexSpawnImpl::CanSpawn(const CommonRewardEntity& rewardEntity) const {
  return rewardEntity.Reward()->RewardType() == _reward->RewardType();
}
bool SkinComplexSpawnImpl::CanSpawn(const CommonRewardEntity& rewardEntity) const {
  return dynamic_cast<const ISkinReward*>(rewardEntity.Reward());
}
bool TypeComplexSpawnImpl::CanSpawn(const CommonRewardEntity& rewardEntity) const {
  return &rewardEntity.Reward()->Class() == _type.Info();
}

}  // namespace game
