#pragma once
#include "engine/maths/Within.h"
#include "engine/objects/Component.h"

namespace engine {

class Collider;

/// What a body may not do, by axis of the world. Play is in the plane z = 0, so most bodies freeze `PositionZ`.
enum class Freeze : uint8_t {
  None = 0,
  PositionX = 2,
  PositionY = 4,
  PositionZ = 8,
  RotationX = 16,
  RotationY = 32,
  RotationZ = 64,
  Rotation = 112,
  OutOfPlane = 56,  // moves and turns in the plane only
  All = 126
};
ENUM(Freeze, None, PositionX, PositionY, PositionZ, RotationX, RotationY, RotationZ, Rotation, OutOfPlane, All)
constexpr Freeze operator|(Freeze a, Freeze b) { return Freeze(uint8_t(a) | uint8_t(b)); }
constexpr bool Has(Freeze mask, Freeze bits) { return (uint8_t(mask) & uint8_t(bits)) == uint8_t(bits); }

/// Makes its object move by the laws of physics, with the colliders on it and below it. Its pose is the transform's:
/// write that, and the body is there. Speeds are in units and degrees a second.
class Body : public Component {
  FIELDS(Body, Component, _mass, _drag, _angularDrag, _useGravity, _isKinematic, _freeze, _detectsCollisions, _sweeps,
         _maySleep, _maximumAngularSpeed)
 public:
  Body();
  ~Body() override;

  float Mass() const { return _mass; }
  void SetMass(float mass);

  /// Frozen directions stay at 0, and so does all that a kinematic body is given.
  glm::vec3 Velocity() const;
  void SetVelocity(const glm::vec3& velocity);
  glm::vec3 AngularVelocity() const;
  void SetAngularVelocity(const glm::vec3& degrees);
  void Stop();

  /// Changes the velocity at once, by impulse / mass.
  void AddImpulse(const glm::vec3& impulse);
  /// Act during the next physics step only, and add up until then.
  void AddForce(const glm::vec3& force);
  void AddTorque(const glm::vec3& torque);

  /// The share of its speed that a body loses in a second; more than 1 is allowed.
  float Drag() const { return _drag; }
  void SetDrag(float drag) { _drag = drag; }
  void SetAngularDrag(float drag) { _angularDrag = drag; }
  bool UsesGravity() const { return _useGravity; }
  void SetGravity(bool on);
  float MaximumAngularSpeed() const { return _maximumAngularSpeed; }
  void SetMaximumAngularSpeed(float degrees) { _maximumAngularSpeed = degrees; }

  /// Follows its transform, pushes others and is pushed by nobody. Both ways the motion is lost.
  bool IsKinematic() const { return _isKinematic; }
  void SetKinematic(bool kinematic);
  Freeze Frozen() const { return _freeze; }
  void SetFrozen(Freeze mask);
  /// Apart from the colliders' own switches.
  bool DetectsCollisions() const { return _detectsCollisions; }
  void SetDetectsCollisions(bool on) { _detectsCollisions = on; }
  /// For bullets and thrown weapons: looks ahead, so that no wall is too thin for its speed.
  bool Sweeps() const { return _sweeps; }
  void SetSweeps(bool on) { _sweeps = on; }
  /// Bodies at rest cost nothing when they may: for fragments and crates. A figure must answer at any time.
  void SetMaySleep(bool may);
  bool IsAsleep() const;
  /// The colliders on its object and below pass through those on and below the other tree, until another tree or none
  /// is given: a weapon through its owner, a figure through itself.
  void SetPassing(SceneObject* tree);
  bool Passes(const Collider& other) const;
  /// Eases out of what it overlaps instead of being thrown out.
  void SetSoftContacts(bool soft);

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnParentChanged() override;

 private:
  friend struct PhysicsWorld;
  struct State;
  bool IsHeld() const { return _isKinematic || _freeze == Freeze::All; }
  void Wake();

  Within<0.0001f, 100000.f> _mass = 1;
  Within<0.f, 1000.f> _drag = 0;
  Within<0.f, 1000.f> _angularDrag = 0.05f;
  bool _useGravity = true;
  bool _isKinematic = false;
  Freeze _freeze = Freeze::None;
  bool _detectsCollisions = true;
  bool _sweeps = false;
  bool _maySleep = false;
  float _maximumAngularSpeed = 3000;
  std::unique_ptr<State> _state;
};

}  // namespace engine
