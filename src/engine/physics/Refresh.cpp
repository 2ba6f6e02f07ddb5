#include "engine/assets/Layers.h"
#include "engine/physics/Library.h"

// How the library learns of what the game has changed: before each step and each question to the world, all bodies,
// colliders and joints are compared with what was last seen of them.
namespace engine {
namespace {

// A pose that comes back from the tree differs by rounding.
constexpr float kSameDistance = 1e-4f, kSameTurn = 1e-4f;

btTransform PoseOf(const Transform& transform) {
  return btTransform(ToBullet(transform.Rotation()), ToBullet(transform.Position()));
}

bool IsSame(const btTransform& a, const btTransform& b) {
  if (a.getOrigin().distance2(b.getOrigin()) > kSameDistance * kSameDistance) return false;
  for (int i = 0; i < 3; ++i)
    if (a.getBasis()[i].distance2(b.getBasis()[i]) > kSameTurn * kSameTurn) return false;
  return true;
}

bool IsSame(const glm::vec3& a, const glm::vec3& b) {
  const glm::vec3 difference = glm::abs(a - b);
  return std::max({difference.x, difference.y, difference.z}) <= 1e-4f * std::max({a.x, a.y, a.z});
}

Body* BodyOf(const Component& component) {
  for (const SceneObject* object = &component.Owner(); object; object = object->Parent())
    if (Body* body = object->Get<Body>(); body && body->IsRunning()) return body;
  return nullptr;
}

template <class T>
void Drop(std::vector<T*>& list, T* one) {
  if (const auto at = std::find(list.begin(), list.end(), one); at != list.end()) list.erase(at);
}

btCollisionShape* NoShape() {
  static btEmptyShape& shape = *new btEmptyShape;
  return &shape;
}

}  // namespace

Solid::Solid() : object(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, NoShape())) {
  object.setUserPointer(this);
  object.setDamping(0, 0);
  object.setFlags(object.getFlags() | BT_DISABLE_WORLD_GRAVITY);
  from.setIdentity();
  to.setIdentity();
}

// ---- Parts come and go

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
  TakeOut(body._state->solid);
  Drop(bodies, &body);
  for (Collider* collider : colliders)
    if (collider->_state->body == &body) collider->_state->body = nullptr;
  treeChanged = true;
  RemoveLast();
}

void PhysicsWorld::Remove(Collider& collider) {
  Collider::State& state = *collider._state;
  if (state.own) TakeOut(*state.own);
  if (state.body) {
    // The body's shape must not outlive its part.
    Drop(state.body->_state->solid.parts, &collider);
    state.shape.reset();
    Assemble(*state.body);
  }
  Drop(colliders, &collider);
  Drop(_following, &collider);
  for (const Ref<Collider>& other : state.ignored)
    if (other) std::erase_if(other->_state->ignored, [&](const Ref<Collider>& one) { return one.Get() == &collider; });
  RemoveLast();
}

void PhysicsWorld::Remove(Joint& joint) {
  TakeOut(joint);
  Drop(joints, &joint);
  RemoveLast();
}

void PhysicsWorld::RemoveLast() {
  if (bodies.empty() && colliders.empty() && joints.empty()) library.reset();
}

void PhysicsWorld::PutIn(Solid& solid) {
  if (std::exchange(solid.isInWorld, true)) return;
  library->addRigidBody(&solid.object, 1, 1);
}

void PhysicsWorld::TakeOut(Solid& solid) {
  if (!std::exchange(solid.isInWorld, false)) return;
  for (Joint* joint : joints)
    if (solid.body && (joint->_state->own == solid.body || joint->_state->other == solid.body)) TakeOut(*joint);
  WakeNeighbours(solid);
  library->removeRigidBody(&solid.object);
  Drop(_moving, &solid);
  solid.wasMoved = false;
}

void PhysicsWorld::TakeOut(Joint& joint) {
  Joint::State& state = *joint._state;
  if (!state.constraint) return;
  state.own->Wake();
  if (state.other) state.other->Wake();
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
  for (Collider* collider : {&a, &b}) {
    Collider::State& state = *collider->_state;
    if (state.own) return Refilter(*state.own);
    if (state.body) return Refilter(state.body->_state->solid);
  }
}

void PhysicsWorld::Renew() {
  if (!library) return;
  const auto each = [&](auto&& visit) {
    for (Collider* collider : colliders)
      if (collider->_state->own) visit(*collider->_state->own);
    for (Body* body : bodies) visit(body->_state->solid);
  };
  each([&](Solid& solid) { TakeOut(solid); });
  library = std::make_unique<Library>();
  each([&](Solid& solid) {
    if (!solid.parts.empty() || solid.body) PutIn(solid);
  });
}

void PhysicsWorld::WakeNeighbours(const Solid& solid) {
  btDispatcher& dispatcher = *library->getDispatcher();
  for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
    if (manifold.getNumContacts() == 0) continue;
    if (manifold.getBody0() == &solid.object) manifold.getBody1()->activate();
    if (manifold.getBody1() == &solid.object) manifold.getBody0()->activate();
  }
}

/// Where its transform wants it.
void PhysicsWorld::Place(Solid& solid, const btTransform& pose) {
  if (!solid.isInWorld) {
    solid.object.setWorldTransform(pose);
    solid.from = solid.to = pose;
    return;
  }
  WakeNeighbours(solid);
  solid.object.setWorldTransform(pose);
  solid.to = pose;
  if (solid.isHeld && !solid.isTrigger) {
    if (!std::exchange(solid.wasMoved, true) && std::find(_moving.begin(), _moving.end(), &solid) == _moving.end())
      _moving.push_back(&solid);
    solid.object.setCollisionFlags((solid.object.getCollisionFlags() & ~btCollisionObject::CF_STATIC_OBJECT) |
                                   btCollisionObject::CF_KINEMATIC_OBJECT);
    solid.object.forceActivationState(DISABLE_DEACTIVATION);
  }
  library->updateSingleAabb(&solid.object);
}

// ---- Refresh

void PhysicsWorld::Refresh() {
  if (!library) {
    if (colliders.empty() && bodies.empty()) return;
    library = std::make_unique<Library>();
  }
  if (std::exchange(treeChanged, false)) FindBodies();
  for (Collider* collider : colliders) Refresh(*collider);
  for (Body* body : bodies) Refresh(*body);
  for (Joint* joint : joints) Refresh(*joint);
}

void PhysicsWorld::Reshape(Collider& collider) {
  Collider::State& state = *collider._state;
  std::unique_ptr<btCollisionShape> shape = collider.MakeShape(state.scale);
  shape->setUserPointer(&collider);
  if (state.own) state.own->object.setCollisionShape(shape.get());
  if (state.body) state.body->_state->solid.object.setCollisionShape(NoShape());
  state.shape = std::move(shape);
}

void PhysicsWorld::FindBodies() {
  for (Body* body : bodies) {
    body->_state->depth = 0;
    for (const SceneObject* object = body->Owner().Parent(); object; object = object->Parent()) ++body->_state->depth;
  }
  std::sort(bodies.begin(), bodies.end(), [](const Body* a, const Body* b) {
    return std::tie(a->_state->depth, a->_state->order) < std::tie(b->_state->depth, b->_state->order);
  });
  for (Collider* collider : colliders) {
    Collider::State& state = *collider->_state;
    Body* body = BodyOf(*collider);
    if (body == state.body && state.layer >= 0) continue;
    if (state.body) {
      Drop(state.body->_state->solid.parts, collider);
      state.body->_state->isStale = true;
    }
    state.body = body;
    state.version = 0;  // its place is to be found anew
    if (body) body->_state->isStale = true;
  }
  for (Joint* joint : joints) {
    Body* own = BodyOf(*joint);
    if (own == joint->_state->own) continue;
    TakeOut(*joint);
    joint->_state->own = own;
  }
}

void PhysicsWorld::Refresh(Collider& collider) {
  Collider::State& state = *collider._state;
  const Transform& transform = collider.GetTransform();
  const int layer = collider.Owner().Layer();
  const bool isOn = collider.IsRunning() && (!state.body || state.body->_detectsCollisions);
  const bool moved = state.version != transform.Version() || state.isStale;
  bool changed = layer != state.layer || isOn != state.isOn || collider._isTrigger != state.wasTrigger || state.isStale;
  if (!moved && !changed) return;

  state.layer = layer;
  state.isOn = isOn;
  state.wasTrigger = collider._isTrigger;
  if (moved) {
    state.version = transform.Version();
    const glm::vec3 scale = transform.WorldScale();
    if (std::exchange(state.isStale, false) || !IsSame(scale, state.scale)) {
      changed = true;
      state.scale = scale;
      Reshape(collider);
    }
    btTransform place(btQuaternion::getIdentity(), ToBullet(collider._center * scale));
    if (state.body && &state.body->Owner() != &collider.Owner())
      place = PoseOf(state.body->GetTransform()).inverse() * PoseOf(transform) * place;
    if (!IsSame(place, state.place)) changed = true;
    if (changed) state.place = place;
  }

  const bool alone = !state.body || collider._isTrigger;
  if (!alone) {
    if (state.own) TakeOut(*state.own);
    state.own.reset();
    if (changed) state.body->_state->isStale = true;
    return;
  }
  if (!state.own) {
    state.own = std::make_unique<Solid>();
    state.own->parts = {&collider};
    state.own->object.setCollisionShape(state.shape.get());
  }
  Solid& solid = *state.own;
  if (changed) {
    if (state.body) state.body->_state->isStale = true;
    Drop(_following, &collider);
    if (state.body) _following.push_back(&collider);
    solid.body = state.body;
    solid.isTrigger = collider._isTrigger;
    solid.layers = 1u << layer;
    solid.meets = Layers::Touching(layer);
    solid.object.setFriction(collider._friction);
    solid.object.setRestitution(collider._bounce);
    const int flag = btCollisionObject::CF_NO_CONTACT_RESPONSE;
    solid.object.setCollisionFlags((solid.object.getCollisionFlags() & ~flag) | (solid.isTrigger ? flag : 0));
  }
  const btTransform pose = state.body ? PoseOf(state.body->GetTransform()) : PoseOf(transform);
  if (moved) Place(solid, pose * state.place);
  if (isOn && solid.isInWorld && changed) Refilter(solid);
  if (isOn)
    PutIn(solid);
  else
    TakeOut(solid);
}

void PhysicsWorld::Weigh(Body& body) {
  Body::State& state = *body._state;
  // Each part weighs as much as its box is large.
  btVector3 center(0, 0, 0);
  float total = 0;
  const auto each = [&](auto&& visit) {
    for (const Collider* collider : colliders) {
      const Collider::State& part = *collider->_state;
      if (part.body != &body || collider->_isTrigger || !part.shape) continue;
      btVector3 low, high;
      part.shape->getAabb(btTransform::getIdentity(), low, high);
      const btVector3 size = high - low;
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
  Weigh(body);
  solid.body = &body;
  solid.parts.clear();
  solid.layers = solid.meets = 0;
  for (Collider* collider : colliders) {
    const Collider::State& part = *collider->_state;
    if (part.body != &body || collider->_isTrigger || !part.isOn || !part.shape) continue;
    if (solid.parts.empty()) {
      solid.object.setFriction(collider->_friction);
      solid.object.setRestitution(collider->_bounce);
    }
    solid.parts.push_back(collider);
    solid.layers |= 1u << part.layer;
    solid.meets |= Layers::Touching(part.layer);
  }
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
  return btVector3(1, 1, 1) * (inertia * axis).dot(axis);
}

}  // namespace

void PhysicsWorld::Refresh(Body& body) {
  Body::State& state = *body._state;
  Solid& solid = state.solid;
  btRigidBody& object = solid.object;
  const Transform& transform = body.GetTransform();

  if (state.isStale) Assemble(body);
  const bool moved = state.version != transform.Version();
  if (moved && Has(body._freeze, Freeze::OutOfPlane)) state.isSwitched = true;  // it may have turned in depth
  if (std::exchange(state.isSwitched, false)) {
    const bool wasHeld = std::exchange(solid.isHeld, body.IsHeld());
    object.setMassProps(solid.isHeld ? 0 : body._mass,
                        solid.isHeld ? btVector3(0, 0, 0) : Inertia(state.inertia, transform, body._freeze));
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
    if (solid.isHeld != wasHeld) Refilter(solid);
  }
  if (moved) {
    btTransform pose = PoseOf(transform);
    pose.getOrigin() += pose.getBasis() * state.center;
    if (solid.isHeld || !solid.isInWorld || !IsSame(pose, object.getWorldTransform())) {
      Place(solid, pose);
      object.updateInertiaTensor();
      object.activate();
    }
    state.version = transform.Version();
  }
  PutIn(solid);
}

}  // namespace engine
