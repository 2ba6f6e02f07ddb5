#include "modes/results/ResultRewardUiController.h"

#include "levels/provider/LevelsManager.h"
#include "modes/results/ResultShowInfos.h"
#include "modes/results/WinReward.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ResultRewardUiController)

void ResultRewardUiController::Show() {
  const auto info = std::dynamic_pointer_cast<ResultScreenShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  _currentAmount = info->Coins(level ? level->LevelType() : LevelTypes::Normal);
  _paidSwitcher.SwitchActivity(_currentAmount > 0);
  if (_rewardText) _rewardText->SetText(_rewardTextFormat, _currentAmount);
  for (const auto& text : _enemiesTexts) text->SetText(_enemiesTextFormat, info->KilledEnemiesCount);
}

void ResultRewardUiController::Collect(float multiplier) {
  _reward.SetValue(double(_currentAmount * multiplier));
  _reward.Collect(ResourceChangeInfo::At(VisualRoot()->Placement()));
  WinReward::SetPaid();
}

void ResultRewardUiController::CollectAnimated(float multiplier, const Callback<>& callback) {
  if (_currentAmount <= 0) return callback();
  _reward.SetValue(double(_currentAmount * multiplier));
  _rewardText->SetText(_rewardTextFormat, _currentAmount * multiplier);  // a video has made it more
  CurrencyAnimationSpawnInfo flight(_rewardText->GetTransform().Position(), _reward);
  flight.AnimationCallback = callback;
  flight.ShouldBlockUi = true;
  WinReward::SetPaid();
  _reward.TryPlayAnimation({RewardCollectType::Immediate, ResourceChangeInfo::At(VisualRoot()->Placement())}, flight);
}

}  // namespace game
