/*
 * Runs the life of a resource widget: its extensions are created once, then initialized and
 * disposed with each binding.
 */
#include "resources/overlay/ResourceContainerView.h"

namespace game {

REGISTER(ResourceContainerViewExt)
REGISTER(ResourceContainerView)

std::vector<CommonRewardEntity*> ResourceContainerView::RewardsEntities() const {
  std::vector<CommonRewardEntity*> entities;
  for (const auto& entity : _rewardsEntities) entities.push_back(entity.get());
  return entities;
}

void ResourceContainerView::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  for (const auto* list : {&_ext1, &_ext2, &_ext3}) _exts.AddExts(*list);
  _exts.Create();
}

// Entities are appended, so Dispose must come before another binding.
void ResourceContainerView::Initialize(const std::vector<RewardSO*>& rewards, ICanvasVisual* visualRoot) {
  TryCreate();
  _visualRoot = visualRoot;
  _rewards = rewards;
  for (RewardSO* reward : rewards) _rewardsEntities.push_back(std::make_unique<CommonRewardEntity>(reward, 0));
  // Extensions start last because they may read the root, rewards and entities set above.
  _exts.Initialize();
}

void ResourceContainerView::Dispose() {
  // Extensions stop first, while that data still exists.
  _exts.Dispose();
  _rewardsEntities.clear();
  _visualRoot = nullptr;
  _rewards.clear();
}

}  // namespace game
