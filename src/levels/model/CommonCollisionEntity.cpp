#include "levels/model/CommonCollisionEntity.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER(CommonCollisionEntity)

void CommonCollisionEntity::SwitchActivity(bool isActive) {
  if (_collider) _collider->SetEnabled(isActive);
  if (!_rigidbody) return;
  _rigidbody->SetDetectsCollisions(isActive);
  _rigidbody->SetKinematic(isActive);
}

void CommonCollisionEntity::OnTriggerEnter(engine::Collider& other) {
  if (_isTrackTrigger) TriggerEnterEvent(other);
}

void CommonCollisionEntity::OnCollisionEnter(const Collision& collision) {
  if (_isTrackCollision) CollisionEnterEvent(collision);
}

}  // namespace game
