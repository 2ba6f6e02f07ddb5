#include "levels/exts/StartLevelExt.h"

#include "core/states/GameStateManager.h"
#include "ui/input/CommonInputReader.h"

namespace game {

REGISTER(StartLevelExt)

void StartLevelExt::InitializeImpl() {
  _inputReader->Initialize();
  _heard.Hear(_inputReader->OnPointerDownEvent, this, &StartLevelExt::OnPointerDown);
}

void StartLevelExt::DisposeImpl() { _inputReader->Dispose(); }

void StartLevelExt::OnPointerDown(const glm::vec2&) {
  _heard.End();
  GameStateManager::Instance().SetState(GameState::Game);
}

}  // namespace game
