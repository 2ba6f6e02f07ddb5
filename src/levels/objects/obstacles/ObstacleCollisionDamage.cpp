/*
 * Deals damage at each collision or trigger entry to an object whose IDamageable can take it, then
 * plays a sound.
 */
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
  // A trigger entry brings no contact point, so the other's position stands in.
  TryDamage(other.TouchedObject(), other.GetTransform().Position());
}

void ObstacleCollisionDamage::TryDamage(SceneObject& object, const glm::vec3& point) {
  auto* damageable = object.Get<IDamageable>();
  if (!damageable || !damageable->CanDamage()) return;
  // A copy, so what one hit fills in does not reach the next.
  DamageInfo hit = _damageInfo;
  hit.AimFrom(GetTransform().Position(), *damageable);
  hit.Force = _damageForce;
  hit.DamagePoint = point;
  hit.FillDefault(object);
  damageable->Damage(hit);
  AudioUtils::Play(_damageSound);
}

}  // namespace game
