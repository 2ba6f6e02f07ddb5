#pragma once
#include "resources/looks/OverrideRewardInfo.h"
#include "resources/rewards/CommonRewardsList.h"
#include "resources/views/ComplexSpawnImpl.h"
#include "resources/views/RewardView.h"

namespace game {

class CustomContentSizeFitter;
class RewardSortContainer;

/// Shows rewards as a group of views. Screens and extensions hold one by value of their asset and say only when:
///
///   _spawner->Spawn(rewards, VisualRoot());      _spawner->Collect(changeInfo);      _spawner->DeSpawn();
class RewardSpawner : public Object {
  FIELDS(RewardSpawner, Object)
 public:
  virtual std::vector<RewardView*> RewardsUis() const = 0;
  RewardView* RewardViewBySO(const RewardSO& reward) const;

  /// None when the reward has no view here. Several are followed by `FinishSpawn`.
  virtual RewardView* Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) = 0;
  virtual void Spawn(const std::vector<CommonRewardEntity*>& rewards, ICanvasVisual* visual);
  void Spawn(std::vector<CommonRewardEntity>& rewards, ICanvasVisual* visual);
  void Spawn(const CommonRewardsList& rewards, ICanvasVisual* visual) { Spawn(rewards.Rewards(), visual); }
  /// Brings order into what was spawned one by one.
  virtual void FinishSpawn() = 0;

  virtual void DeSpawn(RewardView& element) = 0;
  virtual void DeSpawn(const CommonRewardEntity& reward) = 0;
  virtual void DeSpawn() = 0;

  /// Those that are there and those to come.
  virtual void ApplyInfoTag(const std::string& tag) = 0;
  void RefreshRewards() const;
  void Collect(const ResourceChangeInfo& changeInfo) const;
  void TryPlayAnimation(const RewardAnimationInfo& animationInfo, const CurrencyAnimationSpawnInfo& spawnInfo) const;
};

/// Has views of its own, with looks that may differ from the rewards' usual ones.
class ListedRewardSpawner : public RewardSpawner {
  FIELDS(ListedRewardSpawner, RewardSpawner, Tag, OverrideInfo, InfoId, OverrideByReward)
 public:
  std::string Tag;
  RewardUiInfo OverrideInfo;  // comes before the reward's own look
  std::string InfoId;         // under which what comes out of that is kept; its own for each use
  std::vector<OverrideRewardInfo> OverrideByReward;

  std::vector<RewardView*> RewardsUis() const override;
  void DeSpawn(RewardView& element) override;
  void DeSpawn(const CommonRewardEntity& reward) override;
  void DeSpawn() override;
  void ApplyInfoTag(const std::string& tag) override;

 protected:
  const RewardUiInfo& InfoOf(const CommonRewardEntity& reward) const;
  virtual void Release(RewardView& view) { view.Dispose(); }

  std::vector<Ref<RewardView>> _rewardsUis;
};

/// Takes a view from the pool for each reward, out of the template that the reward's look names.
class RewardViewSpawnInfo : public ListedRewardSpawner {
  FIELDS(RewardViewSpawnInfo, ListedRewardSpawner, Root, SizeFitters, _sorter)
 public:
  Ref<RectTransform> Root;
  std::vector<Ref<CustomContentSizeFitter>> SizeFitters;

  using RewardSpawner::Spawn;
  RewardView* Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) override;
  void FinishSpawn() override;

 protected:
  void Release(RewardView& view) override;

 private:
  Ref<RewardSortContainer> _sorter;
};

/// Has one view, which shows the first reward.
class SpecificRewardSpawner : public ListedRewardSpawner {
  FIELDS(SpecificRewardSpawner, ListedRewardSpawner, _rewardView)
 public:
  using RewardSpawner::Spawn;
  RewardView* Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) override;
  void Spawn(const std::vector<CommonRewardEntity*>& rewards, ICanvasVisual* visual) override;
  void FinishSpawn() override {}

 private:
  Ref<RewardView> _rewardView;
};

/// Leaves each reward to the first of several spawners that is there for it.
class ComplexRewardViewSpawnInfo : public RewardSpawner {
  FIELDS(ComplexRewardViewSpawnInfo, RewardSpawner, _complexInfos)
 public:
  struct ComplexSpawnInfo {
    VALUE(ComplexSpawnInfo, Spawner, Impl)
    Needed<RewardSpawner> Spawner;
    std::unique_ptr<ComplexSpawnImpl> Impl = std::make_unique<DefaultComplexSpawnImpl>();
  };

  std::vector<RewardView*> RewardsUis() const override;
  using RewardSpawner::Spawn;
  RewardView* Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) override;
  void FinishSpawn() override;
  void DeSpawn(RewardView& element) override;
  void DeSpawn(const CommonRewardEntity& reward) override;
  void DeSpawn() override;
  void ApplyInfoTag(const std::string& tag) override;

 private:
  std::vector<ComplexSpawnInfo> _complexInfos;
};

}  // namespace game
