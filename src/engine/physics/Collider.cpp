/*
 * Keeps the settings of colliders and builds library shapes from them. Changes of size, centre or
 * fields only mark the state stale; the world's Reshape calls MakeShape with the scale and takes
 * over the result. The kinds differ mainly in MakeShape, which leaves the centre out. Hull and
 * mesh colliders both get their points from Triangles, and finished hulls are kept for reuse.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/World.h"
#include "engine/render/Mesh.h"

namespace engine {

REGISTER(Collider)
REGISTER(BoxCollider)
REGISTER(SphereCollider)
REGISTER(CapsuleCollider)
REGISTER(HullCollider)
REGISTER(MeshCollider)

Collider::Collider() : _state(std::make_unique<State>()) {}
Collider::~Collider() = default;

void Collider::OnFieldsSet() { Reshape(); }
void Collider::OnCreated() { PhysicsWorld::The().Add(*this); }
void Collider::OnDestroyed() { PhysicsWorld::The().Remove(*this); }
void Collider::OnParentChanged() { PhysicsWorld::The().treeChanged = true; }

Body* Collider::GetBody() const {
  PhysicsWorld& world = PhysicsWorld::The();
  // The stored body may be out of date after a change of parents, so the world sorts that out
  // first.
  if (world.treeChanged) world.Refresh();
  return _state->body;
}

SceneObject& Collider::TouchedObject() const {
  Body* body = GetBody();
  return body ? body->Owner() : Owner();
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

void Collider::Reshape() { _state->isStale = true; }

void Collider::Ignore(Collider& other, bool ignored) {
  // Drops dead entries and any earlier one for the same collider, so no entry appears twice.
  const auto note = [&](Collider& one, Collider& two) {
    auto& list = one._state->ignored;
    std::erase_if(list, [&](const Ref<Collider>& entry) { return !entry || entry.Get() == &two; });
    if (ignored) list.push_back(&two);
  };
  if (ignored == Ignores(other)) return;
  // Both sides note it, so Ignores gives the same answer whichever is asked. Refilter comes last,
  // when the lists are right.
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
  // Half sizes, as the library wants them. Size (1, 2, 0) at scale (-2, 1, 1) gives (1, 1, 0.001):
  // mirroring is undone and no side is flat.
  return std::make_unique<btBoxShape>(ToBullet(glm::max(glm::abs(_size * scale) / 2.f, glm::vec3(0.001f))));
}

void SphereCollider::SetRadius(float radius) {
  _radius = radius;
  Reshape();
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(const glm::vec3& scale) const {
  // Stays round by taking the largest scale: radius 0.5 at (1, 3, 2) becomes 1.5.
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
  // The larger scale of the two axes across. Axis values double as indices: Y is 1, leaving 2 and
  // 0.
  const float radius = _radius * std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
  // The library counts only the part between the round ends: at scale 1, height 2 with radius 0.5
  // leaves 1. A height below 1 leaves 0, a ball.
  const float straight = std::max(_height * scale[along] - 2 * radius, 0.f);
  if (_axis == Axis::X) return std::make_unique<btCapsuleShapeX>(radius, straight);
  if (_axis == Axis::Z) return std::make_unique<btCapsuleShapeZ>(radius, straight);
  return std::make_unique<btCapsuleShape>(radius, straight);
}

namespace {

/// What a mesh's text describes, always in the same detail: the fight must not depend on how well it is drawn.
MeshData Triangles(const Mesh& mesh) {
  MeshData data = mesh.Build(shapes::Detail::Low);
  return data.vertices.empty() ? mesh.Data() : data;
}

/// The few points that the others lie between. Kept, since fragments come by the dozen.
const std::vector<glm::vec3>& HullOf(const Mesh& mesh) {
  struct Hull {
    Ref<const Mesh> mesh;
    std::vector<glm::vec3> points;
  };
  static auto& hulls = *new std::vector<std::unique_ptr<Hull>>;
  // A dead mesh gives null and cannot match, even if a new one has its address. Points sit behind
  // a unique_ptr, so returned references survive growth of the list.
  for (const auto& hull : hulls)
    if (hull->mesh.Get() == &mesh) return hull->points;
  std::erase_if(hulls, [](const auto& hull) { return !hull->mesh; });
  btConvexHullShape shape;
  for (const Vertex& vertex : Triangles(mesh).vertices) shape.addPoint(ToBullet(vertex.position), false);
  shape.optimizeConvexHull();
  // Kept at scale 1, so one entry serves colliders of different scales; MakeShape multiplies.
  std::vector<glm::vec3> points;
  for (int i = 0; i < shape.getNumPoints(); ++i) points.push_back(FromBullet(shape.getUnscaledPoints()[i]));
  return hulls.emplace_back(new Hull{&mesh, std::move(points)})->points;
}

void NeedsMesh(const Component& component, const Mesh* mesh) {
  if (!mesh) throw std::runtime_error(fmt::format("{} needs a \"mesh\"", component.Class().name));
}

/// A surface with the points and triangles that its tree looks up.
struct Surface {
  std::vector<glm::vec3> points;
  std::vector<uint32_t> corners;
  btTriangleIndexVertexArray array;
};

struct SurfaceShape : private Surface, public btBvhTriangleMeshShape {
  // Surface comes first among the bases, so its array exists when the library's constructor builds
  // the tree from it, and outlives that tree. Moving the vectors keeps their buffers, so the
  // pointers in the array still hold.
  explicit SurfaceShape(Surface&& surface) : Surface(std::move(surface)), btBvhTriangleMeshShape(&array, true) {
    setMargin(0.005f);
  }
};

}  // namespace

void HullCollider::SetMesh(Mesh* mesh) {
  _mesh = mesh;
  Reshape();
}

void HullCollider::OnFieldsSet() {
  NeedsMesh(*this, _mesh);
  Reshape();
}

std::unique_ptr<btCollisionShape> HullCollider::MakeShape(const glm::vec3& scale) const {
  // SetMesh accepts null, while OnFieldsSet throws on it; without a mesh the collider touches
  // nothing.
  if (!_mesh) return std::make_unique<btEmptyShape>();
  auto shape = std::make_unique<btConvexHullShape>();
  for (const glm::vec3& point : HullOf(*_mesh)) shape->addPoint(ToBullet(point * scale), false);
  shape->setMargin(0.005f);
  // Needed as addPoint was told not to update the box, and after setMargin, since the box includes
  // the margin.
  shape->recalcLocalAabb();
  return shape;
}

void MeshCollider::SetMesh(Mesh* mesh) {
  _mesh = mesh;
  Reshape();
}

void MeshCollider::OnFieldsSet() {
  NeedsMesh(*this, _mesh);
  Reshape();
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(const glm::vec3& scale) const {
  if (!_mesh) return std::make_unique<btEmptyShape>();
  const MeshData data = Triangles(*_mesh);
  Surface surface;
  for (const Vertex& vertex : data.vertices) surface.points.push_back(vertex.position * scale);
  for (const auto& slot : data.slots) surface.corners.insert(surface.corners.end(), slot.begin(), slot.end());
  btIndexedMesh mesh;
  mesh.m_numTriangles = int(surface.corners.size() / 3);
  // The library keeps these pointers and copies nothing, so neither vector may grow once its
  // pointer is taken.
  mesh.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(surface.corners.data());
  mesh.m_triangleIndexStride = 3 * sizeof(uint32_t);
  mesh.m_numVertices = int(surface.points.size());
  mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(surface.points.data());
  mesh.m_vertexStride = sizeof(glm::vec3);
  surface.array.addIndexedMesh(mesh);
  return std::make_unique<SurfaceShape>(std::move(surface));
}

}  // namespace engine
