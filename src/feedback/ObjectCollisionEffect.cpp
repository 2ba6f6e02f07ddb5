/*
 * Turns a collision into at most one sound and one spawned effect. A hit must outlast the start-up
 * delay, the pause after the last answered hit and an optional speed limit. Then the entries of
 * the surface, or else of the object itself, are searched for a fitting layer.
 */
#include "feedback/ObjectCollisionEffect.h"

#include "audio/AudioUtils.h"
#include "feedback/Effects.h"

namespace game {

namespace {

constexpr double kOneHit = 0.1;  // several parts of a thing touch the ground one after the other

}  // namespace

REGISTER(CollisionEffectSettings)
REGISTER(CollisionSurface)
REGISTER(ObjectCollisionEffect)

void ObjectCollisionEffect::OnCollisionEnter(const Collision& collision) {
  if (Time::Real() - _awakeTime < double(_timeFromAwakeToPlayCollisionEffects)) return;
  if (Time::Real() - _lastTime < kOneHit) return;
  // What the hit has left of the speed says nothing of its force.
  const bool isOwn = !_rigidbody || _rigidbody == collision.own.GetBody();
  const glm::vec3 velocity = isOwn ? collision.velocity : _rigidbody->Velocity();
  if (_minVelocityForSpawnEffect > 0 && glm::length(velocity) < _minVelocityForSpawnEffect) return;
  const auto* surface = collision.object.Get<CollisionSurface>();
  // A surface without settings silences the hit; there is no falling back to the object's own.
  const CollisionEffectSettings* settings = surface ? surface->EffectSettings() : _effectSettings.Get();
  if (!settings) return;
  const int layer = surface ? Owner().Layer() : collision.object.Layer();
  for (const CollisionEffectInfo& info : settings->CollisionEffects) {
    if (!info.LayerMask.Has(layer)) continue;
    // The pause starts here, so hits that were filtered out or matched no entry do not delay the
    // next one.
    _lastTime = Time::Real();
    if (info.CollideSound) AudioUtils::Play(info.CollideSound);
    const SpawnedEffect* effect = EffectsUtils::Spawn(info.Effect, GetTransform());
    if (!effect || !effect->Effect) return;
    effect->Effect->GetTransform().SetPosition(collision.point);
    effect->Effect->GetTransform().SetForward(-collision.normal);
    return;
  }
}

}  // namespace game
