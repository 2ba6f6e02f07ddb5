/*
 * Orders rewards by their place in `_rewardsOrdering`. A skin that is not listed borrows the place
 * of a listed skin with the same handler, or else that of `_notFoundSkinReward`. Rewards without a
 * place go to the end.
 */
#include "resources/rewards/RewardSortContainer.h"

#include "resources/views/RewardView.h"
#include "skins/ISkinReward.h"

namespace game {

REGISTER(RewardSortContainer)

namespace {

constexpr int kNowhere = -1;

const ISkinReward* AsSkin(const RewardSO& reward) { return dynamic_cast<const ISkinReward*>(&reward); }

}  // namespace

bool RewardSortContainer::IsBefore(const RewardSO& first, const RewardSO& other) const {
  const int firstIndex = IndexOfReward(first), otherIndex = IndexOfReward(other);
  // Skins that share a place go by weight, the heavier first: 5 before 2.
  if (firstIndex == otherIndex && AsSkin(first) && AsSkin(other)) return first.RewardWeight() > other.RewardWeight();
  return firstIndex < otherIndex;
}

void RewardSortContainer::Sort(std::vector<CommonRewardEntity*>& rewards) const {
  std::sort(rewards.begin(), rewards.end(),
            [&](const auto* a, const auto* b) { return IsBefore(*a->Reward(), *b->Reward()); });
}

void RewardSortContainer::Sort(std::vector<Ref<RewardView>>& views, bool withSiblingsChange) const {
  std::sort(views.begin(), views.end(),
            [&](const auto& a, const auto& b) { return IsBefore(*a->Reward(), *b->Reward()); });
  if (!withSiblingsChange) return;
  // Goes upwards from 0, so moving a view does not push aside those already placed.
  for (size_t i = 0; i < views.size(); ++i) views[i]->Owner().SetSiblingIndex(i);
}

int RewardSortContainer::PlaceOf(const RewardSO* reward) const {
  // Compares addresses, so the very asset must be listed, not another one with its id.
  const auto found = std::find(_rewardsOrdering.begin(), _rewardsOrdering.end(), reward);
  return found == _rewardsOrdering.end() ? kNowhere : int(found - _rewardsOrdering.begin());
}

int RewardSortContainer::IndexOfReward(const RewardSO& reward) const {
  int place = PlaceOf(&reward);
  const ISkinReward* skin = AsSkin(reward);
  if (place == kNowhere && skin) place = IndexOfSkin(*skin);
  // `kNowhere` is -1 and would sort to the front, so it becomes the largest int.
  return place == kNowhere ? std::numeric_limits<int>::max() : place;
}

int RewardSortContainer::IndexOfSkin(const ISkinReward& skin) const {
  // Empty entries are skipped, and the first listed skin whose handler is the same object decides.
  for (const auto& listed : _rewardsOrdering)
    if (const ISkinReward* other = listed ? AsSkin(*listed) : nullptr;
        other && &other->SkinHandler() == &skin.SkinHandler())
      return PlaceOf(listed);
  return _notFoundSkinReward ? PlaceOf(_notFoundSkinReward) : kNowhere;
}

}  // namespace game
