#include "levels/damage/ExplosionComponent.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "core/config/GameContainer.h"
#include "engine/physics/Physics.h"
#include "feedback/EffectSpawner.h"
#include "levels/camera/CameraController.h"
#include "levels/damage/IDamageable.h"

namespace game {

REGISTER(ExplosionComponent)

void ExplosionComponent::Explode(const Ref<Character>& causedBy) {
  _info.CharacterDamageBy = causedBy;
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
  DamageInfo hit = _info;
  const SceneObject* owner = damageable->OwnerObject();
  if (owner && owner->Get<Character>() == hit.CharacterDamageBy) hit.CharacterDamageBy = {};  // that is nobody's merit
  hit.Force = _damageForce.ValueByRatio(hit.AimFrom(center, *damageable) / _radius);
  hit.DamagePoint = center;
  hit.FillDefault(attached->Owner());
  damageable->Damage(hit);
}

}  // namespace game
