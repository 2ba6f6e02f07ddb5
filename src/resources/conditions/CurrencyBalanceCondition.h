#pragma once
#include "core/utils/MinMax.h"
#include "resources/rewards/RewardSO.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

struct ICurrencyHandler;

/// The player has so much of a currency, both ends included.
class CurrencyBalanceCondition : public OneCommonConditionBase {
  FIELDS(CurrencyBalanceCondition, OneCommonConditionBase, _currency, _balanceRange)
 public:
  IConditionController* ConditionController() const override;

 private:
  ICurrencyHandler* Handler() const;
  bool IsSuccessImpl() const override;
  Ref<RewardSO> _currency;
  MinMaxDouble _balanceRange = MinMaxDouble::All();
};

}  // namespace game
