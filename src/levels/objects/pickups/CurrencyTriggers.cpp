#include "levels/objects/pickups/CurrencyTriggers.h"

#include "analytics/AnalyticsKeys.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(MainCurrencyTrigger)
REGISTER(KeyCurrencyTrigger)
REGISTER(LockKeyTrigger)

void MainCurrencyTrigger::Collect() {
  PlayerDamagedTrigger::Collect();
  _reward.Collect({_placement, PurposeKey, AnalyticsKeys::PurchaseType::Free});
}

void KeyCurrencyTrigger::Start() {
  PlayerDamagedTrigger::Start();
  if (Level() && Level()->LastLevelInfo().IsKeyCollected) Owner().SetActive(false);
}

void KeyCurrencyTrigger::Collect() {
  PlayerDamagedTrigger::Collect();
  if (Level()) Level()->SetKeyCollected(true);
  _reward.Collect({_placement, PurposeKey, AnalyticsKeys::PurchaseType::Free});
}

void LockKeyTrigger::Collect() {
  PlayerDamagedTrigger::Collect();
  OnCollected();
}

}  // namespace game
