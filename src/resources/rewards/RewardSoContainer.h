#pragma once
#include "core/lifecycle/Singleton.h"
#include "resources/rewards/RewardSO.h"

namespace game {

/// What the game keeps of a reward while it runs.
class RewardSoEntity : public Object {
 public:
  explicit RewardSoEntity(RewardSO& reward) : _reward(&reward) {}
  RewardSO& Reward() const { return *_reward; }

 private:
  Ref<RewardSO> _reward;
};

/// Keeps them by the rewards' ids.
class RewardSoContainer : public Singleton<RewardSoContainer> {
 public:
  RewardSoEntity& GetEntity(RewardSO& reward) {
    auto& entity = _entities[reward.Id()];
    if (!entity) entity = reward.NewEntity();
    return *entity;
  }

 private:
  std::map<std::string, std::unique_ptr<RewardSoEntity>> _entities;
};

}  // namespace game
