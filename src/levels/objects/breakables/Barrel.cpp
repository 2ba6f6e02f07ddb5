#include "levels/objects/breakables/Barrel.h"

#include "levels/damage/ExplosionComponent.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(Barrel)
REGISTER(Mine)

void Barrel::Ignite() {
  if (std::exchange(_canDamage, false)) Explode();
}

void Barrel::Explode() {
  _explosion->ExcludeIds.insert(_explosion->ExcludeIds.end(), _excludeIds.begin(), _excludeIds.end());
  _explosion->Explode();
}

void Mine::OnCollisionEnter(const Collision& collision) {
  if (_explodeCollisionMask.Has(collision.object.Layer())) Ignite();
}

}  // namespace game
