#pragma once
#include "resources/rewards/CurrencyRewards.h"
#include "resources/views/RewardUiExt.h"

namespace game {

/// Makes a view of a currency follow what the player has of it. Views of other rewards are left alone.
class CurrencyHandlerRewardUiExt : public RewardUiExt {
  FIELDS(CurrencyHandlerRewardUiExt, RewardUiExt)
 public:
  /// The view shows another balance.
  Event<> OnUpdateBalanceEvent;

  ICurrencyHandler* CurrencyHandler() const { return _currencyHandler; }
  void RefreshBalanceForce();

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;
  virtual void RefreshBalanceImpl(double balance, bool isAnimate) = 0;

 private:
  void OnUpdateBalance(const CurrencyUpdateData& data);

  Ref<ICurrencyHandler> _currencyHandler;
};

}  // namespace game
