#include "engine/render/particles/ParticleSystem.h"

#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Physics.h"

namespace engine {

REGISTER(ParticleSystem)

namespace {

// Many short frames add up to slightly less than their sum.
constexpr float kRounding = 1e-4f;

float Between(const glm::vec2& range) { return Random::Range(range.x, range.y); }

struct Start {
  glm::vec3 place{0}, direction{0, 1, 0};
};

Start PickStart(const ParticleSource& source) {
  const glm::vec3 half = source.size / 2.f;
  const auto outwards = [](const glm::vec3& way) {
    return glm::dot(way, way) > 1e-8f ? glm::normalize(way) : glm::vec3(0, 1, 0);
  };
  switch (source.shape) {
    case ParticleShape::Point:
      return {glm::vec3(0), outwards(Random::InSphere())};
    case ParticleShape::Ball: {
      const glm::vec3 inside = Random::InSphere();
      return {inside * half, outwards(inside)};
    }
    case ParticleShape::Disc: {  // in the plane of the game
      const glm::vec3 inside(Random::InDisc(), 0);
      return {inside * half, outwards(inside)};
    }
    case ParticleShape::Cone: {
      const glm::vec2 inside = Random::InDisc();
      const float reach = std::tan(glm::radians(std::clamp(source.angle, 0.f, 89.f)));
      return {glm::vec3(inside.x, 0, inside.y) * half,
              glm::normalize(glm::vec3(inside.x * reach, 1, inside.y * reach))};
    }
    case ParticleShape::Box:
      return {glm::vec3(Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)) * half,
              outwards(Random::InSphere())};
    case ParticleShape::Line:
      return {glm::vec3(Random::Range(-half.x, half.x), 0, 0), {0, 1, 0}};
  }
  return {};
}

template <class F>
void ForEachBelow(ParticleSystem& system, F&& call) {
  system.Owner().VisitTree([&](SceneObject& object) {
    if (auto* one = object.Get<ParticleSystem>(); one && one != &system) call(*one);
  });
}

}  // namespace

void ParticleSystem::Play(bool withChildren) {
  _isPlaying = true;
  _time = _owed = 0;
  _lastPlace = GetTransform().Position();
  // Room for all at the start: a running effect asks for no memory.
  _particles.reserve(MostParticles());
  if (_trails.isOn) _trailsOf.reserve(MostParticles());
  if (withChildren) ForEachBelow(*this, [](ParticleSystem& one) { one.Play(false); });
}

void ParticleSystem::Stop(bool withChildren) {
  _isPlaying = false;
  if (withChildren) ForEachBelow(*this, [](ParticleSystem& one) { one.Stop(false); });
}

void ParticleSystem::Clear(bool withChildren) {
  _particles.clear();
  _trailsOf.clear();
  if (withChildren) ForEachBelow(*this, [](ParticleSystem& one) { one.Clear(false); });
}

bool ParticleSystem::IsAlive(bool withChildren) const {
  bool isAlive = _isPlaying || !_particles.empty();
  if (withChildren && !isAlive)
    ForEachBelow(const_cast<ParticleSystem&>(*this), [&](ParticleSystem& one) { isAlive |= one.IsAlive(false); });
  return isAlive;
}

void ParticleSystem::OnEnabled() {
  Renderer::OnEnabled();
  if (_playsAtOnce) Play(false);
}

float ParticleSystem::Delta() const { return (_isUnscaled ? Time::UnscaledDelta() : Time::Delta()) * _speed; }
float ParticleSystem::ScaleInWorld() const { return GetTransform().WorldScale().y; }

void ParticleSystem::OnLateFrame() {
  const float delta = Delta();
  if (delta <= 0) return;
  MoveAll(delta);
  if (!_hit.empty()) TellHits();
  if (!_isPlaying) return;
  const float from = _time - _delay;
  _time += delta;
  EmitDue(std::max(from, 0.f), _time - _delay, delta);
  _lastPlace = GetTransform().Position();
  if (_time - _delay < _seconds - kRounding) return;
  if (_isLooping)
    _time -= _seconds;
  else
    _isPlaying = false;
}

void ParticleSystem::EmitDue(float from, float to, float delta) {
  if (to <= 0) return;
  const float end = std::min(to, _seconds);
  // Those of the rate are spread over the frame and over the way that the object has gone.
  const glm::vec3 place = GetTransform().Position();
  _owed += _rate * std::max(end - from, 0.f);
  const auto due = int(_owed + kRounding);
  _owed -= float(due);
  for (int i = 0; i < due; ++i) {
    const float part = (float(i) + 0.5f) / float(due);
    const glm::vec3 shift = _space == ParticleSpace::World ? (_lastPlace - place) * part : glm::vec3(0);
    Born(&shift, nullptr, delta * part);
  }
  for (const ParticleBurst& burst : _bursts)
    for (int cycle = 0; cycle < burst.cycles; ++cycle) {
      const float time = burst.time + float(cycle) * burst.interval;
      if (time < from || time >= to || (time >= _seconds && _isLooping)) continue;
      Emit(int(std::lround(Between(burst.count))));
    }
}

void ParticleSystem::Emit(int count) {
  count = std::min(count, int(MostParticles() - _particles.size()));
  for (int i = 0; i < count; ++i) Born(nullptr, nullptr, 0);
}

void ParticleSystem::Born(const glm::vec3* shift, const Color* color, float age) {
  if (_particles.size() >= MostParticles()) return;
  const Transform& transform = GetTransform();
  const Start start = PickStart(_source);
  Particle particle;
  particle.position = start.place;
  particle.velocity = start.direction * Between(_startSpeed);
  particle.size = Between(_startSize);
  if (_space == ParticleSpace::World) {
    const float scale = ScaleInWorld();
    particle.position = transform.PointToWorld(start.place) + (shift ? *shift : glm::vec3(0));
    particle.velocity = transform.DirectionToWorld(start.direction) * (glm::length(particle.velocity) * scale);
    particle.size *= scale;
  } else if (shift) {
    particle.position += transform.VectorToLocal(*shift);
  }
  particle.life = std::max(Between(_life), 1e-3f);
  particle.angle = glm::radians(Between(_startAngle));
  particle.spin = glm::radians(Between(_spin));
  particle.color = _startColors(Random::Range(0.f, 1.f));
  if (color) particle.color = Color(glm::vec4(particle.color) * glm::vec4(*color));
  _particles.push_back(particle);
  if (_trails.isOn) _trailsOf.emplace_back();
  SendSubEmissions(ParticleMoment::Birth, particle);
  if (age > 0) Move(_particles.size() - 1, age);
}

void ParticleSystem::MoveAll(float delta) {
  // Those that live close ranks in their order, since later ones cover earlier ones.
  size_t kept = 0;
  for (size_t i = 0; i < _particles.size(); ++i) {
    if (!Move(i, delta)) {
      SendSubEmissions(ParticleMoment::End, _particles[i]);
      continue;
    }
    if (kept != i) {
      _particles[kept] = _particles[i];
      if (i < _trailsOf.size()) _trailsOf[kept] = _trailsOf[i];
    }
    ++kept;
  }
  _particles.resize(kept);
  if (!_trailsOf.empty()) _trailsOf.resize(kept);
}

void ParticleSystem::SendSubEmissions(ParticleMoment moment, const Particle& particle) {
  for (const SubEmission& one : _subEmissions) {
    ParticleSystem* system = one.system;
    if (one.moment != moment || !system || system == this) continue;
    const glm::vec3 shift = InWorld(particle.position) - system->GetTransform().Position();
    const Color color = ColorOf(particle);
    for (int i = 0; i < one.count; ++i) system->Born(&shift, one.takesColor ? &color : nullptr, 0);
  }
}

bool ParticleSystem::Move(size_t index, float delta) {
  Particle& particle = _particles[index];
  particle.age += delta;
  if (particle.age >= particle.life) return false;
  const glm::vec3 from = particle.position;
  particle.velocity.y -= _gravity * delta;
  if (_drag > 0) particle.velocity *= std::exp(-_drag * delta);
  if (_swirl > 0) {
    // A soft wind that differs from place to place and, by their lives, between neighbours.
    const glm::vec3 at = particle.position * 2.1f + particle.age * 1.3f + particle.life * 40.f;
    particle.velocity +=
        glm::vec3(std::sin(at.y + 1.7f * std::sin(at.z)), std::sin(at.x * 1.3f + at.y * 0.4f), std::sin(at.x + at.y)) *
        (_swirl * delta);
  }
  particle.position += particle.velocity * delta;
  particle.angle += particle.spin * delta;
  if (index < _trailsOf.size()) Follow(_trailsOf[index], particle.position, delta);
  if (_collisions.isOn) Collide(index, from);
  return particle.age < particle.life;
}

void ParticleSystem::Follow(Trail& trail, const glm::vec3& place, float delta) const {
  const float step = _trails.seconds / float(kTrailPoints - 1);
  trail.sinceLast += delta;
  if (trail.count == 0 || trail.sinceLast >= step) {
    trail.sinceLast = 0;
    trail.count = std::min(trail.count + 1, kTrailPoints);
    std::copy_backward(trail.points.begin(), trail.points.end() - 1, trail.points.end());
  }
  trail.points[0] = place;
}

void ParticleSystem::Collide(size_t index, const glm::vec3& from) {
  const glm::vec3 start = InWorld(from), way = InWorld(_particles[index].position) - start;
  const float length = glm::length(way);
  if (length < 1e-5f) return;
  const std::optional<RayHit> hit = Physics::Ray(start, way / length, length, _collisions.layers);
  if (!hit) return;
  const bool isWorld = _space == ParticleSpace::World;
  const Transform& transform = GetTransform();
  const glm::vec3 normal = isWorld ? hit->normal : glm::normalize(transform.VectorToLocal(hit->normal));
  const glm::vec3 place = hit->point + hit->normal * 0.01f;
  Particle& particle = _particles[index];
  particle.position = isWorld ? place : transform.PointToLocal(place);
  particle.velocity = glm::reflect(particle.velocity, normal) * _collisions.bounce;
  particle.age += particle.life * _collisions.lifeLoss;
  if (hit->object && std::find(_hit.begin(), _hit.end(), hit->object) == _hit.end()) _hit.emplace_back(hit->object);
  SendSubEmissions(ParticleMoment::Collision, particle);
}

void ParticleSystem::TellHits() {
  // Only now: who hears of it may change or clear the particles.
  const Ref<SceneObject> self = &Owner();
  for (size_t i = 0; i < _hit.size(); ++i) {
    const Ref<SceneObject> other = _hit[i];
    const auto tell = [](const Ref<SceneObject>& object, const Ref<SceneObject>& hit) {
      if (!object || !hit) return;
      object->VisitComponents([&](Component& component) {
        if (component.IsRunning() && hit) component.OnParticleCollision(*hit);
      });
    };
    tell(other, self);
    tell(self, other);
  }
  _hit.clear();
}

}  // namespace engine
