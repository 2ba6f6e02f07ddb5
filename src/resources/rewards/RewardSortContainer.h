#pragma once
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

class RewardView;
struct ISkinReward;

/// The order in which rewards are shown.
class RewardSortContainer : public Asset {
  FIELDS(RewardSortContainer, Asset, _rewardsOrdering, _notFoundSkinReward)
 public:
  /// Whether the first one comes before the other. What the order doesn't name comes last; of skins of one kind, the
  /// heavier one first.
  bool IsBefore(const RewardSO& first, const RewardSO& other) const;

  void Sort(std::vector<CommonRewardEntity*>& rewards) const;
  /// In their layout, too, when that is wanted.
  void Sort(std::vector<Ref<RewardView>>& views, bool withSiblingsChange) const;

 private:
  int IndexOfReward(const RewardSO& reward) const;
  int IndexOfSkin(const ISkinReward& skin) const;
  int PlaceOf(const RewardSO* reward) const;

  std::vector<Ref<RewardSO>> _rewardsOrdering;  // one skin stands for all of its kind
  Ref<RewardSO> _notFoundSkinReward;            // stands for skins of a kind that is not there
};

}  // namespace game
