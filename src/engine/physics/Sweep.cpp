#include "engine/physics/Library.h"

// The library's own sweep knows single convex shapes only, and reports a speed that it has already cut.
namespace engine {
namespace {

/// The nearest thing ahead that the body could bounce off.
struct Ahead : btCollisionWorld::ConvexResultCallback {
  const Solid& solid;
  const btVector3 way;
  const Collider& part;

  Ahead(const Solid& body, const btVector3& motion, const Collider& collider)
      : solid(body), way(motion), part(collider) {}

  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const auto& other = *static_cast<Solid*>(static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
    return !other.isTrigger && MayMeet(solid, other);
  }

  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isNormalInWorld) override {
    const btVector3 normal = isNormalInWorld
                                 ? hit.m_hitNormalLocal
                                 : hit.m_hitCollisionObject->getWorldTransform().getBasis() * hit.m_hitNormalLocal;
    // What it slides along or comes away from is no obstacle.
    if (normal.dot(way) >= -0.01f * way.length()) return m_closestHitFraction;
    m_closestHitFraction = hit.m_hitFraction;
    return hit.m_hitFraction;
  }
};

}  // namespace

float FreeWay(btCollisionWorld& world, Solid& solid, const btTransform& to) {
  const btTransform& from = solid.object.getWorldTransform();
  const btVector3 way = to.getOrigin() - from.getOrigin();
  float free = 1;
  const btCollisionShape* shape = solid.object.getCollisionShape();
  for (size_t i = 0; i < solid.parts.size(); ++i) {
    btTransform place = btTransform::getIdentity();
    const btCollisionShape* part = shape;
    if (shape->isCompound()) {
      const auto* compound = static_cast<const btCompoundShape*>(shape);
      place = compound->getChildTransform(int(i));
      part = compound->getChildShape(int(i));
    }
    if (!part->isConvex()) continue;
    Ahead ahead(solid, way, *solid.parts[i]);
    ahead.m_closestHitFraction = free;
    world.convexSweepTest(static_cast<const btConvexShape*>(part), from * place, to * place, ahead);
    free = std::min(free, ahead.m_closestHitFraction);
  }
  return free;
}

}  // namespace engine
