#pragma once
#include "core/events/Listeners.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/TimeUtils.h"

namespace game {

enum class SpaceType : int32_t { None = 0, Local = 1, World = 2 };
ENUM(SpaceType, None, Local, World)

/// Stands where another object stands, turned as that one is.
class AttachedObject : public Component {
  FIELDS(AttachedObject, Component, _target, _shouldAttachPosition, _shouldAttachRotation, _updateType)
 public:
  Transform* CurrentTarget() const { return _currentTarget; }
  /// Until it is enabled anew: then its own target counts again.
  void SetTarget(Transform* target) { _currentTarget = target; }
  void Refresh();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<Transform> _target;
  bool _shouldAttachPosition = true;
  bool _shouldAttachRotation = true;
  LoopUpdateType _updateType = LoopUpdateType::Late;
  Ref<Transform> _currentTarget;
  Listeners _heard;
};

/// Turns all the time, by degrees a second on each axis.
class RotatableObject : public Component {
  FIELDS(RotatableObject, Component, _rotateVector, _spaceType, _updateType)
 public:
  void SetRotateVector(const glm::vec3& vector) { _rotateVector = vector; }
  void Rotate(float deltaTime);
  void Refresh() { Rotate(_updateType == LoopUpdateType::Fixed ? Time::PhysicsStep() : Time::Delta()); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  glm::vec3 _rotateVector{0};
  SpaceType _spaceType = SpaceType::Local;
  LoopUpdateType _updateType = LoopUpdateType::Default;
  Listeners _heard;
};

/// Turns all the time about one axis, by the clock of its choice.
class AutoRotationComponent : public Component {
  FIELDS(AutoRotationComponent, Component, _overrideRoot, _axis, _speed, _rotateSpace, _updateType)
 public:
  float Speed() const { return _speed; }
  void SetSpeed(float degrees) { _speed = degrees; }
  Transform& Root() const { return _overrideRoot ? *_overrideRoot : GetTransform(); }
  void Simulate(float time);

  void OnFrame() override { Simulate(TimeUtils::DeltaTime(_updateType)); }

 private:
  Ref<Transform> _overrideRoot;
  glm::vec3 _axis{0, 1, 0};
  float _speed = 50;
  SpaceType _rotateSpace = SpaceType::Local;
  TimeUpdateType _updateType = TimeUpdateType::Default;
};

/// Softens a jump of objects: for a while they go only a part of the way in each frame.
class TransformInterpolator : public Component {
  FIELDS(TransformInterpolator, Component, _defaultInterpolateTime, _shouldInterpolateChildTransforms,
         _interpolatePositionFactor, _interpolateRotationFactor, _targetTransforms)
 public:
  /// From where they stand now.
  void Interpolate() { Interpolate(_defaultInterpolateTime); }
  void Interpolate(float minTime);
  void Fill();
  /// Takes its own object, and those below it, as the ones to soften.
  void Refresh();
  void Disable() { SetEnabled(false); }

  void OnCreated() override { Disable(); }
  void OnLateFrame() override;

 private:
  struct Pose {
    glm::vec3 position;
    glm::quat rotation;
  };
  float _defaultInterpolateTime = 1;
  bool _shouldInterpolateChildTransforms = true;
  float _interpolatePositionFactor = 1;
  float _interpolateRotationFactor = 1;
  std::vector<Ref<Transform>> _targetTransforms;
  std::vector<Pose> _poses;
  float _time = 0;
};

}  // namespace game
