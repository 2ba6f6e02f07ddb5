#include "engine/physics/World.h"

#include "engine/Modules.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/physics/Library.h"
#include "engine/physics/Physics.h"

namespace engine {
namespace {

// A step is cut into parts no longer than this: that holds joints together far better than more iterations.
constexpr float kLongestSubStep = 0.005f;
// What moves faster by its transform has been put somewhere else and pushes nobody on the way.
constexpr float kFastestPush = 60;

struct Settings {
  glm::vec3 gravity{0, -9.81f, 0};
  int iterations = 10;
  int velocityIterations = 1;
} settings;

btVector3 Shorten(const btVector3& vector, float longest) {
  const float length = vector.length();
  return length > longest ? vector * (longest / length) : vector;
}

struct Filter : btOverlapFilterCallback {
  bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
    return MayMeet(SolidOf(a), SolidOf(b));
  }
} filter;

/// Asked for the parts of bodies with several; a surface has triangles that belong to nobody.
bool MayPartsMeet(const btCollisionShape* a, const btCollisionShape* b) {
  const auto* first = static_cast<const Collider*>(a->getUserPointer());
  const auto* second = static_cast<const Collider*>(b->getUserPointer());
  return !first || !second || MayMeet(*first, *second);
}

}  // namespace

void modules::Physics() {
  Frame::On(Phase::Simulate, [] { PhysicsWorld::The().Step(Time::PhysicsStep()); });
  // Frames fall between physics steps. Cameras and the picture see each body on its way from the last step but one to
  // the last, so that it glides at any frame rate; the game's own logic and the next step see where it really is.
  Frame::On(Phase::Animators, [] { PhysicsWorld::The().ShowBetweenSteps(); }, 1000);
  Frame::On(Phase::Draw, [] { PhysicsWorld::The().ShowTruth(); }, 1000);
}

PhysicsWorld::Library::Library() : btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration) {
  gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = MayPartsMeet;
  // A weapon bounces off a dull floor.
  gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
    return std::max(a->getRestitution(), b->getRestitution());
  };
  gCalculateCombinedFrictionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
    return (a->getFriction() + b->getFriction()) / 2;
  };
  getPairCache()->setOverlapFilterCallback(&filter);
  // Joints make up for most of an error at once: a tenth of the gaps for nothing.
  getSolverInfo().m_erp = 0.8f;
  setForceUpdateAllAabbs(false);
  getDispatchInfo().m_useContinuous = false;
}

void PhysicsWorld::Library::integrateTransforms(btScalar seconds) {
  btTransform next;
  for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
    btRigidBody& object = *m_nonStaticRigidBodies[i];
    if (!object.isActive() || object.isStaticOrKinematicObject()) continue;
    const Solid& solid = SolidOf(object);
    // A blow can make a light body spin so fast that its ends pass through things.
    if (solid.body->Sweeps())
      object.setAngularVelocity(Shorten(object.getAngularVelocity(), glm::radians(solid.body->MaximumAngularSpeed())));
    object.predictIntegratedTransform(seconds, next);
    if (solid.body->Sweeps())
      if (const float way = FreeWay(*this, solid, next); way < 1)
        object.predictIntegratedTransform(seconds * way, next);
    object.proceedToTransform(next);
  }
}

glm::vec3 Physics::Gravity() { return settings.gravity; }
void Physics::SetGravity(const glm::vec3& gravity) { settings.gravity = gravity; }
int Physics::Iterations() { return settings.iterations; }
int Physics::VelocityIterations() { return settings.velocityIterations; }
void Physics::SetIterations(int positions, int velocities) {
  settings.iterations = std::max(positions, 1);
  settings.velocityIterations = std::max(velocities, 1);
}

PhysicsWorld& PhysicsWorld::The() {
  static PhysicsWorld& world = *new PhysicsWorld;
  return world;
}

void PhysicsWorld::Step(float seconds) {
  Refresh();
  if (!library) return;
  const int count = std::max(1, int(std::ceil(seconds / kLongestSubStep - 0.001f)));
  const float part = seconds / float(count);
  // The library moves bodies apart and settles speeds in one go.
  library->getSolverInfo().m_numIterations = settings.iterations + settings.velocityIterations - 1;
  PrepareBodies(seconds);
  PrepareHeld(seconds);
  for (int i = 1; i <= count; ++i) {
    MoveHeld(float(i) / float(count));
    for (Body* body : bodies) body->_state->solid.velocity = body->_state->solid.object.getLinearVelocity();
    ++_subSteps;
    library->SubStep(part);
    GatherContacts();
  }
  library->clearForces();
  EndTouches();
  WritePoses();
  TellContacts();
}

void PhysicsWorld::PrepareBodies(float seconds) {
  const btVector3 gravity = ToBullet(settings.gravity);
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    btRigidBody& object = state.solid.object;
    if (!state.solid.isHeld) state.solid.from = object.getWorldTransform();
    if (state.solid.isHeld || !state.solid.isInWorld || !object.isActive()) continue;
    object.setLinearVelocity(object.getLinearVelocity() * std::max(0.f, 1 - body->_drag * seconds));
    object.setAngularVelocity(Shorten(object.getAngularVelocity() * std::max(0.f, 1 - body->_angularDrag * seconds),
                                      glm::radians(body->_maximumAngularSpeed)));
    // Kept by the library through all sub-steps.
    object.applyCentralForce(body->_useGravity ? state.force + gravity * body->_mass : state.force);
    object.applyTorque(state.torque);
    state.force = state.torque = btVector3(0, 0, 0);
  }
}

void PhysicsWorld::PrepareHeld(float seconds) {
  std::erase_if(_moving, [&](Solid* solid) {
    btVector3 velocity(0, 0, 0), spin(0, 0, 0);
    if (solid->wasMoved) {
      if (solid->from.getOrigin().distance(solid->to.getOrigin()) > kFastestPush * seconds) solid->from = solid->to;
      btTransformUtil::calculateVelocity(solid->from, solid->to, seconds, velocity, spin);
    }
    solid->object.setLinearVelocity(velocity);
    solid->object.setAngularVelocity(spin);
    solid->velocity = velocity;
    const bool stands = !solid->wasMoved;
    if (stands && !solid->body) solid->object.forceActivationState(ISLAND_SLEEPING);
    return stands;
  });
}

btTransform Solid::Between(float part) const {
  if (part >= 1) return to;
  return btTransform(from.getRotation().slerp(to.getRotation(), part), from.getOrigin().lerp(to.getOrigin(), part));
}

void PhysicsWorld::MoveHeld(float part) {
  for (Solid* solid : _moving) solid->object.setWorldTransform(solid->Between(part));
  for (Collider* collider : _following) {
    const Collider::State& state = *collider->_state;
    const Body::State& body = *state.body->_state;
    if (!state.own->isInWorld) continue;
    btTransform pose = body.solid.object.getWorldTransform();
    pose.getOrigin() -= pose.getBasis() * body.center;
    state.own->object.setWorldTransform(pose * state.place);
    library->updateSingleAabb(&state.own->object);
  }
}

void PhysicsWorld::WritePoses() {
  for (Solid* solid : _moving) {
    solid->from = solid->to;
    solid->wasMoved = false;
  }
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    if (state.solid.isHeld || !state.solid.isInWorld) continue;
    Transform& transform = body->GetTransform();
    if (!state.solid.object.isActive() && transform.Version() == state.version) continue;
    const btTransform& pose = state.solid.object.getWorldTransform();
    transform.SetPose(FromBullet(pose.getOrigin() - pose.getBasis() * state.center), FromBullet(pose.getRotation()));
    state.version = transform.Version();
  }
  // What moved with its body has not moved against it.
  for (Collider* collider : colliders)
    if (collider->_state->body) collider->_state->version = collider->GetTransform().Version();
}

}  // namespace engine
