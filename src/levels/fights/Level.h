#pragma once
#include "levels/camera/LevelCameraController.h"
#include "levels/fights/LevelBase.h"

namespace game {

/// A level of the story: won when no enemy is left, lost with the player's life.
class Level : public LevelBase {
  FIELDS(Level, LevelBase, _levelCameraController)
 public:
  void OnFieldsSet() override;
  void OnPhysicsStep() override;

 protected:
  void InitializeImpl() override;
  void StartLevelImpl() override;
  void DisposeImpl() override;
  void CharacterOnKilled(Character& character) override;

 private:
  std::unique_ptr<LevelCameraControllerBase> _levelCameraController;
};

}  // namespace game
