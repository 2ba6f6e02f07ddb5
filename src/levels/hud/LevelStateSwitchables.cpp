#include "levels/hud/LevelStateSwitchables.h"

#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(LevelStateSwitchableUiElement)
REGISTER(LevelStateSwitchableController)

void LevelStateSwitchableController::Show() {
  CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  if (!level) return;
  _shown.Hear(level->CurrentState.OnValueChangedEvent, this, &LevelStateSwitchableController::Apply);
  _shown.Hear(level->OnLevelDisposed, this, &LevelStateSwitchableController::Forget);
  Apply(level->CurrentState.Value());
}

}  // namespace game
