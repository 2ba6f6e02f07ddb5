#include "resources/counters/CurrencyHandlerRewardUiExt.h"

#include "resources/views/RewardView.h"

namespace game {

REGISTER(CurrencyHandlerRewardUiExt)

void CurrencyHandlerRewardUiExt::InitializeImpl() {
  auto* reward = dynamic_cast<ICurrencyReward*>(View().Reward());
  if (!reward) return;
  _currencyHandler = &reward->CurrencyHandler();
  _heard.Hear(_currencyHandler->UpdateBalance(), this, &CurrencyHandlerRewardUiExt::OnUpdateBalance);
  RefreshBalanceForce();
}

void CurrencyHandlerRewardUiExt::DisposeImpl() {
  OnUpdateBalanceEvent.Clear();
  _currencyHandler = nullptr;
}

void CurrencyHandlerRewardUiExt::RefreshBalanceForce() {
  if (_currencyHandler) RefreshBalanceImpl(_currencyHandler->Balance(), false);
}

void CurrencyHandlerRewardUiExt::OnUpdateBalance(const CurrencyUpdateData& data) {
  RefreshBalanceImpl(data.newBalance, !data.isForce);
  OnUpdateBalanceEvent();
}

}  // namespace game
