/*
 * Rewards made of other rewards. A group collects all its entities, while its `Reward` picks one,
 * by chance or as remembered under the group's id. A list stands for a single entity: it chooses
 * on first need, keeps the choice in `_currentReward`, and drops it after collecting or
 * uncollecting, so that the next question chooses again.
 */
#include "resources/rewards/BundleRewards.h"

#include "engine/maths/Random.h"

namespace game {

REGISTER(GroupRewardSO)
REGISTER(ListRewardSO)

namespace {

/// What groups remember, by their ids, as long as the program runs.
std::map<std::string, std::string>& RememberedIds() {
  static std::map<std::string, std::string> ids;
  return ids;
}

bool IsAvailable(const CommonRewardEntity& entity) { return entity.Reward() && entity.Reward()->CanCollect(); }

}  // namespace

CommonRewardEntity* GroupRewardSO::Reward() {
  if (_rewards.empty()) return nullptr;
  if (!_shouldRememberReward) return &_rewards[size_t(Random::Range(0, int(_rewards.size())))];
  // Makes an empty entry for a new id. Groups with the same `_groupId` share one entry, and
  // writing to this reference updates it.
  std::string& remembered = RememberedIds()[_groupId];
  for (CommonRewardEntity& entity : _rewards)
    if (IsAvailable(entity) && !remembered.empty() && entity.Reward()->Id() == remembered) return &entity;
  // Reached when no available entity has the remembered id. The first available one in list order
  // takes its place; with none, the memory is emptied.
  const auto next = std::find_if(_rewards.begin(), _rewards.end(), IsAvailable);
  remembered = next == _rewards.end() ? "" : next->Reward()->Id();
  return next == _rewards.end() ? nullptr : &*next;
}

// The amount asked for is ignored, as each entity brings its own.
void GroupRewardSO::CollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  for (CommonRewardEntity& entity : _rewards) entity.Collect(changeInfo);
}
void GroupRewardSO::UnCollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  for (const CommonRewardEntity& entity : _rewards) entity.UnCollect(changeInfo);
}

bool ListRewardSO::Has() const {
  if (!_currentReward) RefreshReward();
  return _currentReward;
}

void ListRewardSO::RefreshReward() const {
  std::vector<const CommonRewardEntity*> available;
  for (const CommonRewardEntity& entity : _rewards)
    if (IsAvailable(entity)) available.push_back(&entity);
  // With nothing available, a random list drops its choice and an ordered one keeps what it had.
  // The default steps in only if no choice is left.
  if (!available.empty())
    _currentReward = available[_isRandom ? size_t(Random::Range(0, int(available.size()))) : 0];
  else if (_isRandom)
    _currentReward = nullptr;
  if (!_currentReward && _defaultReward.Reward()) _currentReward = &_defaultReward;
}

const CommonRewardEntity* ListRewardSO::GetRewardForId(std::string_view id) const {
  for (const CommonRewardEntity& entity : _rewards)
    if (entity.Reward() && entity.Reward()->Id() == id) return &entity;
  return _defaultReward.Reward() && _defaultReward.Reward()->Id() == id ? &_defaultReward : nullptr;
}

void ListRewardSO::CollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  if (!Has()) return;
  // `Collect` is not const but the choice is, so a copy collects. Listeners and extensions do not
  // come along with it.
  CommonRewardEntity(*_currentReward).Collect(changeInfo);
  _currentReward = nullptr;
}
void ListRewardSO::UnCollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  if (!Has()) return;
  _currentReward->UnCollect(changeInfo);
  _currentReward = nullptr;
}

}  // namespace game
