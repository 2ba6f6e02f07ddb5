#pragma once
#include "resources/views/RewardSpawner.h"
#include "ui/ScreenComponentCaller.h"

namespace game {

/// Shows the reward within the view by views of other kinds.
class SpawnRewardUiExt : public RewardUiExt {
  FIELDS(SpawnRewardUiExt, RewardUiExt, _rewardSpawner)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Needed<RewardSpawner> _rewardSpawner;
};

/// Drives the screen components within the view.
class CallerRewardUiExt : public RewardUiExt {
  FIELDS(CallerRewardUiExt, RewardUiExt, _caller)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  ScreenComponentCaller _caller;
};

}  // namespace game
