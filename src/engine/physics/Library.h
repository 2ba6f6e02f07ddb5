#pragma once
#include <BulletCollision/CollisionDispatch/btCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>

#include "engine/physics/World.h"

namespace engine {

inline Solid& SolidOf(const btCollisionObject& object) { return *static_cast<Solid*>(object.getUserPointer()); }
inline Solid& SolidOf(const btBroadphaseProxy* proxy) {
  return SolidOf(*static_cast<btCollisionObject*>(proxy->m_clientObject));
}
/// The library numbers the shapes of a body with several, and the triangles of a surface.
inline Collider& PartOf(const Solid& solid, int index) {
  return *solid.parts[solid.object.getCollisionShape()->isCompound() ? size_t(index) : 0];
}

/// May these two ever touch? Asked when their boxes begin to overlap.
bool MayMeet(const Solid& a, const Solid& b);
bool MayMeet(const Collider& a, const Collider& b);

/// But for rounding, which a pose brings back from the tree.
bool IsSame(const btTransform& a, const btTransform& b);
/// Of a body whose colliders are all off.
btCollisionShape* NoShape();

struct LibraryParts {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
};

/// The library's world with what it does differently for us: no prediction, no damping, our own sweep.
struct PhysicsWorld::Library final : private LibraryParts, public btDiscreteDynamicsWorld {
  Library();
  void SubStep(float seconds) { internalSingleStepSimulation(seconds); }

 private:
  void predictUnconstraintMotion(btScalar) override {}
  void createPredictiveContacts(btScalar) override {}
  void integrateTransforms(btScalar seconds) override;
};

/// The part of its way that a fast body can go before it meets something.
float FreeWay(btCollisionWorld& world, const Solid& solid, const btTransform& to);

}  // namespace engine
