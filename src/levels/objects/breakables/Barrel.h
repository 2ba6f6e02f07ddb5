#pragma once
#include "engine/assets/Layers.h"
#include "levels/damage/IDamageable.h"

namespace game {

class ExplosionComponent;
class LevelEntityId;

/// Explodes at the first hit.
class Barrel : public Component, public IDamageable {
  FIELDS(Barrel, Component, _id, _rigidbody, _explosion, _excludeIds)
 public:
  /// As a hit does. Only the first one counts; what comes of it is the work of whoever dealt it.
  void Explode(const Ref<Character>& by = {});

  LevelEntityId* Id() const override { return _id; }
  bool CanDamage() const override { return _canDamage; }
  SceneObject* OwnerObject() const override { return &Owner(); }
  Body* DamagedRigidbody(const glm::vec3&) const override { return _rigidbody; }
  void Damage(DamageInfo& info) override { Explode(info.CharacterDamageBy); }
  void DamageTrigger(Character&) override {}

 private:
  Ref<LevelEntityId> _id;
  Ref<Body> _rigidbody;
  Ref<ExplosionComponent> _explosion;
  std::vector<Ref<LevelEntityId>> _excludeIds;  // who is spared
  bool _canDamage = true;
};

/// Explodes also when somebody steps on it.
class Mine : public Barrel {
  FIELDS(Mine, Barrel, _explodeCollisionMask)
 public:
  void OnCollisionEnter(const Collision& collision) override;

 private:
  LayerMask _explodeCollisionMask{0};
};

}  // namespace game
