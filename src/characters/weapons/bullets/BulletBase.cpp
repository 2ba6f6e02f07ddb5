/*
 * Runs one flight of a pooled bullet, from launch to return. Initialize resets it and pushes it
 * off; a collision then reports damage through OnDamage or ends the flight, depending on the layer
 * it met. DestroyBullet announces the end through DestroyEvent, and the return to the pool is left
 * to Dispose.
 */
#include "characters/weapons/bullets/BulletBase.h"

#include "audio/Sound3dSfxSource.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/weapons/MeshKnife.h"
#include "core/pools/PoolUtils.h"
#include "engine/render/TrailRenderer.h"
#include "feedback/EffectSpawner.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(BulletBase)

void BulletBase::OnCreated() {
  BindOwn(_rigidbody);
  BindOwn(_collider);
  // Kept because a hit switches gravity on; the next launch restores this value.
  _hasGravity = _rigidbody->UsesGravity();
}

void BulletBase::Initialize() {
  _isDamaged = false;
  _canDamage = true;
  if (_slicer) _slicer->BeginNewSlice();
  // Speed left from an earlier flight would add to the new impulse.
  _rigidbody->Stop();
  _rigidbody->SetGravity(_hasGravity);
  _rigidbody->AddImpulse(glm::vec3(Info.Direction * Info.Magnitude, 0));
  if (_implementation) {
    // Must be set first: the implementations read the shot through it in their Initialize.
    _implementation->Bullet = this;
    _implementation->Initialize();
  }
  for (TrailRenderer* trail : _trails)
    if (trail) trail->Clear();
}

void BulletBase::OnCollisionEnter(const Collision& collision) {
  if (!_canDamage) return;  // it has ended in this very step
  if (OwnerCharacter && !OwnerCharacter->HealthComponent()->IsAlive()) return DestroyBullet(false);
  const int layer = collision.object.Layer();
  // A layer in both masks counts as damage and does not end the flight.
  if (_damageLayers.Has(layer)) {
    DamageInfo hit = _damageInfo;
    hit.FillDefault(collision);
    hit.SetVelocity(collision.velocity);
    hit.Slicer = _slicer;
    OnDamage(hit);
    _rigidbody->SetGravity(true);  // the hit took its speed: it would hang in the air
  } else if (_destroyLayers.Has(layer)) {
    DestroyBullet(true);
  }
}

void BulletBase::Damage(DamageInfo& info) {
  if (_implementation) _implementation->Damage(info);
  if (_damageEffect) _damageEffect->Spawn();
  // Set before the end, so that DestroyBullet leaves out the destroy effect.
  _isDamaged = true;
  DestroyBullet(true);
}

void BulletBase::DestroyBullet(bool withImplementation) {
  _canDamage = false;
  if (!_isDamaged && _destroyEffect) _destroyEffect->Spawn();
  if (_destroyAudio) _destroyAudio->Play();
  if (withImplementation && _implementation) _implementation->DestroyBullet();
  DestroyEvent(*this);
}

void BulletBase::Dispose() {
  _canDamage = false;
  if (_implementation) _implementation->Dispose();
  PoolUtils::ReturnObject(*this);
  OnDamage.Clear();
  OnDisposed.RaiseOnce(*this);
}

}  // namespace game
