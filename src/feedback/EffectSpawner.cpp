/*
 * Prepares a pool for its effect when it is created, and spawns copies at its own transform on
 * demand.
 */
#include "feedback/EffectSpawner.h"

#include "engine/objects/Method.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(EffectSpawner)
METHOD(EffectSpawner, SpawnVoid)

SpawnedEffect* EffectSpawner::Spawn() { return EffectsUtils::Spawn(info, GetTransform()); }

void EffectSpawner::OnCreated() {
  if (!info.SourceEffect) return;
  SceneObject& source = info.SourceEffect->Owner();
  // `PlayEffect` switches on what it plays, so a model that is switched off still gives visible
  // effects.
  if (source.Parent()) source.SetActive(false);  // it only serves as a model
  Preload();
}

void EffectSpawner::Preload() {
  _poolPreloadInfo.PoolObject = info.SourceEffect;
  PoolUtils::Initialize(_poolPreloadInfo);
}

}  // namespace game
