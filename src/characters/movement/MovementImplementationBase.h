#pragma once
#include "characters/movement/MovementControllerBase.h"
#include "core/values/ChangeableValue.h"

namespace game {

/// Finds the way: straight to the target, looking there first.
class MovementImplementationBase : public Component {
  FIELDS(MovementImplementationBase, Component, _minForwardDotForMoving, _rotationAxis, _movingAxis, _customMoveRoot)
 public:
  ChangeableValue<bool> IsMoving;
  bool IsManualControlRotate = false;
  VectorAxis CurrentRotationAxis = VectorAxis::All;

  // Measured when asked: the target may be a new one that no step was made to yet.
  virtual bool IsReachMovingTarget() const;
  virtual bool IsReachFacingTarget() const;

  // By its controller.
  virtual void Initialize(MovementControllerBase& controller);
  virtual void Dispose();
  virtual void SwitchActivity(bool isActive) { _isActive = isActive; }
  virtual void Stop();
  virtual void SwitchStealth(bool) {}
  virtual void SwitchTargeting(bool) {}
  virtual void RefreshMoveSpeed(float) {}
  virtual void UpdateMovement(float deltaTime);
  /// False when there is no way; else the point that one can get to.
  virtual bool CanMove(const glm::vec3& point, glm::vec3& availablePoint) const {
    availablePoint = point;
    return true;
  }

  void OnFrame() override;

 protected:
  MovementControllerBase& Controller() const { return *_movementController; }

 private:
  glm::vec3 Place() const {
    return (_customMoveRoot ? *_customMoveRoot : *_movementController->ControlPoint).Position();
  }
  glm::vec3 Way() const { return VectorUtills::CorrectAxis(_movementController->MoveTarget - Place(), _movingAxis); }
  /// The direction in which he shall look.
  glm::vec3 Wanted() const;

  float _minForwardDotForMoving = 0.99f;
  VectorAxis _rotationAxis = VectorAxis::All;
  VectorAxis _movingAxis = VectorAxis::All;
  Ref<Transform> _customMoveRoot;  // measures the way instead of the control point

  Ref<MovementControllerBase> _movementController;
  bool _isActive = false;
};

}  // namespace game
