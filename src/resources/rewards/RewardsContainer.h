#pragma once
#include "resources/rewards/RewardSO.h"

namespace game {

/// Names a set of rewards.
class RewardsContainerExt : public Object {
  FIELDS(RewardsContainerExt, Object)
 public:
  virtual std::vector<RewardSO*> RewardsEnumerable() const = 0;

  /// None when it is not among them.
  RewardSO* GetReward(std::string_view id) const;
  bool HasReward(std::string_view id) const { return GetReward(id); }
  /// The first of this class.
  template <class T>
  T* GetReward() const {
    return ListUtills::GetTElement<T>(RewardsEnumerable());
  }
  template <class T>
  bool HasReward() const {
    return GetReward<T>();
  }
};

class ListAllRewardsContainerExt : public RewardsContainerExt {
  FIELDS(ListAllRewardsContainerExt, RewardsContainerExt, _list)
 public:
  std::vector<RewardSO*> RewardsEnumerable() const override { return {_list.begin(), _list.end()}; }

 private:
  std::vector<Ref<RewardSO>> _list;
};

class SpecRewardAllContainerExt : public RewardsContainerExt {
  FIELDS(SpecRewardAllContainerExt, RewardsContainerExt, Reward)
 public:
  Ref<RewardSO> Reward;
  std::vector<RewardSO*> RewardsEnumerable() const override { return {Reward}; }
};

/// All rewards of other sets.
class GroupRewardsContainerExt : public RewardsContainerExt {
  FIELDS(GroupRewardsContainerExt, RewardsContainerExt, Rewards)
 public:
  std::vector<std::unique_ptr<RewardsContainerExt>> Rewards;
  std::vector<RewardSO*> RewardsEnumerable() const override;
};

/// Finds rewards by their ids.
class AllRewardsContainer : public Asset {
  FIELDS(AllRewardsContainer, Asset, Rewards)
 public:
  std::vector<std::unique_ptr<RewardsContainerExt>> Rewards;

  /// None when there is no such reward.
  RewardSO* RewardById(std::string_view id) const;
  /// None, too, when it is of another class.
  template <class T>
  T* GetReward(std::string_view id) const {
    return dynamic_cast<T*>(RewardById(id));
  }
  /// The first of this class.
  template <class T>
  T* GetRewardGeneric() const {
    for (const auto& container : Rewards)
      if (T* reward = container->GetReward<T>()) return reward;
    return nullptr;
  }
};

}  // namespace game
