#include "characters/weapons/Shield.h"

#include "characters/Character.h"
#include "characters/ragdoll/CharacterRagdollController.h"

namespace game {

REGISTER(Shield)
REGISTER(WeaponDummy)

void Shield::OnCollisionEnter(const Collision& collision) {
  if (!IsAttached() || !OwnerCharacter || !_damageLayers.Has(collision.object.Layer())) return;
  _damageInfo.FillDefault(collision);
  _damageInfo.SetVelocity(OwnerCharacter->CharacterRagdollController()->MainEntity().Rigidbody().Velocity());
  CalculateDamage(_damageInfo);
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
