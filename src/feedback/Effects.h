#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/pools/PoolUtils.h"
#include "core/scene/SortingData.h"
#include "engine/loop/Task.h"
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

/// All particle systems of an effect, for those who change them.
class ParticleContainer : public Component {
  FIELDS(ParticleContainer, Component, _particles)
 public:
  const std::vector<Ref<ParticleSystem>>& Particles();

 private:
  std::vector<Ref<ParticleSystem>> _particles;  // when empty, those of its object and below
};

/// One effect on its way from the pool and back. It ends when it is back.
class SpawnedEffect : public Object {
 public:
  SpawnedEffect(ParticleSystem& effect, const EffectSpawnInfo& info)
      : Effect(&effect), _particleContainer(effect.Owner().Get<game::ParticleContainer>()), _spawnInfo(info) {}

  const Ref<ParticleSystem> Effect;
  const EffectSpawnInfo& SpawnInfo() const { return _spawnInfo; }
  game::ParticleContainer* ParticleContainer() const { return _particleContainer; }

  /// After its life time. One that is not stopped goes on sending particles until then.
  void DestroyEffect(bool shouldStopEffect) { DestroyEffect(_spawnInfo.LifeTime, shouldStopEffect); }
  void DestroyEffect(float delay, bool shouldStopEffect);
  void DestroyEffectImmediate(bool shouldStopEffect) { DestroyEffect(-1, shouldStopEffect); }
  void DestroyWithDelay(float delay);
  /// It stays until somebody ends it.
  void CancelDestroy() { _destroyRoutine.Stop(); }
  void FinishDestroy();

 private:
  Ref<game::ParticleContainer> _particleContainer;
  EffectSpawnInfo _spawnInfo;
  Task<> _destroyRoutine;
};

/// Lets effects be seen, and owns them meanwhile.
class EffectsManager : public Singleton<EffectsManager> {
 public:
  /// Where effects are left behind.
  SceneObject& DefaultTransform() const;
  /// None without a source.
  SpawnedEffect* PlayEffect(const EffectSpawnInfo& info, const Transform& spawnTransform);

 private:
  friend class SpawnedEffect;
  void Forget(SpawnedEffect& effect);

  std::vector<std::unique_ptr<SpawnedEffect>> _effects;
};

struct EffectsUtils {
  static SpawnedEffect* Spawn(const EffectSpawnInfo& info, const Transform& spawnTransform) {
    return EffectsManager::Instance().PlayEffect(info, spawnTransform);
  }
};

/// Stands where an effect is to appear.
class EffectSpawner : public Component {
  FIELDS(EffectSpawner, Component, info, _poolPreloadInfo)
 public:
  EffectSpawnInfo& Info() { return info; }
  SpawnedEffect* Spawn() { return EffectsUtils::Spawn(info, GetTransform()); }
  void SpawnVoid() { Spawn(); }
  void Preload();

  void OnCreated() override;

 private:
  EffectSpawnInfo info;
  PoolPreloadInfo<ParticleSystem> _poolPreloadInfo;
};

}  // namespace game
