#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/gpu/VertexBuffer.h"
#include "engine/render/particles/ParticleSystem.h"

namespace engine {

glm::vec3 ParticleSystem::InWorld(const glm::vec3& position) const {
  return _space == ParticleSpace::World ? position : GetTransform().PointToWorld(position);
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
  return Color(glm::vec4(particle.color) * glm::vec4(_colors(particle.age / particle.life)));
}

Bounds ParticleSystem::WorldBounds() const {
  Bounds bounds = Bounds::Nothing();
  for (const Particle& particle : _particles) {
    const float reach =
        particle.size + glm::length(particle.velocity) * (_stretch + (_trails.isOn ? _trails.seconds : 0));
    bounds.Add(Bounds::Around(particle.position, glm::vec3(reach * 2)));
  }
  if (bounds.HoldsNothing()) return Bounds::Around(GetTransform().Position(), glm::vec3(0));
  return _space == ParticleSpace::World ? bounds : bounds.Transformed(GetTransform().ToWorld());
}

void ParticleSystem::Collect(DrawList& list) {
  if (_particles.empty() || !_isSeenByCameras) return;
  const size_t first = list.strips.size();
  const float scale = _space == ParticleSpace::World ? 1 : ScaleInWorld();
  for (size_t i = 0; i < _particles.size(); ++i) {
    if (_trails.isOn && i < _trailsOf.size()) AddTrail(list, i);
    const Particle& particle = _particles[i];
    const float half = SizeOf(particle) * scale / 2;
    if (half <= 0) continue;
    const glm::vec3 place = glm::mix(InWorld(particle.position), list.eye, _nearer);
    const float cosine = std::cos(particle.angle), sine = std::sin(particle.angle);
    glm::vec3 up = (list.up * cosine + list.right * sine) * half;
    glm::vec3 side = (list.right * cosine - list.up * sine) * half;
    if (_stretch > 0) {
      const glm::vec3 way =
          _space == ParticleSpace::World ? particle.velocity : GetTransform().VectorToWorld(particle.velocity);
      const glm::vec3 seen = way - list.forward * glm::dot(way, list.forward);
      if (const float speed = glm::length(seen); speed > 1e-4f) {
        up = seen * (half / speed + _stretch / 2);
        side = glm::cross(seen / speed, list.forward) * half;
      }
    }
    Strip strip;
    strip.from = place - up;
    strip.to = place + up;
    strip.fromSide = strip.toSide = side;
    strip.fromColor = strip.toColor = gpu::PackColor(ColorOf(particle));
    list.strips.push_back(strip);
  }
  list.AddStrips(MakeItem(0, Material::Flat()), first);
}

void ParticleSystem::AddTrail(DrawList& list, size_t index) const {
  const Trail& trail = _trailsOf[index];
  if (trail.count < 2) return;
  const Particle& particle = _particles[index];
  const float width = SizeOf(particle) * _trails.width / 2;
  glm::vec4 color(_trails.overLife(particle.age / particle.life));
  if (_trails.takesColor) color *= glm::vec4(ColorOf(particle));
  Strip strip;
  strip.uv = {0.5f, 0.5f, 0.5f, 0.5f};  // the middle of the sprite's picture: the ribbon has edges of its own
  for (size_t i = 0; i < trail.count; ++i) {
    const glm::vec3 along = trail.points[i > 0 ? i - 1 : 0] - trail.points[std::min(i + 1, trail.count - 1)];
    const glm::vec3 across = glm::cross(along, list.forward);
    const float length = glm::length(across);
    const float back = float(i) / float(trail.count - 1);
    const glm::vec3 place = InWorld(trail.points[i]);
    const glm::vec3 side = length > 1e-6f ? across * (width * (1 - back) / length) : glm::vec3(0);
    const uint32_t packed = gpu::PackColor(color * glm::vec4(_trails.overTrail(back)));
    if (i > 0) {
      strip.to = place;
      strip.toSide = side;
      strip.toColor = packed;
      list.strips.push_back(strip);
    }
    strip.from = place;
    strip.fromSide = side;
    strip.fromColor = packed;
  }
}

}  // namespace engine
