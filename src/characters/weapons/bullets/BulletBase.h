#pragma once
#include "characters/weapons/WeaponInputInfo.h"
#include "characters/weapons/bullets/BulletImplementation.h"
#include "core/collections/ListUtills.h"
#include "engine/assets/Layers.h"
#include "levels/damage/IDamageable.h"

namespace engine {
class TrailRenderer;
}

namespace game {

class EffectSpawner;
class Sound3dSfxSource;

/// What a firearm sends off. It flies and bounces until it meets what ends it, and hurts what it touches on the way. A
/// level's spawner takes it from its pool and puts it back.
class BulletBase : public Component, public IDamageable, public IUnorderedListElement {
  FIELDS(BulletBase, Component, _id, _rigidbody, _collider, _damageInfo, _damageLayers, _destroyLayers, _destroyEffect,
         _destroyAudio, _slicer, _implementation, _damageEffect, _trails)
 public:
  /// Something that it may hurt; who fired it decides.
  Event<DamageInfo&> OnDamage;
  /// It has ended: whoever made it takes it back.
  Event<BulletBase&> DestroyEvent;
  /// It is in its pool again. Each listener hears one flight.
  Event<BulletBase&> OnDisposed;

  // Of the shot, before the launch.
  WeaponInputInfo Info;
  Ref<Character> OwnerCharacter;
  std::vector<Ref<LevelEntityId>> ExcludeEntityIds;

  Body& Rigidbody() const { return *_rigidbody; }
  engine::Collider& Collider() const { return *_collider; }

  /// Off it goes.
  void Initialize();
  /// With what its kind does at its end, or without.
  void DestroyBullet(bool withImplementation);
  /// It ends without an effect.
  void SetDamaged() { _isDamaged = true; }
  void Dispose();

  LevelEntityId* Id() const override { return _id; }
  bool CanDamage() const override { return _canDamage; }
  SceneObject* OwnerObject() const override { return &Owner(); }
  Body* DamagedRigidbody(const glm::vec3&) const override { return _rigidbody; }
  void Damage(DamageInfo& info) override;
  void DamageTrigger(Character&) override {}

  void OnCreated() override;
  void OnCollisionEnter(const Collision& collision) override;

 private:
  Ref<LevelEntityId> _id;
  Ref<Body> _rigidbody;             // its own object's, when unset
  Ref<engine::Collider> _collider;  // the same
  DamageInfo _damageInfo;
  LayerMask _damageLayers{0};
  LayerMask _destroyLayers{0};
  Ref<EffectSpawner> _destroyEffect;
  Ref<Sound3dSfxSource> _destroyAudio;
  Ref<MeshKnife> _slicer;
  Ref<BulletImplementation> _implementation;
  Ref<EffectSpawner> _damageEffect;
  std::vector<Ref<TrailRenderer>> _trails;

  bool _hasGravity = false;  // from its start on
  bool _isDamaged = false;
  bool _canDamage = false;
};

}  // namespace game
