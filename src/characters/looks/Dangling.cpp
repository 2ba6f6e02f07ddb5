#include "characters/looks/Dangling.h"

#include "engine/objects/Transform.h"
#include "engine/render/MeshRenderer.h"

namespace game {

REGISTER(Dangling)

void Dangling::OnCreated() { _renderer = Owner().Get<MeshRenderer>(); }

void Dangling::OnLateFrame() {
  // A spring in air: it swings at about two beats a second, and trails behind who flies.
  constexpr float kStiffness = 170, kDrag = 7, kReach = 0.24f, kWeight = 0.1f, kBreeze = 0.018f;
  if (!_renderer || !_renderer->GetMesh()) return;
  const bool isNew = _renderer->GetMesh() != _mesh.Get();
  if (isNew) {
    _mesh = _renderer->GetMesh();
    _renderer->SetSwing(glm::vec3(0));
  }
  if (!_mesh->LooseEnd()) return;

  const glm::mat4& world = GetTransform().ToWorld();
  const glm::vec3 up = world[1], rest = GetTransform().PointToWorld(*_mesh->LooseEnd());
  const float size = glm::length(up);
  // Made to hang as the figure stands: turned over, it falls the other way.
  glm::vec3 wanted = rest + (up - glm::vec3(0, size, 0)) * kWeight;
  wanted.x += std::sin(float(Time::Scaled()) * 1.7f + rest.x * 0.9f) * kBreeze * size;
  if (isNew || glm::distance(_end, rest) > 2 * size) {
    _end = wanted;
    _speed = glm::vec3(0);
  }
  const float passed = std::min(Time::Delta(), 0.04f);
  _speed += ((wanted - _end) * kStiffness - _speed * kDrag) * passed;
  _end += _speed * passed;

  const glm::vec3 swing = _end - rest;
  const float reach = kReach * size;
  _renderer->SetSwing(swing / (1 + glm::length(swing) / reach));
}

}  // namespace game
