#pragma once
#include "core/utils/VectorUtills.h"
#include "engine/physics/Body.h"

namespace game {

class MovementImplementationBase;

/// What a mover does by itself.
enum class MovementType : int32_t { None = 0, Position = 1, Rotation = 2, All = -1 };
ENUM(MovementType, None, Position, Rotation, All)

/// Where somebody walks and what he looks at. Others set the targets, an implementation finds the way there, and
/// derived classes move what is to be moved.
class MovementControllerBase : public Component {
  FIELDS(MovementControllerBase, Component, _movementType, _moveSpeed, _rotationSpeed, _movingAccuracy, _controlPoint,
         _implementation)
 public:
  glm::vec3 MoveTarget{0};
  glm::vec3 RotationTarget{0};
  float MinTargetDistance = 0;  // so near is there
  glm::vec3 DefaultRotationTarget{0};
  /// What is turned; it stands where the mover stands.
  Ref<Transform> ControlPoint;
  float CurrentRotationSpeed = 0;

  game::MovementType MovementType() const { return _movementType; }
  MovementImplementationBase* Implementation() const { return _currentImplementation; }
  float CurrentMoveSpeed() const { return _currentMoveSpeed; }
  void SetCurrentMoveSpeed(float speed);
  bool IsReachMovingTarget() const;
  bool IsReachFacingTarget() const;
  /// Walks only where it looks, instead of turning on the way.
  bool IsManualControlRotate() const;
  void SetIsManualControlRotate(bool isManual);

  virtual bool MayMove() const { return true; }

  virtual void Initialize();
  virtual void Dispose();
  virtual void Stop();
  /// A distance below 0 stands for the mover's own accuracy; `shouldCheck` asks whether one can get there at all.
  virtual void MoveToPoint(const glm::vec3& point, float minDistance, bool shouldCheck);
  void RotateToPoint(const glm::vec3& point) { RotationTarget = point; }
  void FullMovingToPoint(const glm::vec3& point, float minDistance);
  virtual void RotateToDefault() { RotationTarget = DefaultRotationTarget; }
  virtual void ResetDefaultRotationTarget(bool shouldSetAsTarget);
  virtual void SwitchActivity(bool isActive, bool shouldChangePhysics);
  /// Applies a velocity; below 0 the animation follows it.
  virtual void SetMoveSpeed(const glm::vec3& /*speed*/, float /*animationSpeed*/) {}
  virtual void SetNewMoveSpeed(float speed);
  void SetRotationSpeed(float speed) { CurrentRotationSpeed = speed; }
  void SetNewImplementation(MovementImplementationBase* implementation);

 private:
  game::MovementType _movementType = game::MovementType::All;
  float _moveSpeed = 5;
  float _rotationSpeed = 10;
  float _movingAccuracy = 0.01f;
  Ref<Transform> _controlPoint;
  Ref<MovementImplementationBase> _implementation;  // its own object's, when unset

  float _currentMoveSpeed = 0;
  Ref<MovementImplementationBase> _currentImplementation;
};

/// Moves a body as physics allow.
class PhysicsMovementController : public MovementControllerBase {
  FIELDS(PhysicsMovementController, MovementControllerBase, _rigidbody)
 public:
  void Stop() override;
  void SwitchActivity(bool isActive, bool shouldChangePhysics) override;
  void SetMoveSpeed(const glm::vec3& speed, float animationSpeed) override;

 private:
  Ref<Body> _rigidbody;
};

/// Moves a transform through everything.
class TransformMovementController : public MovementControllerBase {
  FIELDS(TransformMovementController, MovementControllerBase, _root)
 public:
  void SetMoveSpeed(const glm::vec3& speed, float animationSpeed) override;

 private:
  Ref<Transform> _root;
};

}  // namespace game
