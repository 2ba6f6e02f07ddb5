#include "resources/counters/ParticleHoming.h"

#include "core/utils/VectorUtills.h"
#include "engine/loop/Time.h"

namespace game {

REGISTER(ParticleHoming)

namespace {

/// Turns the direction evenly and changes the length evenly.
glm::vec3 MixOnSphere(const glm::vec3& from, const glm::vec3& to, float part) {
  const glm::vec3 a = VectorUtills::DirectionOf(from), b = VectorUtills::DirectionOf(to);
  const float length = glm::mix(glm::length(from), glm::length(to), part);
  const float cosine = glm::dot(a, b);
  if (a == glm::vec3(0) || b == glm::vec3(0) || cosine > 0.9999f || cosine < -0.9999f) return glm::mix(from, to, part);
  const float angle = std::acos(cosine);
  return (a * std::sin((1 - part) * angle) + b * std::sin(part * angle)) * (length / std::sin(angle));
}

}  // namespace

void ParticleHoming::OnCreated() { BindOwn(_system); }

void ParticleHoming::OnFirstFrame() {
  if (!_target) _target = &GetTransform();
}

void ParticleHoming::SetAliveParticles(int count) {
  if (count == _aliveParticles) return;
  if (count < _aliveParticles) OnParticlesDecrease();
  _aliveParticles = count;
  if (count == 0) OnParticlesEmpty();
}

void ParticleHoming::OnLateFrame() {
  Look();
  if (!_system || !_target) return;
  // Where the particles are reckoned: on a canvas the steering must not depend on the screen's pixels.
  const bool isLocal = _system->Space() == ParticleSpace::Local;
  const Transform& home = GetTransform();
  const Transform& space = _system->GetTransform();
  const glm::vec3 target = isLocal ? space.PointToLocal(_target->Position()) : _target->Position();
  const glm::vec3 start = isLocal ? space.PointToLocal(home.Position()) : home.Position();
  const glm::vec3 way = target - start;
  for (Particle& particle : Particles()) Steer(particle, target, glm::dot(way, way) + 0.001f);
}

void ParticleHoming::Steer(Particle& particle, const glm::vec3& target, float fromHome) const {
  const glm::vec3 way = target - particle.position;
  const float distance = glm::dot(way, way);
  if (distance < _reach * _reach) {
    particle.life = particle.age;
    return;
  }
  const float heading = glm::dot(VectorUtills::DirectionOf(particle.velocity), VectorUtills::DirectionOf(way));
  const float strength = std::max(std::abs(fromHome - distance) * (heading + 1.001f), _minVelocity) * (_speed * 0.01f);
  const float passed = _system->IsUnscaled() ? Time::UnscaledDelta() : Time::Delta();
  const float part = std::clamp(passed / (_homingDelay + 0.0001f) * 100, 0.f, 1.f);
  particle.velocity = MixOnSphere(particle.velocity, particle.velocity + way * strength, part);
  if (const float speed = glm::length(particle.velocity); speed > _maxSpeed) particle.velocity *= _maxSpeed / speed;
}

}  // namespace game
