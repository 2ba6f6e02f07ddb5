#pragma once
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "screens/ScreensManager.h"

namespace game {

class CurrencyUiController;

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
  bool PlayAnimation(RewardSO& reward, CurrencyAnimationSpawnInfo spawnInfo);

  /// The most important one that can be seen, among equals the latest; when none can, the same of all.
  CurrencyUiController* TryGet(RewardSO& reward) const;
  /// None when this type has no root.
  SceneObject* GetSpawnRoot(CurrencyAnimationSpawnType type) const;

  void RegisterController(CurrencyUiController& counter);
  void UnRegisterController(CurrencyUiController& counter);
  /// Rewards of one key share their counters.
  static std::string RewardKey(RewardSO& reward);

 private:
  std::vector<SpawnInfo> _spawnInfos;

  std::map<std::string, std::vector<Ref<CurrencyUiController>>> _controllers;
};

}  // namespace game
