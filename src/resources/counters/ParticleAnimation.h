#pragma once
#include "audio/AudioSystemUnit.h"
#include "resources/counters/ParticleHoming.h"
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "standins/HapticPlugin.h"

namespace game {

class EffectSpawner;

/// An effect whose particles fly to a counter.
class CurrencyParticle : public Component {
  FIELDS(CurrencyParticle, Component, _particleHoming, _mainParticle)
 public:
  game::ParticleHoming* ParticleHoming() const { return _particleHoming; }
  ParticleSystem* MainParticle() const { return _mainParticle; }

 private:
  Ref<game::ParticleHoming> _particleHoming;
  Ref<ParticleSystem> _mainParticle;
};

class ResourceParticleAnimationSettings : public ResourceAnimationSettingsBase {
  FIELDS(ResourceParticleAnimationSettings, ResourceAnimationSettingsBase, Particle, CollideSound,
         CollideImpactFeedback)
 public:
  Ref<CurrencyParticle> Particle;
  Ref<AudioSystemUnit> CollideSound;
  ImpactFeedback CollideImpactFeedback = ImpactFeedback::None;
};

class ResourceParticleAnimationController : public ResourceAnimationControllerBase {
  FIELDS(ResourceParticleAnimationController, ResourceAnimationControllerBase, _particleSpawner)
 protected:
  void PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) override;

 private:
  void Follow(ParticleHoming& homing, const ResourceParticleAnimationSettings& settings);

  Ref<EffectSpawner> _particleSpawner;
};

}  // namespace game
