#pragma once
#include "feedback/EffectSpawnInfo.h"

namespace game {

/// Plays all particle systems of an object again.
class Effect : public Component {
  FIELDS(Effect, Component, _particleSystems)
 public:
  /// From its object and all below it.
  void ReloadParticleSystems();
  void Replay();

 private:
  std::vector<Ref<ParticleSystem>> _particleSystems;
};

/// An effect that has no place of its own: whoever has the asset lets it appear where it is needed.
class EffectSpawnerAsset : public Asset {
  FIELDS(EffectSpawnerAsset, Asset, _spawnInfo)
 public:
  /// Without a parent it stands where the game's new objects go. None without a source.
  SpawnedEffect* Spawn(const glm::vec3& position, const glm::quat& rotation = {1, 0, 0, 0},
                       const Transform* parent = nullptr) const;

 private:
  EffectSpawnInfo _spawnInfo;
};

/// Particles that celebrate an end, for whoever wants to switch them.
class CompleteParticles : public Component {
  FIELDS(CompleteParticles, Component, _particle)
 public:
  /// The last one that was made; none when that is gone.
  static CompleteParticles* Instance() { return _instance; }
  void SetActiveParticles(bool isActive);

  void OnCreated() override { _instance = this; }

 private:
  static inline Ref<CompleteParticles> _instance;
  Ref<ParticleSystem> _particle;
};

}  // namespace game
