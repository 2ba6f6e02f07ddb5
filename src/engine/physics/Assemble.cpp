/*
 * Builds the library's shapes for colliders and joins those of a body into one solid. Reshape
 * makes one collider's shape and leaves its body with the empty one, so Assemble has to follow
 * before that body can touch anything again. Assemble takes the centre and inertia from Balance,
 * then gathers the parts around that centre. Weigh hands mass, inertia and freedom to the library,
 * using the inertia that Balance stored.
 */
#include "engine/assets/Layers.h"
#include "engine/physics/Library.h"
#include "engine/platform/Log.h"

// Colliders become shapes, and the colliders of a body become one shape with a centre and a weight.
namespace engine {

btCollisionShape* NoShape() {
  // Never deleted, so objects that still point at it during shutdown stay valid.
  static btEmptyShape& shape = *new btEmptyShape;
  return &shape;
}

void PhysicsWorld::Reshape(Collider& collider) {
  Collider::State& state = *collider._state;
  std::unique_ptr<btCollisionShape> shape = collider.MakeShape(state.scale);
  shape->setUserPointer(&collider);
  if (shape->isConcave() && state.body && !state.body->IsHeld())
    log::Error("\"{}\" cannot fall with a MeshCollider: use a HullCollider", collider.Owner().PathName());
  // Both objects let go of the old shape before the move below frees it. The body's may hold it
  // directly or inside a compound, so it gets the empty one until Assemble.
  if (state.own) state.own->object.setCollisionShape(shape.get());
  if (state.body) state.body->_state->solid.object.setCollisionShape(NoShape());
  state.shape = std::move(shape);
}

void PhysicsWorld::Balance(Body& body) {
  Body::State& state = *body._state;
  // Each part weighs as much as its box is large.
  btVector3 center(0, 0, 0);
  float total = 0;
  // Visits the same parts in both passes. Switched-off colliders count too, unlike in Assemble, so
  // switching one off shifts neither centre nor inertia.
  const auto each = [&](auto&& visit) {
    for (const Collider* collider : colliders) {
      const Collider::State& part = *collider->_state;
      if (part.body != &body || collider->_isTrigger || !part.shape) continue;
      btVector3 low, high;
      part.shape->getAabb(btTransform::getIdentity(), low, high);
      const btVector3 size = high - low;
      // The floor keeps a flat shape from weighing nothing, and total above 0 once one part
      // counts.
      visit(part, std::max(size.x() * size.y() * size.z(), 1e-9f));
    }
  };
  each([&](const Collider::State& part, float volume) {
    center += part.place.getOrigin() * volume;
    total += volume;
  });
  state.center = total > 0 ? center / total : center;
  btVector3 inertia(0, 0, 0);
  each([&](const Collider::State& part, float volume) {
    const float mass = body._mass * volume / total;
    btVector3 own;
    part.shape->calculateLocalInertia(mass, own);
    // Turned into the body's axes, then moved to its centre.
    const btMatrix3x3& turn = part.place.getBasis();
    const btVector3 arm = part.place.getOrigin() - state.center;
    // Only the diagonal is kept. The last term is the parallel axis rule: mass 2 at arm (3, 0, 0)
    // adds 0 about x and 18 about y and z.
    for (int i = 0; i < 3; ++i)
      inertia[i] += turn[i].x() * turn[i].x() * own.x() + turn[i].y() * turn[i].y() * own.y() +
                    turn[i].z() * turn[i].z() * own.z() + mass * (arm.length2() - arm[i] * arm[i]);
  });
  state.inertia = total > 0 ? inertia : btVector3(1, 1, 1) * (0.1f * body._mass);
}

void PhysicsWorld::Assemble(Body& body) {
  Body::State& state = *body._state;
  Solid& solid = state.solid;
  state.isStale = false;
  Balance(body);
  solid.body = &body;
  solid.parts.clear();
  solid.layers = solid.meets = 0;
  for (Collider* collider : colliders) {
    const Collider::State& part = *collider->_state;
    if (part.body != &body || collider->_isTrigger || !part.isOn || !part.shape) continue;
    // The solid has a single friction and bounce, taken from its first part.
    if (solid.parts.empty()) {
      solid.object.setFriction(collider->_friction);
      solid.object.setRestitution(collider->_bounce);
    }
    solid.parts.push_back(collider);
    solid.layers |= 1u << part.layer;
    solid.meets |= Layers::Touching(part.layer);
  }
  // A lone part needs no compound if it is unturned and sits at the centre; a switched-off
  // neighbour can have pulled the centre away.
  const Collider::State* only = solid.parts.size() == 1 ? solid.parts[0]->_state.get() : nullptr;
  std::unique_ptr<btCompoundShape> compound;
  if (solid.parts.empty()) {
    solid.object.setCollisionShape(NoShape());
  } else if (only && IsSame(only->place, btTransform(btQuaternion::getIdentity(), state.center))) {
    solid.object.setCollisionShape(only->shape.get());
  } else {
    compound = std::make_unique<btCompoundShape>(solid.parts.size() > 8);
    for (const Collider* part : solid.parts) {
      btTransform place = part->_state->place;
      // The object's origin is the centre of mass, so parts are placed relative to it.
      place.getOrigin() -= state.center;
      compound->addChildShape(place, part->_state->shape.get());
    }
    solid.object.setCollisionShape(compound.get());
  }
  state.compound = std::move(compound);
  state.version = 0;  // the centre may have moved
  state.isSwitched = true;
  Refilter(solid);
}

namespace {

/// The library lets a push about a frozen axis spill over to the free one. Equal moments leave nothing to spill.
btVector3 Inertia(const btVector3& inertia, const Transform& transform, Freeze frozen) {
  if (!Has(frozen, Freeze::OutOfPlane)) return inertia;
  const btVector3 axis = ToBullet(glm::inverse(transform.Rotation()) * glm::vec3(0, 0, 1));
  // The moment about the world's z: inertia (1, 2, 3) gives 3 on all axes for an unturned body,
  // but 2 after a quarter turn about x.
  return btVector3(1, 1, 1) * (inertia * axis).dot(axis);
}

}  // namespace

/// What the library must know of a body's mass and freedom; depends on how it is turned.
void PhysicsWorld::Weigh(Body& body) {
  Body::State& state = *body._state;
  Solid& solid = state.solid;
  btRigidBody& object = solid.object;
  const bool wasHeld = std::exchange(solid.isHeld, body.IsHeld());
  const bool wasKinematic = std::exchange(solid.isKinematic, body._isKinematic);
  object.setMassProps(solid.isHeld ? 0 : body.Mass(),
                      solid.isHeld ? btVector3(0, 0, 0) : Inertia(state.inertia, body.GetTransform(), body._freeze));
  // Comes after setMassProps, which marks an object of mass 0 as static; a held body must be
  // kinematic instead.
  object.setCollisionFlags(
      (object.getCollisionFlags() & ~(btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_KINEMATIC_OBJECT)) |
      (solid.isHeld ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
  const auto factor = [&](Freeze x, Freeze y, Freeze z) {
    return btVector3(!Has(body._freeze, x), !Has(body._freeze, y), !Has(body._freeze, z));
  };
  object.setLinearFactor(factor(Freeze::PositionX, Freeze::PositionY, Freeze::PositionZ));
  object.setAngularFactor(factor(Freeze::RotationX, Freeze::RotationY, Freeze::RotationZ));
  object.updateInertiaTensor();
  object.forceActivationState(body._maySleep && !solid.isHeld ? ACTIVE_TAG : DISABLE_DEACTIVATION);
  // Both are compared, since a kinematic body and one with Freeze::All are equally held.
  if (solid.isHeld == wasHeld && solid.isKinematic == wasKinematic) return;
  std::erase(_moving, &solid);
  solid.wasMoved = false;
  Refilter(solid);
}

}  // namespace engine
