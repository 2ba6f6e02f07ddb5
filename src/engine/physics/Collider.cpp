#include "engine/physics/Collider.h"

#include "engine/physics/World.h"

namespace engine {

REGISTER(Collider)
REGISTER(BoxCollider)
REGISTER(SphereCollider)
REGISTER(CapsuleCollider)
REGISTER(HullCollider)
REGISTER(MeshCollider)

Collider::Collider() : _state(std::make_unique<State>()) {}
Collider::~Collider() = default;

void Collider::OnCreated() { PhysicsWorld::The().Add(*this); }
void Collider::OnDestroyed() { PhysicsWorld::The().Remove(*this); }
void Collider::OnParentChanged() { PhysicsWorld::The().treeChanged = true; }

Body* Collider::GetBody() const {
  PhysicsWorld::The().Refresh();
  return _state->body;
}

Bounds Collider::WorldBounds() const {
  const Transform& transform = GetTransform();
  const std::unique_ptr<btCollisionShape> shape = MakeShape(transform.WorldScale());  // its own may be of old size
  const btTransform pose(ToBullet(transform.Rotation()), ToBullet(transform.PointToWorld(_center)));
  btVector3 low, high;
  shape->getAabb(pose, low, high);
  return {FromBullet(low), FromBullet(high)};
}

void Collider::SetCenter(const glm::vec3& center) {
  _center = center;
  Reshape();
}

void Collider::SetSurface(float friction, float bounce) {
  _friction = friction;
  _bounce = bounce;
  Reshape();
}

void Collider::Reshape() { _state->isStale = true; }

void Collider::Ignore(Collider& other, bool ignored) {
  const auto note = [&](Collider& one, Collider& two) {
    auto& list = one._state->ignored;
    std::erase_if(list, [&](const Ref<Collider>& entry) { return !entry || entry.Get() == &two; });
    if (ignored) list.push_back(&two);
  };
  if (ignored == Ignores(other)) return;
  note(*this, other);
  note(other, *this);
  PhysicsWorld::The().Refilter(*this, other);
}

bool Collider::Ignores(const Collider& other) const {
  const auto& list = _state->ignored;
  return std::any_of(list.begin(), list.end(), [&](const Ref<Collider>& one) { return one.Get() == &other; });
}

// ---- Shapes

void BoxCollider::SetSize(const glm::vec3& size) {
  _size = size;
  Reshape();
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(const glm::vec3& scale) const {
  return std::make_unique<btBoxShape>(ToBullet(glm::max(glm::abs(_size * scale) / 2.f, glm::vec3(0.001f))));
}

void SphereCollider::SetRadius(float radius) {
  _radius = radius;
  Reshape();
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(const glm::vec3& scale) const {
  return std::make_unique<btSphereShape>(_radius * std::max({scale.x, scale.y, scale.z}));
}

void CapsuleCollider::SetRadius(float radius) {
  _radius = radius;
  Reshape();
}

void CapsuleCollider::SetHeight(float height) {
  _height = height;
  Reshape();
}

std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape(const glm::vec3& scale) const {
  const int along = int(_axis);
  const float radius = _radius * std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
  const float straight = std::max(_height * scale[along] - 2 * radius, 0.f);
  if (_axis == Axis::X) return std::make_unique<btCapsuleShapeX>(radius, straight);
  if (_axis == Axis::Z) return std::make_unique<btCapsuleShapeZ>(radius, straight);
  return std::make_unique<btCapsuleShape>(radius, straight);
}

void HullCollider::SetPoints(std::vector<glm::vec3> points) {
  _points = std::move(points);
  Reshape();
}

std::unique_ptr<btCollisionShape> HullCollider::MakeShape(const glm::vec3& scale) const {
  auto shape = std::make_unique<btConvexHullShape>();
  for (const glm::vec3& point : _points) shape->addPoint(ToBullet(point * scale), false);
  shape->recalcLocalAabb();
  shape->setMargin(0.01f);
  return shape;
}

void MeshCollider::SetMesh(std::vector<glm::vec3> points, std::vector<uint32_t> triangles) {
  _points = std::move(points);
  _triangles = std::move(triangles);
  Reshape();
}

namespace {

/// The surface and the tree over it, with the points that both need.
struct Surface {
  std::vector<glm::vec3> points;
  std::vector<uint32_t> triangles;
  btTriangleIndexVertexArray array;
};

struct SurfaceShape : private Surface, public btBvhTriangleMeshShape {
  explicit SurfaceShape(Surface&& surface) : Surface(std::move(surface)), btBvhTriangleMeshShape(&array, true) {}
};

}  // namespace

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(const glm::vec3& scale) const {
  Surface surface{_points, _triangles, {}};
  for (glm::vec3& point : surface.points) point *= scale;
  btIndexedMesh mesh;
  mesh.m_numTriangles = int(surface.triangles.size() / 3);
  mesh.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(surface.triangles.data());
  mesh.m_triangleIndexStride = 3 * sizeof(uint32_t);
  mesh.m_numVertices = int(surface.points.size());
  mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(surface.points.data());
  mesh.m_vertexStride = sizeof(glm::vec3);
  surface.array.addIndexedMesh(mesh);
  return std::make_unique<SurfaceShape>(std::move(surface));
}

}  // namespace engine
