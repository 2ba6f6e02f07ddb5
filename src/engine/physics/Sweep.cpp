#include "engine/physics/Library.h"

// The library's own sweep knows single convex shapes only, and reports a speed that it has already cut.
namespace engine {
namespace {

// In a sub-step; slower bodies cannot get through anything.
constexpr float kShortestWay = 0.02f;
// So much nearer a body may come to what it touches already: it turns about it until it lies flat.
constexpr float kLongestSlap = 0.05f;
// A body of several parts touches only what it overlaps.
constexpr float kOverlap = 0.005f;

/// The nearest thing ahead that the body does not touch yet.
struct Ahead : btCollisionWorld::ConvexResultCallback {
  const Solid& solid;
  const std::vector<const btCollisionObject*>& touched;

  Ahead(const Solid& body, const std::vector<const btCollisionObject*>& known) : solid(body), touched(known) {}

  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const auto* object = static_cast<btCollisionObject*>(proxy->m_clientObject);
    const Solid& other = SolidOf(*object);
    return !other.isTrigger && MayMeet(solid, other) &&
           std::find(touched.begin(), touched.end(), object) == touched.end();
  }
  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool) override {
    return m_closestHitFraction = hit.m_hitFraction;
  }
};

}  // namespace

float FreeWay(btCollisionWorld& world, const Solid& solid, const btTransform& to) {
  const btTransform& from = solid.object.getWorldTransform();
  const btVector3 way = to.getOrigin() - from.getOrigin();
  if (way.length2() < kShortestWay * kShortestWay) return 1;

  float free = 1;
  static std::vector<const btCollisionObject*> touched;
  touched.clear();
  btDispatcher& dispatcher = *world.getDispatcher();
  for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
    const bool isFirst = manifold.getBody0() == &solid.object;
    if (manifold.getNumContacts() == 0 || (!isFirst && manifold.getBody1() != &solid.object)) continue;
    touched.push_back(isFirst ? manifold.getBody1() : manifold.getBody0());
    const float nearer = way.dot(manifold.getContactPoint(0).m_normalWorldOnB) * (isFirst ? -1.f : 1.f);
    if (nearer > kLongestSlap) free = std::min(free, kLongestSlap / nearer);
  }

  const auto sweep = [&](const btCollisionShape* part, const btTransform& place) {
    if (!part->isConvex()) return;
    Ahead ahead(solid, touched);
    ahead.m_closestHitFraction = free;
    world.convexSweepTest(static_cast<const btConvexShape*>(part), from * place, to * place, ahead);
    free = std::min(free, ahead.m_closestHitFraction);
  };
  const btCollisionShape* shape = solid.object.getCollisionShape();
  if (shape->isCompound()) {
    const auto* compound = static_cast<const btCompoundShape*>(shape);
    for (int i = 0; i < compound->getNumChildShapes(); ++i)
      sweep(compound->getChildShape(i), compound->getChildTransform(i));
  } else {
    sweep(shape, btTransform::getIdentity());
  }
  return free < 1 ? std::min(free + kOverlap / way.length(), 1.f) : 1;
}

}  // namespace engine
