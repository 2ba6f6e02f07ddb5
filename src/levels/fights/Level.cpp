#include "levels/fights/Level.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "levels/camera/CameraController.h"

namespace game {

REGISTER(Level)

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

void Level::LoseWith(Character& player) {
  CameraController()->SetCurrentTarget(player.CenterPoint());
  CameraController()->SetNewCameraInfo(CameraTypes::PlayerKilled);
  FinishLevel(false);
}

void Level::CharacterOnKilled(Character& character) {
  if (CharactersLevelExt()->IsPlayer(character)) {
    LoseWith(character);
  } else if (Characters().size() == 1) {
    Character& winner = *Characters().front();
    winner.SetImmortally(true);
    CameraController()->SetCurrentTarget(winner.CenterPoint());
    CameraController()->SetNewCameraInfo(CameraTypes::PlayerWon);
    FinishLevel(true);
    Celebrate(&winner);
  }
}

// Wherever the last throw has left him.
Task<> Level::Celebrate(Ref<Character> winner) {
  co_await Seconds(0.5);
  if (!winner) co_return;
  winner->SetCharacterState(CharacterState::Idle);
  winner->SwitchConstraints(true);
  winner->GetTransform().SetAngles({0, 20, 0});
  winner->CharacterAnimator()->SetTrigger("Win");
}

}  // namespace game
