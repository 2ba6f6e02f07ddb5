#pragma once
#include "core/Engine.h"
#include "engine/maths/Within.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"

namespace game {

class Character;
struct IDamageable;
class MeshKnife;

/// One hit on its way from who deals it to who takes it. Whoever deals damage has one in its asset, with `Damage` and
/// `ForceMultiplier`, and fills in a copy at each contact.
class DamageInfo {
 public:
  VALUE(DamageInfo, Damage, ForceMultiplier)
  Within<0.f, 1000000.f> Damage = 0;  // less would heal
  float ForceMultiplier = 1;

  Ref<Character> CharacterDamageBy;  // to whom a kill is credited
  Ref<Character> Owner;              // whose weapon it was
  float FakeDamage = 0;              // the number that the player saw; 0 when he saw none
  glm::vec3 Direction{0};            // of the push
  glm::vec3 DamagePoint{0};
  float Force = 0;
  Ref<SceneObject> DamagedObject;
  Ref<Body> DamagedRigidbody;  // the one to push
  Ref<MeshKnife> Slicer;       // the blade that may cut the figure
  Ref<IDamageable> Damageable;

  const glm::vec3& Velocity() const { return _velocity; }
  float Magnitude() const { return _magnitude; }
  /// Of the impact, as it was before the contact.
  void SetVelocity(const glm::vec3& velocity) {
    _velocity = velocity;
    _magnitude = glm::length(velocity);
  }
  glm::vec3 Push() const { return Direction * (Force * ForceMultiplier); }

  /// Who is hit from there is pushed away from it; gives how far he is.
  float AimFrom(const glm::vec3& from, IDamageable& damageable);
  void FillDefault(const Collision& collision) {
    DamagedObject = &collision.object;
    DamagePoint = collision.point;
  }
  void FillDefault(SceneObject& object) { DamagedObject = &object; }

 private:
  glm::vec3 _velocity{0};
  float _magnitude = 0;
};

}  // namespace game
