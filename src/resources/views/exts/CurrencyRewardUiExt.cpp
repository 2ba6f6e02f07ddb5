#include "resources/views/exts/CurrencyRewardUiExt.h"

#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(CurrencyRewardUiExt)

Task<> CurrencyRewardUiExt::Collect() {
  CurrencyAnimationSpawnInfo info;
  info.ControllerKey = _currencyAnimationKey;
  info.IsGamePosition = _isGamePosition;
  info.ShouldOverrideSpawnCount = _shouldOverrideSpawnCount;
  return View().TryPlayAnimationTask(RewardAnimationInfo::None(), info);
}

}  // namespace game
