#pragma once
#include "feedback/EffectSpawnInfo.h"

namespace game {

/// Stands where an effect is to appear.
class EffectSpawner : public Component {
  FIELDS(EffectSpawner, Component, info, _poolPreloadInfo)
 public:
  EffectSpawnInfo& Info() { return info; }
  /// None without a source.
  SpawnedEffect* Spawn();
  void SpawnVoid() { Spawn(); }
  void Preload();

  void OnCreated() override;

 private:
  EffectSpawnInfo info;
  PoolPreloadInfo<ParticleSystem> _poolPreloadInfo;
};

}  // namespace game
