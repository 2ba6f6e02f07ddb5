#include "resources/conditions/CurrencyBalanceCondition.h"

#include "resources/currencies/ICurrencyHandler.h"

namespace game {

REGISTER(CurrencyBalanceCondition)

ICurrencyHandler* CurrencyBalanceCondition::Handler() const {
  return dynamic_cast<ICurrencyHandler*>(_currency->BaseHandler());
}
IConditionController* CurrencyBalanceCondition::ConditionController() const { return Handler(); }
bool CurrencyBalanceCondition::IsSuccessImpl() const {
  const ICurrencyHandler* handler = Handler();
  return handler && _balanceRange.IsInside(handler->Balance());
}

}  // namespace game
