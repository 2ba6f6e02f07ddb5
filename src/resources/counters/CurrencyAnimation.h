#pragma once
#include "resources/rewards/RewardSO.h"
#include "screens/ScreensManager.h"

namespace game {

class CurrencyUiController;

/// Icons of a reward that fly to its counter.
struct CurrencyAnimationSpawnInfo {
  Ref<RewardSO> Reward;
  double Value = 0;
  glm::vec3 SpawnPosition{0};       // in the interface
  Callback<> FirstCollideCallback;  // when the first icon has arrived
  Callback<> AnimationCallback;     // when all have

  void InvokeFullCallback() const {
    FirstCollideCallback();
    AnimationCallback();
  }
};

/// Knows the counters that can be seen.
class ScreensCurrenciesController : public ScreenManagerExt {
  FIELDS(ScreensCurrenciesController, ScreenManagerExt, _spawnRoot)
 public:
  /// Without a counter for the reward both callbacks come at once.
  static void PlayAnimation(const CurrencyAnimationSpawnInfo& spawnInfo);
  /// None where screens have no counters, as in some galleries.
  static ScreensCurrenciesController* Current() {
    return ScreensManager::Instance().Exts().GetExt<ScreensCurrenciesController>();
  }

  /// The most important one for this kind of reward, among equals the latest.
  CurrencyUiController* TryGet(const RewardSO& reward) const;
  void RegisterController(CurrencyUiController& counter);
  void UnRegisterController(CurrencyUiController& counter);
  SceneObject* SpawnRoot() const { return _spawnRoot; }

 private:
  Ref<SceneObject> _spawnRoot;
  std::vector<Ref<CurrencyUiController>> _controllers;
};

}  // namespace game
