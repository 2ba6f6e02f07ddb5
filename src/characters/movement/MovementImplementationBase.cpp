#include "characters/movement/MovementImplementationBase.h"

namespace game {

REGISTER(MovementImplementationBase)

void MovementImplementationBase::Initialize(MovementControllerBase& controller) {
  _movementController = &controller;
  CurrentRotationAxis = _rotationAxis;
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

glm::vec3 MovementImplementationBase::Wanted() const {
  constexpr float kNear = 0.1f;  // what is nearer has no direction
  const glm::vec3 look = VectorUtills::CorrectAxis(_movementController->RotationTarget - Place(), CurrentRotationAxis);
  return glm::length(look) < kNear ? _movementController->ControlPoint->Forward() : glm::normalize(look);
}

bool MovementImplementationBase::IsReachMovingTarget() const {
  return !_movementController || glm::length(Way()) <= _movementController->MinTargetDistance;
}
bool MovementImplementationBase::IsReachFacingTarget() const {
  return !_movementController || glm::dot(_movementController->ControlPoint->Forward(), Wanted()) > 0.99f;
}

void MovementImplementationBase::UpdateMovement(float deltaTime) {
  MovementControllerBase& controller = *_movementController;
  Transform& point = *controller.ControlPoint;
  const glm::vec3 wanted = Wanted(), way = Way();
  const float dot = glm::dot(point.Forward(), wanted);

  const bool hasPosition = int(controller.MovementType()) & int(MovementType::Position);
  const bool walksOn = !IsManualControlRotate && hasPosition && (dot >= 0 || IsMoving.Value());
  const bool mayMove = walksOn || (IsManualControlRotate && dot > _minForwardDotForMoving);
  if (dot < 0.9999f)
    point.SetRotation(glm::slerp(point.Rotation(), LookRotation(wanted),
                                 std::clamp(controller.CurrentRotationSpeed * deltaTime, 0.f, 1.f)));

  const float distance = glm::length(way);
  IsMoving.SetValue(mayMove && distance > controller.MinTargetDistance);
  const bool isMoving = IsMoving.Value() && distance > 1e-5f;
  controller.SetMoveSpeed(isMoving ? way * (controller.CurrentMoveSpeed() / distance) : glm::vec3(0),
                          isMoving ? 1.f : -1.f);
}

}  // namespace game
