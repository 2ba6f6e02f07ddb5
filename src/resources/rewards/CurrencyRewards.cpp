/*
 * Registers the concrete rewards whose classes are written out in the header.
 */
#include "resources/rewards/CurrencyRewards.h"

namespace game {

REGISTER(CoinsCurrencyReward)
REGISTER(KeysCurrencyReward)
REGISTER(PremiumCurrencyRewardSO)
REGISTER(StealthBarCurrencyReward)
REGISTER(DummyReward)

}  // namespace game
