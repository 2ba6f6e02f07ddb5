#include "levels/hud/LevelRaceProgressUiController.h"

#include "engine/ui/graphics/Image.h"
#include "levels/fights/LevelBonus.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(LevelRaceProgressUiController)

void LevelRaceProgressUiController::Show() {
  _level = LevelsManager::Instance().GetCurrentLevel<LevelBonus>();
  if (!_level) return;
  _root->SetActive(true);
  _currentFill = 0;
  _fillImage->SetFillAmount(0);
  _shown.Hear(_level->BonusFinishTrigger()->OnFinish, this, &LevelRaceProgressUiController::HideBar);
}

void LevelRaceProgressUiController::Hide() {
  _level = nullptr;
  HideBar();
}

void LevelRaceProgressUiController::OnFrame() {
  if (!_level) return;
  const float fill = 1 - _level->DistanceProgress();
  if (fill <= _currentFill) return;
  _currentFill = fill;
  _fillImage->SetFillAmount(fill);
}

}  // namespace game
