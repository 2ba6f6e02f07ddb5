#pragma once
#include "core/pools/PoolUtils.h"
#include "core/scene/SortingData.h"
#include "engine/render/particles/ParticleSystem.h"

namespace game {

class SpawnedEffect;

/// Which particles are to be seen, where from, how long and above what. Each spawn is a copy from a pool.
struct EffectSpawnInfo {
  VALUE(EffectSpawnInfo, SourceEffect, UseSourceTransform, ScaleMultiplier, PoolType, OptimizedPoolTargetType,
        ShouldAutoDestroy, LifeTime, IsUnscaled, HasSortingData, SortingData)
  /// Before the effect plays.
  Event<SpawnedEffect&> OnSpawned;

  Ref<ParticleSystem> SourceEffect;  // a template, or an object of the scene that is the model
  bool UseSourceTransform = true;    // stays below its spawner; else it is left behind when that moves on
  float ScaleMultiplier = 1;
  game::PoolType PoolType = game::PoolType::Default;
  game::OptimizedPoolTargetType OptimizedPoolTargetType = game::OptimizedPoolTargetType::Default;
  bool ShouldAutoDestroy = true;
  float LifeTime = 5;  // seconds
  bool IsUnscaled = false;
  bool HasSortingData = false;
  game::SortingData SortingData;

  void SetSortingData(const game::SortingData& sorting) {
    SortingData = sorting;
    HasSortingData = true;
  }
};

}  // namespace game
