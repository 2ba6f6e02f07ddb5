#include "resources/counters/ScreensCurrenciesController.h"

#include "resources/counters/CurrencyUiController.h"

namespace game {

REGISTER(ScreensCurrenciesController)

bool ScreensCurrenciesController::PlayAnimation(RewardSO& reward, CurrencyAnimationSpawnInfo spawnInfo) {
  ScreensManager::Instance().RefreshUniversalOrder();
  CurrencyUiController* counter = TryGet(reward);
  if (!counter) return false;
  if (SceneObject* root = GetSpawnRoot(spawnInfo.SpawnType)) spawnInfo.SpawnRoot = root;
  counter->AnimationController().Play(spawnInfo);
  return true;
}

CurrencyUiController* ScreensCurrenciesController::TryGet(RewardSO& reward) const {
  const auto found = _controllers.find(RewardKey(reward));
  if (found == _controllers.end()) return nullptr;
  const auto best = [&](bool isActive) {
    CurrencyUiController* best = nullptr;
    for (size_t i = found->second.size(); i-- > 0;)
      if (CurrencyUiController* one = found->second[i]; one && (!isActive || one->Owner().IsActive()) &&
                                                        (!best || one->AnimationPriority() > best->AnimationPriority()))
        best = one;
    return best;
  };
  CurrencyUiController* seen = best(true);
  return seen ? seen : best(false);
}

SceneObject* ScreensCurrenciesController::GetSpawnRoot(CurrencyAnimationSpawnType type) const {
  const auto found =
      std::find_if(_spawnInfos.begin(), _spawnInfos.end(), [&](const SpawnInfo& one) { return one.Type == type; });
  return found == _spawnInfos.end() ? nullptr : found->SpawnTransform;
}

void ScreensCurrenciesController::RegisterController(CurrencyUiController& counter) {
  _controllers[RewardKey(counter.InfoReward())].emplace_back(&counter);
}
void ScreensCurrenciesController::UnRegisterController(CurrencyUiController& counter) {
  auto& counters = _controllers[RewardKey(counter.InfoReward())];
  if (const auto found = std::find(counters.begin(), counters.end(), &counter); found != counters.end())
    counters.erase(found);
}

std::string ScreensCurrenciesController::RewardKey(RewardSO& reward) { return std::string(reward.Class().name); }

}  // namespace game
