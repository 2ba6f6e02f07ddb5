#pragma once
#include "levels/damage/DamageInfo.h"

namespace game {

class LevelEntityId;

/// Something that can be hit: a part of a body, a bullet, a barrel, a crate.
struct IDamageable {
  virtual ~IDamageable() = default;
  /// Weapons pass over the identities that they are told to.
  virtual LevelEntityId* Id() const = 0;
  virtual bool CanDamage() const = 0;
  /// What it belongs to: one attack hits each owner once.
  virtual SceneObject* OwnerObject() const = 0;
  /// The body that a hit at this point pushes; may be none.
  virtual Body* DamagedRigidbody(const glm::vec3& point) const = 0;
  virtual void Damage(DamageInfo& info) = 0;
  /// A thrown weapon went through it.
  virtual void DamageTrigger(Character& attacker) = 0;
};

}  // namespace game
