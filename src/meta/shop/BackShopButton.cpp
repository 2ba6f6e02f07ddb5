/*
 * Leaves the shop by setting the local game state to its current main state; without a manager
 * found in Create, no state is set.
 */
#include "meta/shop/BackShopButton.h"

#include "flow/LocalGameStateManager.h"

namespace game {

REGISTER(BackShopButton)

void BackShopButton::Create() {
  ButtonBase::Create();
  _localGameStateManager = GameStateManager::SpecificInstance<LocalGameStateManager>();
}

void BackShopButton::Click() {
  ButtonBase::Click();
  if (_localGameStateManager) _localGameStateManager->SetState(_localGameStateManager->CurrentMainState());
}

}  // namespace game
