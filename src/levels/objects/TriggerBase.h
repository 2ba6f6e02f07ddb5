#pragma once
#include "levels/damage/IDamageable.h"

namespace game {

/// Something that acts when a character or a thrown weapon goes through it: a coin, a door, the end of the way.
class TriggerBase : public Component, public IDamageable {
  FIELDS(TriggerBase, Component, _id)
 public:
  /// A part of this character's body has come in.
  virtual void CharacterTrigger(Character&) {}
  /// A weapon that this character threw has.
  virtual void TriggerDamaged(Character&) {}

  LevelEntityId* Id() const override { return _id; }
  bool CanDamage() const override { return true; }
  SceneObject* OwnerObject() const override { return &Owner(); }
  Body* DamagedRigidbody(const glm::vec3&) const override { return nullptr; }
  void Damage(DamageInfo&) override {}
  void DamageTrigger(Character& attacker) override { TriggerDamaged(attacker); }

 private:
  Ref<LevelEntityId> _id;
};

}  // namespace game
