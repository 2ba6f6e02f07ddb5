#include "resources/views/RewardSpawner.h"

#include "core/pools/PoolUtils.h"
#include "engine/text/Sprite.h"
#include "resources/ResourceUtils.h"
#include "resources/rewards/RewardSortContainer.h"
#include "resources/views/EditorRewardUiElement.h"
#include "ui/GuiUtils.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

REGISTER(RewardSpawner)
REGISTER(ListedRewardSpawner)
REGISTER(RewardViewSpawnInfo)
REGISTER(SpecificRewardSpawner)
REGISTER(ComplexRewardViewSpawnInfo)

RewardView* RewardSpawner::RewardViewBySO(const RewardSO& reward) const {
  for (RewardView* view : RewardsUis())
    if (view->Reward() == &reward) return view;
  return nullptr;
}

void RewardSpawner::Spawn(const std::vector<CommonRewardEntity*>& rewards, ICanvasVisual* visual) {
  for (CommonRewardEntity* reward : rewards) Spawn(*reward, visual);
  FinishSpawn();
}
void RewardSpawner::Spawn(std::vector<CommonRewardEntity>& rewards, ICanvasVisual* visual) {
  std::vector<CommonRewardEntity*> all;
  for (CommonRewardEntity& reward : rewards) all.push_back(&reward);
  Spawn(all, visual);
}

void RewardSpawner::RefreshRewards() const {
  for (RewardView* view : RewardsUis()) view->Refresh();
}
void RewardSpawner::Collect(const ResourceChangeInfo& changeInfo) const {
  for (RewardView* view : RewardsUis()) view->Collect(changeInfo);
}

void RewardSpawner::TryPlayAnimation(const RewardAnimationInfo& animationInfo,
                                     const CurrencyAnimationSpawnInfo& spawnInfo) const {
  for (RewardView* view : RewardsUis()) view->TryPlayAnimation(animationInfo, spawnInfo);
}

const RewardUiInfo& ListedRewardSpawner::InfoOf(const CommonRewardEntity& reward) const {
  return ResourceUtils::GetUiInfo(*reward.Reward(), Tag, OverrideInfo, InfoId, OverrideByReward);
}

std::vector<RewardView*> ListedRewardSpawner::RewardsUis() const {
  std::vector<RewardView*> views;
  for (const auto& view : _rewardsUis)
    if (view) views.push_back(view);
  return views;
}

void ListedRewardSpawner::DeSpawn(RewardView& element) {
  const auto found = std::find(_rewardsUis.begin(), _rewardsUis.end(), &element);
  if (found == _rewardsUis.end()) return;
  _rewardsUis.erase(found);
  Release(element);
}
void ListedRewardSpawner::DeSpawn(const CommonRewardEntity& reward) {
  for (RewardView* view : RewardsUis())
    if (view->RewardEntity() == &reward) return DeSpawn(*view);
}
void ListedRewardSpawner::DeSpawn() {
  for (const auto& view : std::exchange(_rewardsUis, {}))
    if (view) Release(*view);
}

void ListedRewardSpawner::ApplyInfoTag(const std::string& tag) {
  Tag = tag;
  for (RewardView* view : RewardsUis()) view->ApplyUiInfoTag(tag);
}

RewardView* RewardViewSpawnInfo::Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) {
  const RewardUiInfo& info = InfoOf(reward);
  if (!info.UIElement()) return nullptr;
  RewardView& view = PoolUtils::GetFromPool(*info.UIElement(), &Root->Owner());
  view.Initialize(reward, visual, &info);
  return _rewardsUis.emplace_back(&view);
}

void RewardViewSpawnInfo::FinishSpawn() {
  if (_sorter) _sorter->Sort(_rewardsUis, true);
  GuiUtils::ForceRefresh(SizeFitters);
}

void RewardViewSpawnInfo::Release(RewardView& view) {
  view.Dispose();
  PoolUtils::ReturnObject(view);
}

RewardView* SpecificRewardSpawner::Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) {
  _rewardView->Initialize(reward, visual, &InfoOf(reward));
  return _rewardsUis.emplace_back(_rewardView);
}
void SpecificRewardSpawner::Spawn(const std::vector<CommonRewardEntity*>& rewards, ICanvasVisual* visual) {
  if (!rewards.empty()) Spawn(*rewards.front(), visual);
}

std::vector<RewardView*> ComplexRewardViewSpawnInfo::RewardsUis() const {
  std::vector<RewardView*> views;
  for (const auto& info : _complexInfos) ListUtills::Add(views, info.Spawner->RewardsUis());
  return views;
}

RewardView* ComplexRewardViewSpawnInfo::Spawn(CommonRewardEntity& reward, ICanvasVisual* visual) {
  for (const auto& info : _complexInfos)
    if (info.Impl->CanSpawn(reward)) return info.Spawner->Spawn(reward, visual);
  return nullptr;
}

void ComplexRewardViewSpawnInfo::FinishSpawn() {
  for (const auto& info : _complexInfos) info.Spawner->FinishSpawn();
}
void ComplexRewardViewSpawnInfo::DeSpawn(RewardView& element) {
  for (const auto& info : _complexInfos) info.Spawner->DeSpawn(element);
}
void ComplexRewardViewSpawnInfo::DeSpawn(const CommonRewardEntity& reward) {
  for (const auto& info : _complexInfos) info.Spawner->DeSpawn(reward);
}
void ComplexRewardViewSpawnInfo::DeSpawn() {
  for (const auto& info : _complexInfos) info.Spawner->DeSpawn();
}
void ComplexRewardViewSpawnInfo::ApplyInfoTag(const std::string& tag) {
  for (const auto& info : _complexInfos) info.Spawner->ApplyInfoTag(tag);
}

}  // namespace game
