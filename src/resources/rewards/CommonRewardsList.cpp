#include "resources/rewards/CommonRewardsList.h"

namespace game {

void CommonRewardsList::AddRewardImpl(const CommonRewardEntity& source) {
  _entities.push_back({std::make_unique<CommonRewardEntity>(source), &source, source.Value()});
}

void CommonRewardsList::SetRewards(const std::vector<CommonRewardEntity>& rewards) {
  _entities.clear();
  AddRewards(rewards);
}
void CommonRewardsList::AddReward(const CommonRewardEntity& source) {
  AddRewardImpl(source);
  OnRewardsListChanged();
}
void CommonRewardsList::AddRewards(const std::vector<CommonRewardEntity>& rewards) {
  for (const CommonRewardEntity& source : rewards) AddRewardImpl(source);
  OnRewardsListChanged();
}

void CommonRewardsList::MergeReward(const CommonRewardEntity& target) {
  const auto same = std::find_if(_entities.begin(), _entities.end(),
                                 [&](const Entity& one) { return one.Reward->Reward() == target.Reward(); });
  if (same == _entities.end())
    AddRewardImpl(target);
  else
    same->Reward->SetValue(same->Reward->Value() + target.Value());
  OnRewardsListChanged();
}

void CommonRewardsList::RemoveReward(const CommonRewardEntity& source) {
  const auto found =
      std::find_if(_entities.begin(), _entities.end(), [&](const Entity& one) { return one.SourceReward == &source; });
  if (found != _entities.end()) _entities.erase(found);
  OnRewardsListChanged();
}
void CommonRewardsList::ClearAllRewards() {
  _entities.clear();
  OnRewardsListChanged();
}

void CommonRewardsList::CollectAll(const ResourceChangeInfo& changeInfo) const {
  for (const Entity& one : _entities) one.Reward->Collect(changeInfo);
}
void CommonRewardsList::UnCollectAll(const ResourceChangeInfo& changeInfo) const {
  for (const Entity& one : _entities) one.Reward->UnCollect(changeInfo);
}
void CommonRewardsList::UnCollectPredicate(const ResourceChangeInfo& changeInfo,
                                           const std::function<bool(const CommonRewardEntity&)>& predicate) const {
  for (const Entity& one : _entities)
    if (predicate(*one.Reward)) one.Reward->UnCollect(changeInfo);
}

void CommonRewardsList::SetMultiplier(double multiplier) const {
  for (const Entity& one : _entities) one.Reward->SetValue(one.SourceValue * multiplier);
}
void CommonRewardsList::AddMultiplier(double multiplier) const {
  for (const Entity& one : _entities) one.Reward->SetValue(one.Reward->Value() * multiplier);
}

}  // namespace game
