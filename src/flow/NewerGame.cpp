#include "flow/NewerGame.h"

#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "flow/GameManager.h"
#include "screens/ScreensManager.h"

namespace game {
namespace {

bool IsFreeInMenu() {
  const GameState state = GameStateManager::IsCreated() ? GameStateManager::Instance().State() : GameState::None;
  return (state == GameState::Menu || state == GameState::Revive) && ScreensManager::Instance().IsPlayerFree();
}

}  // namespace

void NewerGame::Initialize() { CorvanelSave::Instance().OnOutdatedEvent.Add(this, &NewerGame::TakeOver); }

Task<> NewerGame::TakeOver() {
  co_await Until(IsFreeInMenu);
  // He may have logged out meanwhile.
  if (CorvanelSave::Instance().IsOutdated()) GameManager::TryRestartGame();
}

}  // namespace game
