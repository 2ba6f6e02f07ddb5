/*
 * Hears game state changes from Show on, and applies the current state at once without waiting for
 * one.
 */
#include "ui/switchables/StateSwitchables.h"

namespace game {

REGISTER(GameStateSwitchableUiElement)
REGISTER(GameStateSwitchableController)

void GameStateSwitchableController::Show() {
  _shown.Hear(GameStateManager::Instance().OnGameStateChanged, this, &GameStateSwitchableController::Apply);
  Apply(GameStateManager::Instance().State());
}

}  // namespace game
