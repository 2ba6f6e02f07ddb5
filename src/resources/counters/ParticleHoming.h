#pragma once
#include "core/Engine.h"
#include "engine/render/particles/ParticleSystem.h"

namespace game {

/// Steers the particles of a system to a point. They are counted from the system's own place: slow ones that have just
/// left it turn little, then ever more.
class ParticleHoming : public Component {
  FIELDS(ParticleHoming, Component, _target, _speed, _maxSpeed, _homingDelay, _minVelocity, _reach, _system)
 public:
  static constexpr int kOrder = ParticleSystem::kOrder + 1;

  /// A particle has hit something.
  Event<> OnCollide;
  Event<> OnParticlesEmpty;
  Event<> OnParticlesDecrease;

  Transform* Target() const { return _target; }
  void SetTarget(Transform* target) { _target = target; }
  int AliveParticles() const { return _aliveParticles; }

  void OnCreated() override;
  void OnEnabled() override { Look(); }
  void OnFirstFrame() override;
  /// Nobody waits for particles that went with their object.
  void OnDisabled() override { SetAliveParticles(0); }
  void OnLateFrame() override;
  void OnParticleCollision(SceneObject&) override { OnCollide(); }

 private:
  std::span<Particle> Particles() const { return _system ? _system->Particles() : std::span<Particle>(); }
  void Look() { SetAliveParticles(int(Particles().size())); }
  void SetAliveParticles(int count);
  void Steer(Particle& particle, const glm::vec3& target, float fromHome) const;

  Ref<Transform> _target;   // its own place, when unset
  float _speed = 150;       // how strongly it steers
  float _maxSpeed = 1200;   // of a particle
  float _homingDelay = 10;  // larger ones turn more slowly
  float _minVelocity = 0;   // of the steering, so that it never rests
  float _reach = 0;         // a particle that is so near has arrived and ends
  Ref<ParticleSystem> _system;

  int _aliveParticles = 0;
};

}  // namespace game
