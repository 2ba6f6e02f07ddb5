#include "characters/movement/MovementImplementationBase.h"

namespace game {

REGISTER(MovementImplementationBase)

void MovementImplementationBase::Initialize(MovementControllerBase& controller) {
  _movementController = &controller;
  CurrentRotationAxis = _rotationAxis;
  _isReachMovingTarget = _isReachFacingTarget = false;
  controller.SwitchActivity(true, true);
  SwitchActivity(true);
  SetEnabled(true);
}

void MovementImplementationBase::Dispose() { SetEnabled(false); }

void MovementImplementationBase::Stop() {
  if (_movementController) _movementController->MoveToPoint(_movementController->ControlPoint->Position(), -1, true);
}

void MovementImplementationBase::OnFrame() {
  if (!_isActive || !_movementController || !_movementController->ControlPoint) return;
  if (_movementController->MayMove()) UpdateMovement(Time::Delta());
}

void MovementImplementationBase::UpdateMovement(float deltaTime) {
  constexpr float kNear = 0.1f;  // what is nearer has no direction
  MovementControllerBase& controller = *_movementController;
  Transform& point = *controller.ControlPoint;
  const glm::vec3 place = (_customMoveRoot ? *_customMoveRoot : point).Position();
  const glm::vec3 look = VectorUtills::CorrectAxis(controller.RotationTarget - place, CurrentRotationAxis);
  const glm::vec3 way = VectorUtills::CorrectAxis(controller.MoveTarget - place, _movingAxis);

  const glm::vec3 forward = point.Forward();
  const glm::vec3 wanted = glm::length(look) < kNear ? forward : glm::normalize(look);
  const float dot = glm::dot(forward, wanted);
  _isReachFacingTarget = dot > 0.99f;

  const bool hasPosition = int(controller.MovementType()) & int(MovementType::Position);
  const bool walksOn = !IsManualControlRotate && hasPosition && (dot >= 0 || IsMoving.Value());
  const bool mayMove = walksOn || (IsManualControlRotate && dot > _minForwardDotForMoving);
  if (!walksOn && dot < 0.9999f)
    point.SetRotation(glm::slerp(point.Rotation(), LookRotation(wanted),
                                 std::clamp(controller.CurrentRotationSpeed * deltaTime, 0.f, 1.f)));

  const float distance = glm::length(way);
  _isReachMovingTarget = distance <= controller.MinTargetDistance;
  IsMoving.SetValue(mayMove && !_isReachMovingTarget);
  const bool isMoving = IsMoving.Value() && distance > 1e-5f;
  controller.SetMoveSpeed(isMoving ? way * (controller.CurrentMoveSpeed() / distance) : glm::vec3(0),
                          isMoving ? 1.f : -1.f);
}

}  // namespace game
