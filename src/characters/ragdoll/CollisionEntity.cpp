#include "characters/ragdoll/CollisionEntity.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/ragdoll/CharacterRagdollController.h"

namespace game {

REGISTER(CollisionEntityPhysicsSettings)
REGISTER(CollisionEntitySettings)
REGISTER(CollisionEntityBase)
REGISTER(CollisionEntity)

void CollisionEntity::Initialize(Character& owner) {
  _owner = &owner;
  BindOwn(_rigidbody);
  _configurableJoint = Owner().Get<LinkJoint>();
  _colliders.clear();
  for (Collider* collider : Owner().GetAll<Collider>()) _colliders.push_back(collider);
}

void CollisionEntity::Dispose() { _currentAttachInfo = {}; }

void CollisionEntity::ApplyNewState(CharacterState state) {
  const CollisionEntityStateInfo* info = _collisionEntitySettings ? _collisionEntitySettings->Find(state) : nullptr;
  if (!info) return;
  if (info->ShouldSetZeroVelocity) _rigidbody->Stop();
  const bool isActive = info->PhysicsSettings->IsPhysicsActive;
  _rigidbody->SetKinematic(!isActive);
  _rigidbody->SetDetectsCollisions(isActive);
  SwitchColliders(isActive);
  _rigidbody->SetGravity(info->UseGravity);
  if (!_configurableJoint) return;
  _configurableJoint->SetAngularXDrive(info->AngularJointDrive);
  _configurableJoint->SetAngularYZDrive(info->AngularJointDrive);
}

void CollisionEntity::SwitchColliders(bool isActive) {
  _areCollidersOn = isActive;
  _isTorn = _isPassing = false;
  SetCollidersEnabled(isActive);
}

void CollisionEntity::SetCollidersEnabled(bool isEnabled) {
  for (Collider* collider : _colliders)
    if (collider) collider->SetEnabled(isEnabled);
}

void CollisionEntity::SetAttachInfo(const CollisionEntityAttachInfo& info) {
  _currentAttachInfo = info;
  _rigidbody->SetDrag(info.Drag);
  _rigidbody->Stop();
}

void CollisionEntity::OnPhysicsStep() {
  if (!_owner || _rigidbody->IsKinematic()) return;
  KeepWhole();
  const Transform* target = _currentAttachInfo.Speed > 0 ? _currentAttachInfo.Target.Get() : nullptr;
  if (target)
    _rigidbody->AddForce((target->Position() + _currentAttachInfo.Offset - GetTransform().Position()) *
                         _currentAttachInfo.Speed);
}

void CollisionEntity::KeepWhole() {
  constexpr float kTorn = 0.1f, kWhole = 0.03f;
  if (_configurableJoint) {
    const glm::vec3 speed = _rigidbody->Velocity();
    if (glm::length(speed) > _fastestSpeed) _rigidbody->SetVelocity(speed * (_fastestSpeed / glm::length(speed)));
  }
  _isTorn = _configurableJoint && _configurableJoint->Gap() > (_isTorn ? kWhole : kTorn);
  if (!_areCollidersOn) return;
  const bool passes = MustPass();
  if (std::exchange(_isPassing, passes) == passes) return;
  SetCollidersEnabled(!passes);
}

// Something stands between two parts: both pass through it, back to their joint. Only the hips, on which all others
// hang, stay on their side. When the whole body hangs from somewhere, all of it follows.
bool CollisionEntity::MustPass() const {
  const bool hangs = _owner->CharacterState() == CharacterState::Targeting;
  const auto& parts = _owner->CharacterRagdollController()->RagdollEntities();
  return std::any_of(parts.begin(), parts.end(), [&](const CollisionEntity* part) {
    if (!part || !part->_isTorn || !part->_configurableJoint) return false;
    return hangs || part == this || (_configurableJoint && part->_configurableJoint->ConnectedBody() == _rigidbody);
  });
}

// ---- What is hit

LevelEntityId* CollisionEntity::Id() const { return _owner ? _owner->Id() : nullptr; }

bool CollisionEntity::CanDamage() const {
  return _canDamage && _owner && !_owner->IsImmortally() && _owner->HealthComponent()->IsAlive();
}

SceneObject* CollisionEntity::OwnerObject() const { return _owner ? &_owner->Owner() : nullptr; }

bool CollisionEntity::IsLimb(const CollisionEntity& part) const {
  return &part != this && !_childRigidbodies.empty() &&
         std::ranges::count(_childRigidbodies, &part.Rigidbody(), &Ref<Body>::Get) == 0;
}

Body* CollisionEntity::DamagedRigidbody(const glm::vec3& point) const {
  Body* nearest = _rigidbody;
  float least = std::numeric_limits<float>::infinity();
  for (Body* body : _childRigidbodies) {
    const float distance = body ? glm::distance(body->GetTransform().Position(), point) : least;
    if (distance >= least) continue;
    least = distance;
    nearest = body;
  }
  return nearest;
}

}  // namespace game
