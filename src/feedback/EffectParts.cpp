/*
 * Replays particle systems of an object, spawns an effect from an asset at a given pose, and
 * switches a particle system on or off. The asset leaves the spawning to `EffectsUtils` and moves
 * the result afterwards.
 */
#include "feedback/EffectParts.h"

#include "engine/objects/Method.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(Effect)
METHOD(Effect, Replay)
REGISTER(EffectSpawnerAsset)
REGISTER(CompleteParticles)

void Effect::ReloadParticleSystems() {
  // Emptied first, so that a second call does not list the same systems twice.
  _particleSystems.clear();
  for (ParticleSystem* particles : Owner().GetAllInTree<ParticleSystem>(true)) _particleSystems.emplace_back(particles);
}

void Effect::Replay() {
  if (_particleSystems.empty()) ReloadParticleSystems();
  for (const auto& particles : _particleSystems) {
    particles->Stop();
    particles->Play();
  }
}

SpawnedEffect* EffectSpawnerAsset::Spawn(const glm::vec3& position, const glm::quat& rotation,
                                         const Transform* parent) const {
  if (!_spawnInfo.SourceEffect) return nullptr;
  SpawnedEffect* effect =
      EffectsUtils::Spawn(_spawnInfo, parent ? *parent : EffectsManager::Instance().DefaultTransform().GetTransform());
  // Set once the effect already plays, so those who hear `OnSpawned` do not see this pose yet.
  if (effect && effect->Effect) effect->Effect->GetTransform().SetPose(position, rotation);
  return effect;
}

void CompleteParticles::SetActiveParticles(bool isActive) {
  if (!_particle) return;
  if (isActive)
    _particle->Play();
  else
    _particle->Stop();
}

}  // namespace game
