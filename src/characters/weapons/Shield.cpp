#include "characters/weapons/Shield.h"

#include "characters/Character.h"
#include "characters/ragdoll/CharacterRagdollController.h"

namespace game {

REGISTER(Shield)
REGISTER(WeaponDummy)

void Shield::OnCollisionEnter(const Collision& collision) {
  if (!IsAttached() || !OwnerCharacter || !_damageLayers.Has(collision.object.Layer())) return;
  DamageInfo hit = _damageInfo;
  hit.FillDefault(collision);
  hit.SetVelocity(OwnerCharacter->CharacterRagdollController()->MainEntity().Rigidbody().Velocity());
  CalculateDamage(hit);
}

void WeaponDummy::Initialize() {
  WeaponBase::Initialize();
  SwitchRigidbody(false);
}

void WeaponDummy::Dispose() {
  WeaponBase::Dispose();
  SwitchRigidbody(true);
}

}  // namespace game
