#include "characters/sight/VisionBase.h"

#include "engine/physics/Physics.h"

namespace game {

REGISTER(VisionBase)

void VisionBase::SetInfo(float fov, float visionDistance) {
  _fov = fov;
  _visionDistance = visionDistance;
}

void VisionBase::SetColorVision(bool isAttack) {
  if (_meshRenderer) _meshRenderer->SetMaterial(isAttack ? _attackMaterial : _patrolMaterial);
}

void VisionBase::Initialize() {
  _isInitialized = false;
  // Lengths are meant in the world, whatever the cone hangs from.
  GetTransform().SetLocalScale(GetTransform().LocalScale() / GetTransform().WorldScale().x);
  _fan = VisionFan(FovAngle(), _precision);
  MeshData data;
  data.vertices.resize(size_t(_fan.Count()) + 1);
  data.slots.resize(1);
  _vertices.assign(data.vertices.size(), glm::vec3(0));
  for (int i = 0; i < _fan.Count(); ++i) {
    const glm::vec3 direction = _fan.Direction(i);
    _vertices[size_t(i) + 1] = direction * VisionDistance();
    data.vertices[size_t(i) + 1].uv = glm::vec2(direction.z + 1, direction.y + 1) / 2.f;
    if (i > 0) data.slots[0].insert(data.slots[0].end(), {0, uint32_t(i) + 1, uint32_t(i)});
  }
  data.vertices[0].uv = glm::vec2(0.5f);
  for (size_t i = 0; i < _vertices.size(); ++i) {
    data.vertices[i].position = _vertices[i];
    data.vertices[i].normal = {0, 1, 0};
  }
  _mesh = std::make_unique<Mesh>(std::move(data));
  if (_meshRenderer) _meshRenderer->SetMesh(_mesh.get());
  _isInitialized = true;
}

void VisionBase::OnCreated() { BindOwn(_meshRenderer); }

void VisionBase::OnEnabled() {
  if (_isInitialized) Refresh(0);
}

void VisionBase::Refresh(float deltaTime) {
  if (!_isInitialized || !EnemyVisionState()) return;
  _timer += deltaTime;
  FollowTarget();
  if (_timer <= _refreshRate) return;
  _timer = 0;
  RefreshVertices();
}

void VisionBase::FollowTarget() {
  if (!_target) return;
  Transform& root = GetTransform();
  root.SetPosition(_target->Position() + _positionOffset);
  glm::vec3 forward = _target->Forward();
  forward.x = forward.x > 0 ? 1.f : -1.f;
  forward = VectorUtills::CorrectAxis(forward, _directionAxis);
  root.SetRotation(LookRotation(forward));
}

void VisionBase::RefreshVertices() {
  const Transform& root = GetTransform();
  const float length = VisionDistance();
  for (int i = 0; i < _fan.Count(); ++i) {
    const glm::vec3 direction = _fan.Direction(i);
    const auto hit = Physics::Ray(root.Position(), root.DirectionToWorld(direction), length, _obstacle_mask);
    _vertices[size_t(i) + 1] = direction * (hit ? hit->distance : length);
  }
  _mesh->SetPositions(_vertices);
}

}  // namespace game
