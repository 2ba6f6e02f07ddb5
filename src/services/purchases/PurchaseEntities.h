#pragma once
#include "core/loading/GameInitializeEntityBase.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/TimeInfo.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// Opens the store; nobody waits for it.
class InitializePurchasingGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(InitializePurchasingGameInitializeEntity, GameInitializeEntityBase)
 protected:
  Task<> Load() override;
};

/// So much time has gone by since the last purchase, or there was none.
class LastPurchaseDateCondition : public OneCommonConditionBase {
  FIELDS(LastPurchaseDateCondition, OneCommonConditionBase, _minTime)
 public:
  IConditionController* ConditionController() const override { return &MainGameBehaviour::Instance(); }

 private:
  bool IsSuccessImpl() const override;
  TimeInfo _minTime;
};

}  // namespace game
