#include "resources/counters/ScreensCurrenciesController.h"

#include "core/scene/ComplexTransform.h"
#include "resources/counters/CollectAnimateRewardViewExt.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(ScreensCurrenciesController)

bool ScreensCurrenciesController::PlayAnimation(const RewardSO& reward, CurrencyAnimationSpawnInfo spawnInfo) {
  ScreensManager::Instance().RefreshUniversalOrder();
  CollectAnimateRewardViewExt* counter = TryGet(reward);
  if (!counter) return false;
  if (SceneObject* root = GetSpawnRoot(spawnInfo.SpawnType)) spawnInfo.SpawnRoot = root;
  counter->PlayCurrencyAnimation(spawnInfo);
  return true;
}

CollectAnimateRewardViewExt* ScreensCurrenciesController::TryGet(const RewardSO& reward) const {
  const auto found = _controllers.find(RewardKey(reward));
  if (found == _controllers.end()) return nullptr;
  const auto best = [&](bool mustBeSeen) {
    CollectAnimateRewardViewExt* best = nullptr;
    for (size_t i = found->second.size(); i-- > 0;) {
      CollectAnimateRewardViewExt* one = found->second[i];
      if (!one || (mustBeSeen && !one->CounterView().Owner().IsActive())) continue;
      if (!best || one->AnimationPriority() > best->AnimationPriority()) best = one;
    }
    return best;
  };
  CollectAnimateRewardViewExt* seen = best(true);
  return seen ? seen : best(false);
}

const ScreensCurrenciesController::SpawnInfo* ScreensCurrenciesController::TryGetSpawnInfo(
    CurrencyAnimationSpawnType type) const {
  const auto found =
      std::find_if(_spawnInfos.begin(), _spawnInfos.end(), [&](const SpawnInfo& one) { return one.Type == type; });
  return found == _spawnInfos.end() ? nullptr : &*found;
}

SceneObject* ScreensCurrenciesController::GetSpawnRoot(CurrencyAnimationSpawnType type) const {
  const SpawnInfo* info = TryGetSpawnInfo(type);
  return info ? info->SpawnTransform : nullptr;
}

void ScreensCurrenciesController::Bounce(const RewardSO& reward) const {
  if (CollectAnimateRewardViewExt* counter = TryGet(reward)) counter->Bounce();
}

void ScreensCurrenciesController::SwitchPanelActivity(const RewardSO& reward, bool isActive,
                                                      const std::string& activityKey) const {
  CollectAnimateRewardViewExt* counter = TryGet(reward);
  if (counter && counter->CounterView().ComplexRoot())
    counter->CounterView().ComplexRoot()->Activity().SetValue(activityKey, isActive);
}

void ScreensCurrenciesController::RegisterController(CollectAnimateRewardViewExt& counter) {
  _controllers[RewardKey(*counter.CounterView().Reward())].emplace_back(&counter);
}

void ScreensCurrenciesController::UnRegisterController(CollectAnimateRewardViewExt& counter) {
  // Not by its key: at the game's end the looks of rewards, which know the keys, are gone before the counters.
  for (auto& [key, counters] : _controllers) {
    const auto found = std::find(counters.begin(), counters.end(), &counter);
    if (found == counters.end()) continue;
    counters.erase(found);
    return;
  }
}

std::string ScreensCurrenciesController::RewardKey(const RewardSO& reward) {
  const auto* key = reward.UiInfo().GetExt<AnimationKeyUiInfo>();
  return key ? key->AnimationKey : std::string(reward.Class().name);
}

}  // namespace game
