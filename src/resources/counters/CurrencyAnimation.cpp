#include "resources/counters/CurrencyAnimation.h"

#include "resources/counters/CurrencyUiController.h"

namespace game {

REGISTER(ScreensCurrenciesController)

void ScreensCurrenciesController::PlayAnimation(const CurrencyAnimationSpawnInfo& spawnInfo) {
  const ScreensCurrenciesController* current = Current();
  CurrencyUiController* counter = current ? current->TryGet(*spawnInfo.Reward) : nullptr;
  if (counter)
    counter->AnimationController().Play(spawnInfo, current->SpawnRoot());
  else
    spawnInfo.InvokeFullCallback();
}

CurrencyUiController* ScreensCurrenciesController::TryGet(const RewardSO& reward) const {
  CurrencyUiController* best = nullptr;
  for (const auto& counter : _controllers)
    if (counter && &counter->InfoReward().Class() == &reward.Class() && counter->Owner().IsActive() &&
        (!best || counter->AnimationPriority() >= best->AnimationPriority()))
      best = counter;
  return best;
}

void ScreensCurrenciesController::RegisterController(CurrencyUiController& counter) {
  _controllers.emplace_back(&counter);
}
void ScreensCurrenciesController::UnRegisterController(CurrencyUiController& counter) {
  std::erase_if(_controllers, [&](const auto& one) { return !one || one == &counter; });
}

}  // namespace game
