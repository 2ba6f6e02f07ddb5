#include "modes/results/ResultRewardUiController.h"

#include "levels/provider/LevelsManager.h"
#include "modes/results/ResultShowInfos.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ResultRewardUiController)

void ResultRewardUiController::Show() {
  const auto info = std::dynamic_pointer_cast<ResultScreenShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  const bool isPaidOnce = level && level->LevelType() == LevelTypes::Arena;
  _currentAmount = info->RewardAmount * float(isPaidOnce ? 1 : info->KilledEnemiesCount);
  if (_rewardText) _rewardText->SetText(_rewardTextFormat, _currentAmount);
  for (const auto& text : _enemiesTexts) text->SetText(_enemiesTextFormat, info->KilledEnemiesCount);
}

void ResultRewardUiController::Collect(float multiplier) {
  _reward.SetValue(double(_currentAmount * multiplier));
  _reward.Collect(ResourceChangeInfo::At(VisualRoot()->Placement()));
}

}  // namespace game
