#pragma once
#include "core/lifecycle/Singleton.h"
#include "engine/loop/Task.h"
#include "feedback/EffectSpawnInfo.h"

namespace game {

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

}  // namespace game
