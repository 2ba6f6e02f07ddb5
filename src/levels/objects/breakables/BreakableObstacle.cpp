/*
 * Breaks a crate when it is damaged and lets things fall out. The drops hang on the break itself,
 * not on the damage, so a crate that a collision breaks gives them too.
 */
#include "levels/objects/breakables/BreakableObstacle.h"

#include "core/pools/PoolUtils.h"
#include "levels/model/LevelEntityId.h"
#include "levels/objects/breakables/BreakableObject.h"
#include "levels/objects/pickups/PlayerDamagedTrigger.h"

namespace game {

REGISTER(DestroyObstacleRewardConfig)
REGISTER(BreakableObstacle)

void DestroyObstacleRewardConfig::Spawn(const Transform& place) const {
  // One roll for the whole lot: at 0.5, a roll of 0.7 leaves the crate empty.
  if (Random::Range(0.f, 1.f) >= _spawnChance) return;
  // Not below what broke: that soon ends, with all it has.
  SceneObject* root = PoolUtils::DefaultSpawnRoot();
  for (int left = _count.RandomValue(); left > 0; --left) {
    auto& drop = Instantiate(*_drop, root);
    drop.GetTransform().SetPosition(place.Position());
    drop.Scatter();
  }
}

void BreakableObstacle::OnCreated() { _breakableObject->OnBreak.Add(this, &BreakableObstacle::Broken); }

void BreakableObstacle::Broken() {
  if (_config) _config->Spawn(_contentRoot ? *_contentRoot : GetTransform());
}

void BreakableObstacle::Damage(DamageInfo& info) { _breakableObject->TriggerBreak(info.Direction, info.Force, 20); }

}  // namespace game
