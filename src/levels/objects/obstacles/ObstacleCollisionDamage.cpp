#include "levels/objects/obstacles/ObstacleCollisionDamage.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "levels/damage/IDamageable.h"

namespace game {

REGISTER(ObstacleCollisionDamage)

void ObstacleCollisionDamage::OnCollisionEnter(const Collision& collision) {
  TryDamage(collision.object, collision.point);
}

void ObstacleCollisionDamage::OnTriggerEnter(Collider& other) {
  const Body* body = other.GetBody();
  TryDamage(body ? body->Owner() : other.Owner(), other.GetTransform().Position());
}

void ObstacleCollisionDamage::TryDamage(SceneObject& object, const glm::vec3& point) {
  auto* damageable = object.Get<IDamageable>();
  if (!damageable || !damageable->CanDamage()) return;
  const glm::vec3 from = GetTransform().Position();
  Body* body = damageable->DamagedRigidbody(from);
  const glm::vec3 way = body ? body->GetTransform().Position() - from : glm::vec3(0);
  const float distance = glm::length(way);
  DamageInfo hit = _damageInfo;
  hit.Force = _damageForce;
  hit.Direction = distance > 1e-5f ? way / distance : glm::vec3(0);
  hit.DamagedRigidbody = body;
  hit.DamagePoint = point;
  hit.DamagedObject = &object;
  hit.Damageable = damageable;
  damageable->Damage(hit);
  AudioUtils::Play(_damageSound);
}

}  // namespace game
