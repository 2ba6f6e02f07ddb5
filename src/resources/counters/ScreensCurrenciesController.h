#pragma once
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "screens/ScreensManager.h"

namespace game {

class CollectAnimateRewardViewExt;

/// Knows the counters of all screens, and which of them a reward flies to.
class ScreensCurrenciesController : public ScreenManagerExt {
  FIELDS(ScreensCurrenciesController, ScreenManagerExt, _spawnInfos)
 public:
  struct SpawnInfo {
    VALUE(SpawnInfo, Type, SpawnTransform)
    CurrencyAnimationSpawnType Type = CurrencyAnimationSpawnType::Default;
    Ref<SceneObject> SpawnTransform;
  };

  /// False, and nothing happens, when there is no counter for the reward.
  bool PlayAnimation(const CurrencyAnimationSpawnInfo& spawnInfo) {
    return PlayAnimation(*spawnInfo.RewardEntity.Reward(), spawnInfo);
  }
  bool PlayAnimation(const RewardSO& reward, CurrencyAnimationSpawnInfo spawnInfo);

  /// The most important one that can be seen, among equals the latest; when none can, the same of all.
  CollectAnimateRewardViewExt* TryGet(const RewardSO& reward) const;
  const SpawnInfo* TryGetSpawnInfo(CurrencyAnimationSpawnType type) const;
  /// None when this type has no root.
  SceneObject* GetSpawnRoot(CurrencyAnimationSpawnType type) const;
  void Bounce(const RewardSO& reward) const;
  /// One say of several in whether the counter is there.
  void SwitchPanelActivity(const RewardSO& reward, bool isActive, const std::string& activityKey) const;

  void RegisterController(CollectAnimateRewardViewExt& counter);
  void UnRegisterController(CollectAnimateRewardViewExt& counter);
  /// Rewards of one key share their counters.
  static std::string RewardKey(const RewardSO& reward);

 private:
  std::vector<SpawnInfo> _spawnInfos;

  std::map<std::string, std::vector<Ref<CollectAnimateRewardViewExt>>> _controllers;
};

}  // namespace game
