/*
 * Passes damage to a crate on to its breakable object and, once that breaks, has an asset spawn
 * the drops.
 */
#pragma once
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"
#include "levels/damage/IDamageable.h"

namespace game {

class BreakableObject;
class LevelEntityId;
class PlayerDamagedTrigger;

/// What falls out of a crate.
class DestroyObstacleRewardConfig : public Asset {
  FIELDS(DestroyObstacleRewardConfig, Asset, _spawnChance, _drop, _count)
 public:
  void Spawn(const Transform& place) const;

 private:
  // Compared with a roll from 0 to 1; at 0 nothing falls out.
  float _spawnChance = 0.5f;
  Ref<PlayerDamagedTrigger> _drop;
  MinMaxInt _count{1, 1};
};

/// A crate: any hit breaks it, and something may fall out.
class BreakableObstacle : public Component, public IDamageable {
  FIELDS(BreakableObstacle, Component, _id, _breakableObject, _rigidbody, _contentRoot, _config)
 public:
  LevelEntityId* Id() const override { return _id; }
  // Stays true after the break: later hits still push the pieces.
  bool CanDamage() const override { return true; }
  SceneObject* OwnerObject() const override { return &Owner(); }
  Body* DamagedRigidbody(const glm::vec3&) const override { return _rigidbody; }
  void Damage(DamageInfo& info) override;
  void DamageTrigger(Character&) override {}

  void OnCreated() override;

 private:
  void Broken();

  Ref<LevelEntityId> _id;
  // Must be set: it is used unchecked.
  Ref<BreakableObject> _breakableObject;
  Ref<Body> _rigidbody;
  // Where the drops appear; the crate's own place, when unset.
  Ref<Transform> _contentRoot;
  Ref<DestroyObstacleRewardConfig> _config;
};

}  // namespace game
