#include "modes/results/WinReward.h"

#include "core/save/CorvanelSave.h"
#include "levels/provider/LevelsSaveData.h"
#include "resources/currencies/Currencies.h"

namespace game {

void WinReward::Owe(double coins) {
  PayOwed();
  if (auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>()) levels->OwedReward = coins;
}

void WinReward::SetPaid() {
  if (auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>()) levels->OwedReward = 0;
}

void WinReward::PayOwed() {
  auto* levels = CorvanelSave::Instance().GetData<LevelsSaveDataMain>();
  if (levels && levels->OwedReward > 0)
    CoinsCurrencyHandler::Instance().AddResource(std::exchange(levels->OwedReward, 0),
                                                 ResourceChangeInfo::At("win_screen"));
}

}  // namespace game
