#pragma once
#include "levels/objects/obstacles/ObstacleBase.h"

namespace engine {
class Animator;
}

namespace game {

class MovementControllerBase;
class MovementImplementationBase;
class PatrolController;

/// Goes from point to point while it is on.
class PatrolObstacle : public ObstacleBase {
  FIELDS(PatrolObstacle, ObstacleBase, _movementController, _patrolController)
 public:
  game::MovementControllerBase* MovementController() const { return _movementController; }
  game::PatrolController* PatrolController() const { return _patrolController; }

  void SwitchActive(bool isActive) override;
  void Halt() override;
  void OnFrame() override;

 protected:
  void Start() override;
  void StartPatrol(bool isManualControlRotate);

 private:
  Ref<game::MovementControllerBase> _movementController;
  Ref<game::PatrolController> _patrolController;
};

/// Stands, and turns from point to point.
class CameraObstacle : public PatrolObstacle {
  FIELDS(CameraObstacle, PatrolObstacle)
 protected:
  void Start() override;
};

/// Lets any obstacle patrol.
class PatrolObstacleExt : public ObstacleExtBase {
  FIELDS(PatrolObstacleExt, ObstacleExtBase, _movementController, _patrolController)
 public:
  void Refresh(float deltaTime) override;
  void SwitchActive(bool isActive) override;

 protected:
  void InitializeImpl() override;

 private:
  Ref<MovementControllerBase> _movementController;
  Ref<PatrolController> _patrolController;
};

/// Tells an animator whether the patrol walks.
class PatrolAnimatorObstacleExt : public ObstacleExtBase {
  FIELDS(PatrolAnimatorObstacleExt, ObstacleExtBase, _animator)
 public:
  static constexpr const char* IsMovingParameter = "IsMoving";

 protected:
  void InitializeImpl() override;

 private:
  void SetIsMoving(bool isMoving);

  Ref<Animator> _animator;
  Ref<MovementImplementationBase> _movementImpl;
};

}  // namespace game
