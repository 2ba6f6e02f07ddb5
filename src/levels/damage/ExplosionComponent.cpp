#include "levels/damage/ExplosionComponent.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "core/config/GameContainer.h"
#include "engine/physics/Physics.h"
#include "feedback/EffectSpawner.h"
#include "levels/camera/CameraController.h"
#include "levels/damage/IDamageable.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(ExplosionComponent)

void ExplosionComponent::Explode() {
  const glm::vec3 center = GetTransform().Position();
  std::vector<Ref<Collider>> touched;  // what one hit breaks may take others along
  for (Collider* collider : Physics::OverlapSphere(center, _radius, _damageLayerMask)) touched.emplace_back(collider);
  for (Collider* collider : touched)
    if (collider) Hurt(*collider, center);

  AudioUtils::Play(_explosionSound);
  CameraController* camera = _shouldUseShake ? GameContainer::Instance().CameraController() : nullptr;
  if (camera) camera->Shake(_shakeInfo);
  if (_explosionEffect) _explosionEffect->Spawn();
  Owner().SetActive(false);
}

void ExplosionComponent::Hurt(Collider& collider, const glm::vec3& center) {
  const Body* attached = collider.GetBody();
  auto* damageable = attached ? attached->Owner().Get<IDamageable>() : nullptr;
  if (!damageable || !damageable->CanDamage()) return;
  if (std::find(ExcludeIds.begin(), ExcludeIds.end(), damageable->Id()) != ExcludeIds.end()) return;
  Body* body = damageable->DamagedRigidbody(center);
  const glm::vec3 way = body ? body->GetTransform().Position() - center : glm::vec3(0);
  const float distance = glm::length(way);
  DamageInfo hit = _info;
  hit.DamagedRigidbody = body;
  hit.DamagedObject = &attached->Owner();
  hit.Direction = distance > 1e-5f ? way / distance : glm::vec3(0);
  hit.Force = _damageForce.ValueByRatio(distance / _radius);
  hit.Damageable = damageable;
  hit.DamagePoint = center;
  damageable->Damage(hit);
}

}  // namespace game
