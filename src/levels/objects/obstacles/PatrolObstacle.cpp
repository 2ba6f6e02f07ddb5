#include "levels/objects/obstacles/PatrolObstacle.h"

#include "characters/movement/MovementControllerBase.h"
#include "characters/movement/MovementImplementationBase.h"
#include "characters/movement/PatrolController.h"
#include "engine/animation/Animator.h"

namespace game {

REGISTER(PatrolObstacle)
REGISTER(CameraObstacle)
REGISTER(PatrolObstacleExt)
REGISTER(PatrolAnimatorObstacleExt)

namespace {

void Begin(MovementControllerBase& movement, PatrolController& patrol, bool isManualControlRotate) {
  movement.Initialize();
  patrol.Initialize();
  movement.SetIsManualControlRotate(isManualControlRotate);
  patrol.ContinuePatrol();
}

/// Whoever is switched off stands still at once.
void SwitchPatrol(PatrolController& patrol, bool isActive, bool hasBegun) {
  patrol.SwitchActive(isActive);
  if (!hasBegun) return;
  if (isActive)
    patrol.ContinuePatrol();
  else
    patrol.BreakPatrol();
}

}  // namespace

// ---- Obstacles

void PatrolObstacle::StartPatrol(bool isManualControlRotate) {
  Begin(*_movementController, *_patrolController, isManualControlRotate);
}

void PatrolObstacle::Start() {
  StartPatrol(false);
  ObstacleBase::Start();
}

void CameraObstacle::Start() {
  ObstacleBase::Start();
  StartPatrol(true);
}

void PatrolObstacle::OnFrame() {
  ObstacleBase::OnFrame();
  if (IsActive() && IsInitialized()) _patrolController->UpdatePatrol();
}

void PatrolObstacle::SwitchActive(bool isActive) {
  ObstacleBase::SwitchActive(isActive);
  SwitchPatrol(*_patrolController, isActive, IsInitialized());
}

void PatrolObstacle::Halt() { _patrolController->BreakPatrol(); }

// ---- Extensions

void PatrolObstacleExt::InitializeImpl() { Begin(*_movementController, *_patrolController, true); }

void PatrolObstacleExt::Refresh(float) {
  if (Obstacle().IsActive()) _patrolController->UpdatePatrol();
}

void PatrolObstacleExt::SwitchActive(bool isActive) {
  SwitchPatrol(*_patrolController, isActive, Obstacle().IsInitialized());
}

void PatrolAnimatorObstacleExt::InitializeImpl() {
  const auto* patrol = dynamic_cast<PatrolObstacle*>(&Obstacle());
  _movementImpl = patrol ? patrol->MovementController()->Implementation() : nullptr;
  if (_movementImpl)
    _heard.Hear(_movementImpl->IsMoving.OnValueChangedEvent, this, &PatrolAnimatorObstacleExt::SetIsMoving);
}

void PatrolAnimatorObstacleExt::SetIsMoving(bool isMoving) {
  constexpr NameId kIsMoving = IsMovingParameter;
  _animator->SetBool(kIsMoving, isMoving);
}

}  // namespace game
