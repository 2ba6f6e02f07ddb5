#include "levels/exts/StartLevelExt.h"

#include "core/states/GameStateManager.h"
#include "ui/input/CommonInputReader.h"

namespace game {

REGISTER(StartLevelExt)

void StartLevelExt::InitializeImpl() {
  _inputReader->Initialize();
  _inputReader->OnPointerDownEvent.Add(this, &StartLevelExt::OnPointerDown);
}

void StartLevelExt::DisposeImpl() {
  _inputReader->Dispose();
  _inputReader->OnPointerDownEvent.Remove(this, &StartLevelExt::OnPointerDown);
}

void StartLevelExt::OnPointerDown(const glm::vec2&) {
  _inputReader->OnPointerDownEvent.Remove(this, &StartLevelExt::OnPointerDown);
  GameStateManager::Instance().SetState(GameState::Game);
}

}  // namespace game
