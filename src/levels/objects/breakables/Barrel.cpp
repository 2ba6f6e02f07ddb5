/*
 * Turns a hit, or for a mine also a touch on a chosen layer, into one explosion that spares the
 * listed ids.
 */
#include "levels/objects/breakables/Barrel.h"

#include "levels/damage/ExplosionComponent.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(Barrel)
REGISTER(Mine)

void Barrel::Explode(const Ref<Character>& by) {
  // Cleared before the blast, so hits that come back from it are ignored.
  if (!std::exchange(_canDamage, false)) return;
  _explosion->ExcludeIds.insert(_explosion->ExcludeIds.end(), _excludeIds.begin(), _excludeIds.end());
  _explosion->Explode(by);
}

void Mine::OnCollisionEnter(const Collision& collision) {
  if (_explodeCollisionMask.Has(collision.object.Layer())) Explode();
}

}  // namespace game
