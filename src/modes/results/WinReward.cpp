#include "modes/results/WinReward.h"

#include "core/save/CorvanelSave.h"
#include "levels/provider/LevelsSaveData.h"
#include "resources/currencies/Currencies.h"

namespace game {

void WinReward::Owe(double coins) {
  PayOwed();
  if (coins <= 0) return;
  if (auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>())
    levels->OwedReward = {levels->OwedReward.Number + 1, coins};
}

void WinReward::SetPaid() {
  const auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>();
  auto* wallet = CorvanelSave::Instance().GetData<MainCurrencySaveData>();
  if (levels && wallet) wallet->PaidReward = levels->OwedReward.Number;
}

void WinReward::PayOwed() {
  const auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>();
  const auto* wallet = CorvanelSave::Instance().GetData<MainCurrencySaveData>();
  if (!levels || !wallet || wallet->PaidReward == levels->OwedReward.Number) return;
  SetPaid();
  CoinsCurrencyHandler::Instance().AddResource(levels->OwedReward.Coins, ResourceChangeInfo::At("WinScreen"));
}

}  // namespace game
