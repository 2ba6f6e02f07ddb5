#pragma once
#include "core/Engine.h"
#include "engine/physics/Collision.h"

namespace game {

/// Tells others what touches its collider.
class CommonCollisionEntity : public Component {
  FIELDS(CommonCollisionEntity, Component, _isTrackTrigger, _isTrackCollision, _collider, _rigidbody, _owner)
 public:
  Event<engine::Collider&> TriggerEnterEvent;
  Event<const Collision&> CollisionEnterEvent;

  engine::Collider* Collider() const { return _collider; }
  Body* Rigidbody() const { return _rigidbody; }
  /// The component that the collider serves.
  Component* OwnerBehaviour() const { return _owner; }

  /// An active one is moved by hand and still meets others.
  void SwitchActivity(bool isActive);

  void OnTriggerEnter(engine::Collider& other) override;
  void OnCollisionEnter(const Collision& collision) override;

 private:
  bool _isTrackTrigger = true;
  bool _isTrackCollision = true;
  Ref<engine::Collider> _collider;
  Ref<Body> _rigidbody;
  Ref<Component> _owner;
};

}  // namespace game
