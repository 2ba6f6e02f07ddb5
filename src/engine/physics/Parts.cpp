/*
 * Keeps the lists of bodies, colliders and joints and moves their solids and constraints into and
 * out of the Bullet world. Adding only lists a part and marks the tree as changed; removing cuts
 * each link to the part at once, since raw pointers to it would dangle. Constraints leave before
 * the bodies they hold, and neighbours are woken while their contacts still exist. When the last
 * part goes, the library's world goes too.
 */
#include "engine/physics/Library.h"

// Bodies, colliders and joints come and go.
namespace engine {

Solid::Solid() : object(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, NoShape())) {
  // SolidOf finds its way back through this pointer, so a Solid must stay at its address.
  object.setUserPointer(this);
  object.setDamping(0, 0);
  object.setFlags(object.getFlags() | BT_DISABLE_WORLD_GRAVITY);
  from.setIdentity();
  to.setIdentity();
}

void PhysicsWorld::Add(Body& body) {
  body._state->order = _bodyCount++;
  bodies.push_back(&body);
  treeChanged = true;
}
void PhysicsWorld::Add(Collider& collider) {
  colliders.push_back(&collider);
  treeChanged = true;
}
void PhysicsWorld::Add(Joint& joint) {
  joints.push_back(&joint);
  treeChanged = true;
}

void PhysicsWorld::Remove(Body& body) {
  // First, while joints and contacts can still be found through the body.
  TakeOut(body._state->solid);
  std::erase(bodies, &body);
  for (Collider* collider : colliders)
    if (collider->_state->body == &body) collider->_state->body = nullptr;
  for (Body* other : bodies)
    if (other->_state->above == &body) other->_state->above = nullptr;
  treeChanged = true;
  RemoveLast();
}

void PhysicsWorld::Remove(Collider& collider) {
  Collider::State& state = *collider._state;
  // A collider can have a solid of its own and belong to a body as well, so both ties are undone.
  if (state.own) TakeOut(*state.own);
  if (state.body) {
    // The body's shape must not outlive its part.
    std::erase(state.body->_state->solid.parts, &collider);
    state.shape.reset();
    Assemble(*state.body);
  }
  std::erase(colliders, &collider);
  std::erase(_following, &collider);
  // Ignoring is noted on both sides; the own list names those who have to forget this one.
  for (const Ref<Collider>& other : state.ignored)
    if (other) std::erase_if(other->_state->ignored, [&](const Ref<Collider>& one) { return one.Get() == &collider; });
  RemoveLast();
}

void PhysicsWorld::Remove(Joint& joint) {
  TakeOut(joint);
  std::erase(joints, &joint);
  RemoveLast();
}

void PhysicsWorld::RemoveLast() {
  // A later first part then starts with none of the library's old inner order.
  if (bodies.empty() && colliders.empty() && joints.empty()) library.reset();
}

void PhysicsWorld::PutIn(Solid& solid) {
  if (std::exchange(solid.isInWorld, true)) return;
  // The same group and mask for all, so the library's own filter turns no pair away and MayMeet
  // decides.
  library->addRigidBody(&solid.object, 1, 1);
}

void PhysicsWorld::TakeOut(Solid& solid) {
  if (!std::exchange(solid.isInWorld, false)) return;
  // Without the test for a body, a solid that has none would match each joint to the world, whose
  // other is null too.
  for (Joint* joint : joints)
    if (solid.body && (joint->_state->own == solid.body || joint->_state->other == solid.body)) TakeOut(*joint);
  // Removal drops the contacts by which the neighbours are found. Asleep, they would stay hanging
  // where the solid was.
  WakeNeighbours(solid);
  library->removeRigidBody(&solid.object);
  std::erase(_moving, &solid);
  solid.wasMoved = false;
}

void PhysicsWorld::TakeOut(Joint& joint) {
  Joint::State& state = *joint._state;
  if (!state.constraint) return;
  state.own->Wake();
  if (state.other) state.other->Wake();
  // The library keeps a plain pointer, so it has to let go before the constraint is destroyed.
  library->removeConstraint(state.constraint.get());
  state.constraint.reset();
}

/// Forgets the pairs that it is in and finds them anew.
void PhysicsWorld::Refilter(Solid& solid) {
  if (!solid.isInWorld) return;
  WakeNeighbours(solid);
  library->refreshBroadphaseProxy(&solid.object);
}

void PhysicsWorld::Refilter(Collider& a, Collider& b) {
  if (treeChanged) Refresh();  // not while the library asks who may meet
  // A pair belongs to both sides, so renewing one solid is enough: the first found ends the
  // search.
  for (Collider* collider : {&a, &b}) {
    Collider::State& state = *collider->_state;
    if (state.own) return Refilter(*state.own);
    if (state.body) return Refilter(state.body->_state->solid);
  }
}

void PhysicsWorld::RefilterBelow(const Body& top) {
  if (treeChanged) Refresh();
  // Climbs until it meets top or runs out. With c under b and b under top, all three count, top
  // included.
  const auto isBelow = [&](const Body* body) {
    while (body && body != &top) body = body->_state->above;
    return body != nullptr;
  };
  for (Body* body : bodies)
    if (isBelow(body)) Refilter(body->_state->solid);
  for (Collider* collider : colliders)
    if (collider->_state->own && isBelow(collider->_state->body)) Refilter(*collider->_state->own);
}

void PhysicsWorld::Renew() {
  if (!library) return;
  std::vector<Solid*> solids;
  const auto add = [&](Solid& solid) {
    if (solid.isInWorld) solids.push_back(&solid);
  };
  for (Collider* collider : colliders)
    if (collider->_state->own) add(*collider->_state->own);
  for (Body* body : bodies) add(body->_state->solid);
  // Taking a solid out also drops its constraints. They are not put back here: Refresh builds one
  // for a joint that should hold and has none.
  for (Solid* solid : solids) TakeOut(*solid);
  library = std::make_unique<Library>();
  // In the order of the lists, so the new world's inner order follows from them and not from what
  // happened before.
  for (Solid* solid : solids) PutIn(*solid);
}

void PhysicsWorld::WakeNeighbours(const Solid& solid) {
  btDispatcher& dispatcher = *library->getDispatcher();
  for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
    // A pair without contact points is only near and needs no waking.
    if (manifold.getNumContacts() == 0) continue;
    if (manifold.getBody0() == &solid.object) manifold.getBody1()->activate();
    if (manifold.getBody1() == &solid.object) manifold.getBody0()->activate();
  }
}

/// Where its transform wants it.
void PhysicsWorld::Place(Solid& solid, const btTransform& pose) {
  // Nothing touches it yet and the picture has no way to show, so both ends of the step are the
  // new pose.
  if (!solid.isInWorld) {
    solid.object.setWorldTransform(pose);
    solid.from = solid.to = pose;
    return;
  }
  WakeNeighbours(solid);
  // What the picture shows between two steps moves along.
  if (!solid.isHeld) solid.from = pose * solid.object.getWorldTransform().inverse() * solid.from;
  // Only now, as the line above needs the old pose: a solid at x = 10 with from at 9.8, sent to
  // 15, gets from at 14.8.
  solid.object.setWorldTransform(pose);
  solid.to = pose;
  if (solid.isHeld && !solid.isTrigger) {
    // Once in the list is enough, however often it is placed before the list is worked off.
    if (!std::exchange(solid.wasMoved, true) && std::find(_moving.begin(), _moving.end(), &solid) == _moving.end())
      _moving.push_back(&solid);
    solid.object.setCollisionFlags((solid.object.getCollisionFlags() & ~btCollisionObject::CF_STATIC_OBJECT) |
                                   btCollisionObject::CF_KINEMATIC_OBJECT);
    solid.object.forceActivationState(DISABLE_DEACTIVATION);
  }
  // The world inertia depends on the rotation, and setting the transform does not renew it.
  solid.object.updateInertiaTensor();
  solid.object.activate();
  // Questions asked before the next step find it by its box.
  library->updateSingleAabb(&solid.object);
}

}  // namespace engine
