#include "engine/assets/Layers.h"
#include "engine/physics/Library.h"

// How the library learns of what the game has changed: before each step and each question to the world, all bodies,
// colliders and joints are compared with what was last seen of them.
namespace engine {
namespace {

btTransform PoseOf(const Transform& transform) {
  return btTransform(ToBullet(transform.Rotation()), ToBullet(transform.Position()));
}

bool IsSame(const glm::vec3& a, const glm::vec3& b) {
  const glm::vec3 difference = glm::abs(a - b);
  return std::max({difference.x, difference.y, difference.z}) <= 1e-4f * std::max({a.x, a.y, a.z});
}

/// On this object, or the next one up the tree.
Body* BodyAt(const SceneObject& place) {
  for (const SceneObject* object = &place; object; object = object->Parent())
    if (Body* body = object->Get<Body>(); body && body->IsRunning()) return body;
  return nullptr;
}

}  // namespace

bool IsSame(const btTransform& a, const btTransform& b) {
  constexpr float kDistance = 1e-4f, kTurn = 1e-4f;
  if (a.getOrigin().distance2(b.getOrigin()) > kDistance * kDistance) return false;
  for (int i = 0; i < 3; ++i)
    if (a.getBasis()[i].distance2(b.getBasis()[i]) > kTurn * kTurn) return false;
  return true;
}

void PhysicsWorld::Refresh() {
  if (!library) {
    if (colliders.empty() && bodies.empty()) return;
    library = std::make_unique<Library>();
  }
  if (std::exchange(treeChanged, false)) FindBodies();
  // Who asks now, such as a cone of sight, is answered as after the last step. What has changed since waits.
  if (_isShownBetween) return;
  for (Collider* collider : colliders) Refresh(*collider);
  for (Body* body : bodies) Refresh(*body);
  for (Joint* joint : joints) Refresh(*joint);
}

void PhysicsWorld::FindBodies() {
  for (Body* body : bodies) {
    body->_state->depth = 0;
    for (const SceneObject* object = body->Owner().Parent(); object; object = object->Parent()) ++body->_state->depth;
    body->_state->above = body->Owner().Parent() ? BodyAt(*body->Owner().Parent()) : nullptr;
  }
  std::sort(bodies.begin(), bodies.end(), [](const Body* a, const Body* b) {
    return std::tie(a->_state->depth, a->_state->order) < std::tie(b->_state->depth, b->_state->order);
  });
  for (Collider* collider : colliders) {
    Collider::State& state = *collider->_state;
    Body* body = BodyAt(collider->Owner());
    if (body == state.body && state.layer >= 0) continue;
    if (state.body) {
      std::erase(state.body->_state->solid.parts, collider);
      state.body->_state->isStale = true;
    }
    state.body = body;
    state.version = 0;  // its place is to be found anew
    if (body) body->_state->isStale = true;
  }
  for (Joint* joint : joints) {
    Body* own = BodyAt(joint->Owner());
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

  if (!state.body || collider._isTrigger) return RefreshOwnSolid(collider, moved, changed);
  if (state.own) TakeOut(*state.own);
  state.own.reset();
  if (changed) state.body->_state->isStale = true;
}

// Triggers, and colliders without a body: the level.
void PhysicsWorld::RefreshOwnSolid(Collider& collider, bool moved, bool changed) {
  Collider::State& state = *collider._state;
  const bool isNew = !state.own;
  if (isNew) {
    if (!state.isOn) return;
    state.own = std::make_unique<Solid>();
    state.own->parts = {&collider};
    state.own->object.setCollisionShape(state.shape.get());
  }
  Solid& solid = *state.own;
  if (changed || isNew) {
    if (state.body) state.body->_state->isStale = true;
    std::erase(_following, &collider);
    if (state.body) _following.push_back(&collider);
    solid.body = state.body;
    solid.isTrigger = collider._isTrigger;
    solid.layers = 1u << state.layer;
    solid.meets = Layers::Touching(state.layer);
    solid.object.setFriction(collider._friction);
    solid.object.setRestitution(collider._bounce);
    const int flag = btCollisionObject::CF_NO_CONTACT_RESPONSE;
    solid.object.setCollisionFlags((solid.object.getCollisionFlags() & ~flag) | (solid.isTrigger ? flag : 0));
  }
  const btTransform pose = PoseOf(state.body ? state.body->GetTransform() : collider.GetTransform());
  if (moved || isNew) Place(solid, pose * state.place);
  if (changed && state.isOn) Refilter(solid);
  if (state.isOn)
    PutIn(solid);
  else
    TakeOut(solid);
}

void PhysicsWorld::Refresh(Body& body) {
  Body::State& state = *body._state;
  Solid& solid = state.solid;
  const Transform& transform = body.GetTransform();
  if (state.isStale) Assemble(body);
  btTransform pose;
  bool moved = false;
  if (state.version != transform.Version()) {
    pose = PoseOf(transform);
    pose.getOrigin() += pose.getBasis() * state.center;
    moved = !solid.isInWorld || !IsSame(pose, solid.object.getWorldTransform());
    state.version = transform.Version();
  }
  // Turned in depth, it weighs otherwise in the plane.
  if (std::exchange(state.isSwitched, false) || (moved && Has(body._freeze, Freeze::OutOfPlane))) Weigh(body);
  if (moved) Place(solid, pose);
  PutIn(solid);
}

}  // namespace engine
