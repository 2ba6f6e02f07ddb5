#include "services/purchases/PurchaseEntities.h"

#include "core/time/CommonDateManager.h"
#include "services/purchases/InAppManager.h"

namespace game {

REGISTER(InitializePurchasingGameInitializeEntity)
REGISTER(LastPurchaseDateCondition)

Task<> InitializePurchasingGameInitializeEntity::Load() {
  InAppManager::Instance().InitializePurchasing();
  co_await GameInitializeEntityBase::Load();
}

bool LastPurchaseDateCondition::IsSuccessImpl() const {
  return CommonDateManager::Instance().Now() - InAppManager::Instance().LastPurchaseDate() > _minTime.Time();
}

}  // namespace game
