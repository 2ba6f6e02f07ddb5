#include "characters/movement/MovementControllerBase.h"

#include "characters/movement/MovementImplementationBase.h"

namespace game {

REGISTER(MovementControllerBase)
REGISTER(PhysicsMovementController)
REGISTER(TransformMovementController)

void MovementControllerBase::Initialize() {
  BindOwn(_implementation);
  SetNewImplementation(_implementation);
  ControlPoint = _controlPoint ? _controlPoint.Get() : &GetTransform();
  SetCurrentMoveSpeed(_moveSpeed);
  CurrentRotationSpeed = _rotationSpeed;
  ResetDefaultRotationTarget(true);
}

void MovementControllerBase::SetNewImplementation(MovementImplementationBase* implementation) {
  if (_currentImplementation) _currentImplementation->Dispose();
  _currentImplementation = implementation;
  if (implementation) implementation->Initialize(*this);
}

void MovementControllerBase::Dispose() {
  SwitchActivity(false, true);
  SetEnabled(false);
  if (_currentImplementation) _currentImplementation->Dispose();
}

void MovementControllerBase::Stop() {
  SetMoveSpeed(glm::vec3(0), -1);
  if (_currentImplementation) _currentImplementation->Stop();
}

void MovementControllerBase::MoveToPoint(const glm::vec3& point, float minDistance, bool shouldCheck) {
  glm::vec3 available = point;
  if (shouldCheck && _currentImplementation && !_currentImplementation->CanMove(point, available)) return;
  MinTargetDistance = minDistance < 0 ? _movingAccuracy : minDistance;
  MoveTarget = available;
}

void MovementControllerBase::FullMovingToPoint(const glm::vec3& point, float minDistance) {
  MoveToPoint(point, minDistance, true);
  RotationTarget = point;
}

void MovementControllerBase::ResetDefaultRotationTarget(bool shouldSetAsTarget) {
  if (shouldSetAsTarget) RotateToDefault();
}

void MovementControllerBase::SwitchActivity(bool isActive, bool) {
  if (_currentImplementation) _currentImplementation->SwitchActivity(isActive);
}

void MovementControllerBase::SetNewMoveSpeed(float speed) {
  if (_implementation) _implementation->RefreshMoveSpeed(speed);
}

void MovementControllerBase::SetCurrentMoveSpeed(float speed) {
  _currentMoveSpeed = speed;
  SetNewMoveSpeed(speed);
}

bool MovementControllerBase::IsReachMovingTarget() const {
  return !_currentImplementation || _currentImplementation->IsReachMovingTarget();
}
bool MovementControllerBase::IsReachFacingTarget() const {
  return !_currentImplementation || _currentImplementation->IsReachFacingTarget();
}
bool MovementControllerBase::IsManualControlRotate() const {
  return _currentImplementation && _currentImplementation->IsManualControlRotate;
}
void MovementControllerBase::SetIsManualControlRotate(bool isManual) {
  if (_currentImplementation) _currentImplementation->IsManualControlRotate = isManual;
}

// ---- What moves

void PhysicsMovementController::Stop() {
  MovementControllerBase::Stop();
  if (_rigidbody) _rigidbody->Stop();
}

void PhysicsMovementController::SwitchActivity(bool isActive, bool shouldChangePhysics) {
  MovementControllerBase::SwitchActivity(isActive, shouldChangePhysics);
  if (_rigidbody) _rigidbody->SetKinematic(!isActive);
}

void PhysicsMovementController::SetMoveSpeed(const glm::vec3& speed, float animationSpeed) {
  MovementControllerBase::SetMoveSpeed(speed, animationSpeed);
  if (_rigidbody) _rigidbody->SetVelocity(speed);
}

void TransformMovementController::SetMoveSpeed(const glm::vec3& speed, float animationSpeed) {
  MovementControllerBase::SetMoveSpeed(speed, animationSpeed);
  Transform& root = _root ? *_root : GetTransform();
  root.SetPosition(root.Position() + speed * Time::Delta());
}

}  // namespace game
