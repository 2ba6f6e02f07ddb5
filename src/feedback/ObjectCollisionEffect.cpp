#include "feedback/ObjectCollisionEffect.h"

#include "audio/AudioUtils.h"

namespace game {

REGISTER(CollisionEffectSettings)
REGISTER(ObjectCollisionEffect)

void ObjectCollisionEffect::OnCollisionEnter(const Collision& collision) {
  if (!_effectSettings || Time::Real() - _awakeTime < double(_timeFromAwakeToPlayCollisionEffects)) return;
  // What the hit has left of the speed says nothing of its force.
  const bool isOwn = !_rigidbody || _rigidbody == collision.own.GetBody();
  const glm::vec3 velocity = isOwn ? collision.velocity : _rigidbody->Velocity();
  if (_minVelocityForSpawnEffect > 0 && glm::length(velocity) < _minVelocityForSpawnEffect) return;
  for (const CollisionEffectInfo& info : _effectSettings->CollisionEffects) {
    if (!info.LayerMask.Has(collision.object.Layer())) continue;
    if (info.CollideSound) AudioUtils::Play(info.CollideSound);
    const SpawnedEffect* effect = EffectsUtils::Spawn(info.Effect, GetTransform());
    if (!effect || !effect->Effect) return;
    effect->Effect->GetTransform().SetPosition(collision.point);
    effect->Effect->GetTransform().SetForward(-collision.normal);
    return;
  }
}

}  // namespace game
