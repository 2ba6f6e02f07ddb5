#include "resources/views/exts/NestedRewardUiExts.h"

namespace game {

REGISTER(SpawnRewardUiExt)
REGISTER(CallerRewardUiExt)

void SpawnRewardUiExt::InitializeImpl() { _rewardSpawner->Spawn(*View().RewardEntity(), View().VisualRoot()); }
void SpawnRewardUiExt::DisposeImpl() { _rewardSpawner->DeSpawn(); }

void CallerRewardUiExt::InitializeImpl() {
  _caller.SetDefaultRoot(View().Owner());
  _caller.Show(View().VisualRoot());
}
void CallerRewardUiExt::DisposeImpl() { _caller.Hide(); }

}  // namespace game
