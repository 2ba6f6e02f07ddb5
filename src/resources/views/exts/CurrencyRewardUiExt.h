#pragma once
#include "resources/views/RewardUiExt.h"

namespace game {

/// When the reward is handed over, its icons fly to the counter. They only show it: the view gives the reward.
class CurrencyRewardUiExt : public RewardUiExt {
  FIELDS(CurrencyRewardUiExt, RewardUiExt, _currencyAnimationKey, _isGamePosition, _shouldOverrideSpawnCount)
 public:
  [[clang::coro_wrapper]] Task<> Collect() override;

 private:
  std::string _currencyAnimationKey;
  bool _isGamePosition = false;
  bool _shouldOverrideSpawnCount = true;
};

}  // namespace game
