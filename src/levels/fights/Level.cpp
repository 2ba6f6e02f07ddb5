#include "levels/fights/Level.h"

#include "characters/Character.h"

namespace game {

REGISTER(Level)

void Level::OnFieldsSet() {
  if (!_levelCameraController) throw std::invalid_argument("levelCameraController is missing; who leads the camera?");
}

void Level::InitializeImpl() {
  LevelBase::InitializeImpl();
  _levelCameraController->Initialize(*this);
}

void Level::DisposeImpl() {
  LevelBase::DisposeImpl();
  _levelCameraController->Dispose();
}

void Level::StartLevelImpl() {
  LevelBase::StartLevelImpl();
  StartFight();
  _levelCameraController->StartFight();
}

void Level::OnPhysicsStep() {
  if (_levelCameraController->IsInitialize()) _levelCameraController->OnPhysicsStep();
}

void Level::CharacterOnKilled(Character& character) {
  if (IsLevelFinished()) return;
  if (CharactersLevelExt()->IsPlayer(character)) {
    LoseWith(character);
  } else if (Characters().size() == 1) {
    WinWith(*Characters().front(), &character);
  }
}

}  // namespace game
