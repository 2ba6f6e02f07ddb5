#pragma once
#include "levels/damage/IDamageable.h"

namespace engine {
class Collider;
}

namespace game {

class LevelBase;
class LevelEntityId;

/// Something that acts when a character or a thrown weapon goes through it: a coin, a door, the end of the way.
class TriggerBase : public Component, public IDamageable {
  FIELDS(TriggerBase, Component, _id, _collider)
 public:
  /// A part of this character's body has come in.
  virtual void CharacterTrigger(Character&) {}
  /// A weapon that this character threw has.
  virtual void TriggerDamaged(Character&) {}
  void SwitchAvailability(bool isAvailable);
  /// Ends its work together with the level.
  virtual void Dispose() {}

  LevelEntityId* Id() const override { return _id; }
  bool CanDamage() const override { return true; }
  SceneObject* OwnerObject() const override { return &Owner(); }
  Body* DamagedRigidbody(const glm::vec3&) const override { return nullptr; }
  void Damage(DamageInfo&) override {}
  void DamageTrigger(Character& attacker) override { TriggerDamaged(attacker); }

  void OnFirstFrame() final { Start(); }

 protected:
  virtual void Start();
  /// None outside a level.
  LevelBase* Level() const { return _level; }

 private:
  Ref<LevelEntityId> _id;
  Ref<Collider> _collider;  // its own object's, when unset
  Ref<LevelBase> _level;
};

}  // namespace game
