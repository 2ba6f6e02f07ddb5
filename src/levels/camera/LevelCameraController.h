#pragma once
#include "core/lifecycle/ControllerBase.h"

namespace game {

class BoundsContainer;
class CameraController;
class Character;
class LevelBase;
class LevelMap;

/// Leads a level's camera rig. The level takes it through its own steps.
class LevelCameraControllerBase : public ControllerBase<LevelBase> {
  FIELDS(LevelCameraControllerBase, ControllerBase<LevelBase>, _cameraPoint, _boundsContainer)
 public:
  virtual void OnPhysicsStep() {}
  virtual void StartFight() {}

 protected:
  void InitializeImpl() override;

  Ref<Transform> _cameraPoint;            // what the rig follows
  Ref<BoundsContainer> _boundsContainer;  // the level's map says it where none is named
  Ref<game::CameraController> _cameraController;
  Ref<Character> _player;  // the one at the level's start
};

/// Follows the player's weapon as far as the level goes. Where a touch starts the level and the rig has a way of
/// looking for the menu, the player himself is seen until then. One that starts by itself is seen whole from its first
/// moment.
class LevelCameraController : public LevelCameraControllerBase {
  FIELDS(LevelCameraController, LevelCameraControllerBase)
 public:
  void OnPhysicsStep() override { RefreshCameraPoint(); }
  void StartFight() override;

 protected:
  void InitializeImpl() override;

 private:
  void RefreshCameraPoint();
  void TurnPlayer(float angle);

  Ref<LevelMap> _map;
  float _fightAngle = 0;  // of the player, where the menu has turned him
};

}  // namespace game
