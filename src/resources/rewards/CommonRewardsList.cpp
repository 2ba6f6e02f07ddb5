/*
 * Keeps working copies of rewards, each with the address of its source and the amount it came
 * with. The editing methods add and remove entries through `AddRewardImpl` and `RemoveRewardImpl`,
 * which tell the extensions entry by entry, and then fire `OnRewardsListChanged` for the change as
 * a whole. Collecting and multiplying work on the copies, so the sources keep their amounts.
 */
#include "resources/rewards/CommonRewardsList.h"

#include "core/config/GameConfigsProvider.h"
#include "resources/rewards/RewardSortContainer.h"

namespace game {

REGISTER(CommonRewardsListExt)

CommonRewardsList::CommonRewardsList() {
  // One that comes late is told what is there already.
  Exts.OnExtAddedEvent.Add(this, [this](CommonRewardsListExt& ext) {
    for (const CommonRewardListEntity& one : _entities) ext.AddReward(one);
  });
  Exts.Create();
}

CommonRewardsList::CommonRewardsList(const CommonRewardsList& other) : CommonRewardsList() {
  // Starts from `SourceValue`: an entry of 50 multiplied to 100 is copied as 50. The source's
  // address is kept, so `RemoveReward` with the same source works on the new list too.
  for (const CommonRewardListEntity& one : other._entities)
    _entities.push_back({std::make_unique<CommonRewardEntity>(one.Reward->Reward(), one.SourceValue), one.SourceReward,
                         one.SourceValue});
}

std::vector<CommonRewardEntity*> CommonRewardsList::Rewards() const {
  std::vector<CommonRewardEntity*> rewards;
  for (const CommonRewardListEntity& one : _entities) rewards.push_back(one.Reward.get());
  return rewards;
}

void CommonRewardsList::Dispose() {
  // Extensions go first, while the entries they were told of still exist. They get no
  // `RemoveReward` for the entries cleared next.
  Exts.Dispose();
  _entities.clear();
}

void CommonRewardsList::AddRewardImpl(const CommonRewardEntity& source) {
  // The address of `source` is what `RemoveSource` compares later, so removing needs the very same
  // object, not an equal one.
  const auto& added = _entities.emplace_back(
      CommonRewardListEntity{std::make_unique<CommonRewardEntity>(source), &source, source.Value()});
  for (CommonRewardsListExt* ext : Exts.Exts()) ext->AddReward(added);
}
void CommonRewardsList::RemoveRewardImpl(size_t index) {
  // Told before the erase, while the reference to the entry still holds.
  for (CommonRewardsListExt* ext : Exts.Exts()) ext->RemoveReward(_entities[index]);
  _entities.erase(_entities.begin() + ptrdiff_t(index));
}
void CommonRewardsList::RemoveSource(const CommonRewardEntity& source) {
  // Removes the first entry made from this source. If it was added twice, the other stays; an
  // unknown source changes nothing.
  for (size_t i = 0; i < _entities.size(); ++i)
    if (_entities[i].SourceReward == &source) return RemoveRewardImpl(i);
}
// Works from the back, so no entry has to move up and extensions see the last one go first.
void CommonRewardsList::ClearRewards() {
  while (!_entities.empty()) RemoveRewardImpl(_entities.size() - 1);
}

void CommonRewardsList::SetRewards(const std::vector<CommonRewardEntity>& rewards) {
  ClearRewards();
  AddRewards(rewards);
  OnRewardsListChanged();  // after the additions now the whole
}
void CommonRewardsList::SetReward(const CommonRewardEntity& reward) {
  ClearRewards();
  AddReward(reward);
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
  // Matches by reward asset, whatever source an entry came from. Merging 20 into an entry of 50
  // makes it 70; only a reward without a match becomes an entry of its own.
  const auto same = std::find_if(_entities.begin(), _entities.end(), [&](const CommonRewardListEntity& one) {
    return one.Reward->Reward() == target.Reward();
  });
  if (same == _entities.end())
    AddRewardImpl(target);
  else
    same->Reward->SetValue(same->Reward->Value() + target.Value());
  OnRewardsListChanged();
}

void CommonRewardsList::RemoveReward(const CommonRewardEntity& source) {
  RemoveSource(source);
  OnRewardsListChanged();
}
void CommonRewardsList::RemoveRewards(const std::vector<CommonRewardEntity>& sources) {
  for (const CommonRewardEntity& source : sources) RemoveSource(source);
  OnRewardsListChanged();
}
void CommonRewardsList::ClearAllRewards() {
  ClearRewards();
  OnRewardsListChanged();
}

// Without a container here or in the configuration the order stays as it is. Entries that rank
// equal may change places, as std::sort does not keep their order.
void CommonRewardsList::SortByContainer(const RewardSortContainer* container) {
  if (!container) container = GameConfigsProvider::Instance().GetConfig<RewardSortContainer>();
  if (!container) return;
  std::sort(_entities.begin(), _entities.end(), [&](const CommonRewardListEntity& a, const CommonRewardListEntity& b) {
    return container->IsBefore(*a.Reward->Reward(), *b.Reward->Reward());
  });
}

// Only extensions added to the working copies can forbid a collect here, since those of the
// sources were not copied.
void CommonRewardsList::CollectAll(const ResourceChangeInfo& changeInfo) const {
  for (const CommonRewardListEntity& one : _entities) one.Collect(changeInfo);
}
void CommonRewardsList::TryPlayAnimation(const RewardAnimationInfo& animationInfo,
                                         const CurrencyAnimationSpawnInfo& spawnInfo) const {
  // Each entry starts a flight of its own with the same `spawnInfo`, so the callbacks belong to
  // each flight and not to the list as a whole.
  for (const CommonRewardListEntity& one : _entities) one.Reward->TryPlayAnimation(animationInfo, spawnInfo);
}
void CommonRewardsList::UnCollectAll(const ResourceChangeInfo& changeInfo) const {
  for (const CommonRewardListEntity& one : _entities) one.Reward->UnCollect(changeInfo);
}
void CommonRewardsList::UnCollectPredicate(const ResourceChangeInfo& changeInfo,
                                           const std::function<bool(const CommonRewardEntity&)>& predicate) const {
  for (const CommonRewardListEntity& one : _entities)
    if (predicate(*one.Reward)) one.Reward->UnCollect(changeInfo);
}

// Counts from the source amount, so a later call replaces an earlier one: 50 with 2 and then 3
// ends at 150.
void CommonRewardsList::SetMultiplier(double multiplier) const {
  for (const CommonRewardListEntity& one : _entities) one.Reward->SetValue(one.SourceValue * multiplier);
}
// Counts from the present amount, so calls build up: 50 with 2 and then 3 ends at 300.
void CommonRewardsList::AddMultiplier(double multiplier) const {
  for (const CommonRewardListEntity& one : _entities) one.Reward->SetValue(one.Reward->Value() * multiplier);
}

}  // namespace game
