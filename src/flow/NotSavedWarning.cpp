#include "flow/NotSavedWarning.h"

#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/ui/events/EventSystem.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(NotSavedPopup)

namespace {

bool CanPlayerRead() {
  if (!GameStateManager::IsCreated() || !EventSystem::Current()) return false;
  const GameState state = GameStateManager::Instance().State();
  return state != GameState::None && state != GameState::Game && state != GameState::Finish &&
         ScreensManager::Instance().IsPlayerFree();
}

}  // namespace

void NotSavedWarning::Initialize() {
  CorvanelSave::Instance().OnSavingFailedEvent.Add(this, &NotSavedWarning::SavingFailed);
}

void NotSavedWarning::SavingFailed() {
  if (!std::exchange(_isTold, true)) Tell();
}

Task<> NotSavedWarning::Tell() {
  co_await Until(CanPlayerRead);
  ScreensManager::Instance().ShowPopup<NotSavedPopup>();
}

}  // namespace game
