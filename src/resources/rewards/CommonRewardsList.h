#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

class CommonRewardsList;
class RewardSortContainer;

/// Rewards that belong together, as configurations hold them.
struct CommonRewardsListInfo {
  VALUE(CommonRewardsListInfo, Rewards)
  std::vector<CommonRewardEntity> Rewards;
};

/// One reward of a list: a copy to work with, and what it was made from.
struct CommonRewardListEntity {
  std::unique_ptr<CommonRewardEntity> Reward;
  const CommonRewardEntity* SourceReward;  // told apart by who it is
  double SourceValue;

  void Collect(const ResourceChangeInfo& changeInfo) const { Reward->Collect(changeInfo); }
};

/// Follows what is in a list.
class CommonRewardsListExt : public StagedHostExt<CommonRewardsList> {
  FIELDS(CommonRewardsListExt, Object)
 public:
  virtual void AddReward(const CommonRewardListEntity& /*entity*/) {}
  virtual void RemoveReward(const CommonRewardListEntity& /*entity*/) {}

 protected:
  CommonRewardsList& List() const { return *Host(); }
};

/// Rewards to be handed out together. It works with copies, so that what configurations say stays as it is.
class CommonRewardsList : public Object {
 public:
  CommonRewardsList();
  explicit CommonRewardsList(const std::vector<CommonRewardEntity>& rewards) : CommonRewardsList() {
    SetRewards(rewards);
  }
  explicit CommonRewardsList(const CommonRewardsListInfo& info) : CommonRewardsList(info.Rewards) {}
  /// As it was before anything was multiplied.
  CommonRewardsList(const CommonRewardsList& other);
  CommonRewardsList& operator=(const CommonRewardsList&) = delete;

  Event<> OnRewardsListChanged;
  ExtController<CommonRewardsListExt> Exts{this};

  const std::vector<CommonRewardListEntity>& Entities() const { return _entities; }
  std::vector<CommonRewardEntity*> Rewards() const;
  size_t Count() const { return _entities.size(); }
  CommonRewardEntity& operator[](size_t index) const { return *_entities.at(index).Reward; }
  CommonRewardEntity* FirstReward() const { return _entities.empty() ? nullptr : _entities.front().Reward.get(); }

  /// Its extensions work from here to `Dispose`, which leaves the list empty.
  void Initialize() { Exts.Initialize(); }
  void Dispose();

  void SetRewards(const std::vector<CommonRewardEntity>& rewards);
  void SetReward(const CommonRewardEntity& reward);
  void AddReward(const CommonRewardEntity& source);
  void AddRewards(const std::vector<CommonRewardEntity>& rewards);
  /// To the amount of one that is there already, if any.
  void MergeReward(const CommonRewardEntity& target);
  void RemoveReward(const CommonRewardEntity& source);
  void RemoveRewards(const std::vector<CommonRewardEntity>& sources);
  void ClearAllRewards();
  /// Without an order, as the game shows rewards everywhere.
  void SortByContainer(const RewardSortContainer* container = nullptr);

  void CollectAll(const ResourceChangeInfo& changeInfo) const;
  void TryPlayAnimation(const RewardAnimationInfo& animationInfo, const CurrencyAnimationSpawnInfo& spawnInfo) const;
  void UnCollectAll(const ResourceChangeInfo& changeInfo) const;
  void UnCollectPredicate(const ResourceChangeInfo& changeInfo,
                          const std::function<bool(const CommonRewardEntity&)>& predicate) const;
  /// So many times what was put in.
  void SetMultiplier(double multiplier) const;
  /// So many times what it is now.
  void AddMultiplier(double multiplier) const;

 private:
  void AddRewardImpl(const CommonRewardEntity& source);
  void RemoveRewardImpl(size_t index);
  void RemoveSource(const CommonRewardEntity& source);
  void ClearRewards();

  std::vector<CommonRewardListEntity> _entities;
};

}  // namespace game
