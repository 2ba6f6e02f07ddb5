#pragma once
#include "characters/ragdoll/CollisionEntitySettings.h"
#include "engine/physics/Collider.h"
#include "levels/damage/IDamageable.h"

namespace game {

/// Passes on what a body or a trigger meets.
class CollisionEntityBase : public Component {
  FIELDS(CollisionEntityBase, Component, _shouldSendTriggerEvents, _shouldSendCollisionEvents)
 public:
  Event<Collider&> TriggerEnterEvent;
  Event<const Collision&> CollisionEnterEvent;

  void OnTriggerEnter(Collider& other) override {
    if (_shouldSendTriggerEvents) TriggerEnterEvent(other);
  }
  void OnCollisionEnter(const Collision& collision) override {
    if (_shouldSendCollisionEvents) CollisionEnterEvent(collision);
  }

 private:
  bool _shouldSendTriggerEvents = true;
  bool _shouldSendCollisionEvents = false;
};

/// One part of a figure's body: what can be hit of it, and how it moves in each state.
class CollisionEntity : public CollisionEntityBase, public IDamageable {
  FIELDS(CollisionEntity, CollisionEntityBase, _canDamage, _rigidbody, _collisionEntitySettings, _childRigidbodies,
         _fastestSpeed)
 public:
  Event<DamageInfo&> OnDamagedEvent;

  Body& Rigidbody() const { return *_rigidbody; }
  const std::vector<Ref<Collider>>& Colliders() const { return _colliders; }
  LinkJoint* ConfigurableJoint() const { return _configurableJoint; }
  Character* OwnerCharacter() const { return _owner; }
  /// For the main part: whether that one is neither this nor of the trunk or the head.
  bool IsLimb(const CollisionEntity& part) const;

  // By the figure's ragdoll.
  void Initialize(Character& owner);
  void Dispose();
  void ApplyNewState(CharacterState state);
  void SwitchColliders(bool isActive);
  void SetPosition(const glm::vec3& position) { GetTransform().SetPosition(position); }

  /// Pulls the part to something, until it is told otherwise.
  void SetAttachInfo(const CollisionEntityAttachInfo& info);

  LevelEntityId* Id() const override;
  bool CanDamage() const override;
  SceneObject* OwnerObject() const override;
  Body* DamagedRigidbody(const glm::vec3& point) const override;
  void Damage(DamageInfo& info) override { OnDamagedEvent(info); }
  void DamageTrigger(Character&) override {}

  void OnPhysicsStep() override;

 private:
  void SetCollidersEnabled(bool isEnabled);
  void KeepWhole();
  bool MustPass() const;

  bool _canDamage = true;
  Ref<Body> _rigidbody;  // its own object's, when unset
  Ref<CollisionEntitySettings> _collisionEntitySettings;
  std::vector<Ref<Body>> _childRigidbodies;  // of which the nearest one takes a hit
  float _fastestSpeed = 12;                  // a light limb that flies faster goes through walls

  Ref<Character> _owner;
  Ref<LinkJoint> _configurableJoint;
  std::vector<Ref<Collider>> _colliders;
  CollisionEntityAttachInfo _currentAttachInfo;
  bool _areCollidersOn = false;
  bool _isTorn = false;     // off its joint
  bool _isPassing = false;  // through the level, until the body is whole again
};

}  // namespace game
