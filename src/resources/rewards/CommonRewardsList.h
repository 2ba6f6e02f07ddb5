#pragma once
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

/// Rewards that belong together, as configurations hold them.
struct CommonRewardsListInfo {
  VALUE(CommonRewardsListInfo, Rewards)
  std::vector<CommonRewardEntity> Rewards;
};

/// Rewards to be handed out together. It works with copies, so that what configurations say stays as it is.
class CommonRewardsList : public Object {
 public:
  struct Entity {
    std::unique_ptr<CommonRewardEntity> Reward;
    const CommonRewardEntity* SourceReward;  // told apart by who it is
    double SourceValue;
  };
  CommonRewardsList() = default;
  explicit CommonRewardsList(const std::vector<CommonRewardEntity>& rewards) { AddRewards(rewards); }
  explicit CommonRewardsList(const CommonRewardsListInfo& info) : CommonRewardsList(info.Rewards) {}

  Event<> OnRewardsListChanged;

  const std::vector<Entity>& Entities() const { return _entities; }
  size_t Count() const { return _entities.size(); }
  CommonRewardEntity* FirstReward() const { return _entities.empty() ? nullptr : _entities.front().Reward.get(); }

  void SetRewards(const std::vector<CommonRewardEntity>& rewards);
  void AddReward(const CommonRewardEntity& source);
  void AddRewards(const std::vector<CommonRewardEntity>& rewards);
  /// To the amount of one that is there already, if any.
  void MergeReward(const CommonRewardEntity& target);
  void RemoveReward(const CommonRewardEntity& source);
  void ClearAllRewards();

  void CollectAll(const ResourceChangeInfo& changeInfo) const;
  void UnCollectAll(const ResourceChangeInfo& changeInfo) const;
  void UnCollectPredicate(const ResourceChangeInfo& changeInfo,
                          const std::function<bool(const CommonRewardEntity&)>& predicate) const;
  /// So many times what was put in.
  void SetMultiplier(double multiplier) const;
  /// So many times what it is now.
  void AddMultiplier(double multiplier) const;

 private:
  void AddRewardImpl(const CommonRewardEntity& source);
  std::vector<Entity> _entities;
};

}  // namespace game
