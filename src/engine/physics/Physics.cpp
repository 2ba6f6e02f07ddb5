/*
 * Answers ray and sphere questions from the Bullet world. Both first call Refresh, so that changes
 * to the scene count, and find nothing when there is no library. Their callbacks sift twice: by
 * the layers of a whole solid before the costly test, then by the layer of the collider that was
 * hit, since the parts of one solid may lie on different layers.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Library.h"

namespace engine {
namespace {

bool IsOn(LayerMask layers, const Collider& collider) { return layers.Has(collider.Owner().Layer()); }

struct FirstHit : btCollisionWorld::RayResultCallback {
  const btVector3 from, to;
  const LayerMask layers;
  Collider* collider = nullptr;
  btVector3 normal;

  FirstHit(const btVector3& start, const btVector3& end, LayerMask mask) : from(start), to(end), layers(mask) {}

  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const Solid& solid = SolidOf(proxy);
    if (!(solid.layers & layers.bits) || solid.isTrigger) return false;
    // Boxes are cheap; most shapes lie behind the nearest hit so far.
    btScalar entry = m_closestHitFraction;
    btVector3 side;
    // The entry limit starts at the nearest hit: with one at 0.4 of the way, a box entered at 0.6
    // is passed over.
    return btRayAabb(from, to, proxy->m_aabbMin, proxy->m_aabbMax, entry, side);
  }
  btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool isNormalInWorld) override {
    const btCollisionObject& object = *hit.m_collisionObject;
    // A plain shape brings no shape info; index 0 is then its only part.
    Collider* part = &PartOf(SolidOf(object), hit.m_localShapeInfo ? hit.m_localShapeInfo->m_triangleIndex : 0);
    // The unchanged fraction leaves the ray its length, so that a wanted collider behind this one
    // is still found.
    if (!IsOn(layers, *part)) return m_closestHitFraction;
    collider = part;
    normal = isNormalInWorld ? hit.m_hitNormalLocal : object.getWorldTransform().getBasis() * hit.m_hitNormalLocal;
    // Shortens the ray: from here on only nearer hits are reported.
    return m_closestHitFraction = hit.m_hitFraction;
  }
};

struct Touching : btCollisionWorld::ContactResultCallback {
  const btCollisionObject& probe;
  LayerMask layers;
  std::vector<Collider*> found;

  Touching(const btCollisionObject& object, LayerMask mask) : probe(object), layers(mask) {}

  bool needsCollision(btBroadphaseProxy* proxy) const override { return SolidOf(proxy).layers & layers.bits; }
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int childA,
                           const btCollisionObjectWrapper* b, int, int childB) override {
    // Points with a gap are near, not touching.
    if (point.getDistance() > 0) return 0;
    // The probe may come on either side. It has no Solid behind it, so only the other one may go
    // to SolidOf.
    const bool isFirst = a->getCollisionObject() == &probe;
    Collider* part = &PartOf(SolidOf(*(isFirst ? b : a)->getCollisionObject()), isFirst ? childB : childA);
    // Once for each contact point: only the first counts.
    if (IsOn(layers, *part) && std::find(found.begin(), found.end(), part) == found.end()) found.push_back(part);
    return 0;
  }
};

}  // namespace

std::optional<RayHit> Physics::Ray(const glm::vec3& from, const glm::vec3& direction, float length, LayerMask layers) {
  PhysicsWorld& world = PhysicsWorld::The();
  world.Refresh();
  const float size = glm::length(direction);
  // A direction of almost no length cannot be scaled to the length asked for.
  if (!world.library || size < 1e-6f || length <= 0) return {};
  // The direction need not be normalized: (0, 0, 2) with length 10 is scaled by 5 and ends 10
  // away. A hit at fraction 0.25 is then at distance 2.5.
  const btVector3 start = ToBullet(from), end = start + ToBullet(direction) * (length / size);
  FirstHit hit(start, end, layers);
  world.library->rayTest(start, end, hit);
  if (!hit.collider) return {};
  return RayHit{FromBullet(start.lerp(end, hit.m_closestHitFraction)), FromBullet(hit.normal),
                length * hit.m_closestHitFraction, hit.collider, &hit.collider->TouchedObject()};
}

std::vector<Collider*> Physics::OverlapSphere(const glm::vec3& center, float radius, LayerMask layers) {
  PhysicsWorld& world = PhysicsWorld::The();
  world.Refresh();
  if (!world.library) return {};
  btSphereShape sphere(radius);
  // The probe is never added to the world, so it disturbs no contacts and may live on the stack.
  btCollisionObject probe;
  probe.setCollisionShape(&sphere);
  probe.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(center)));
  Touching touching(probe, layers);
  world.library->contactTest(&probe, touching);
  return std::move(touching.found);
}

void Physics::Renew() { PhysicsWorld::The().Renew(); }

}  // namespace engine
