/*
 * Turns calls on a body into changes of its library object and marks for the physics world. Speeds
 * go to the library at once, forces add up in the state, and changes of mass or freedom set
 * isSwitched, since Weigh has to pass them on. A held body, kinematic or frozen in full, takes no
 * speeds or forces and reports 0.
 */
#include "engine/physics/Body.h"

#include "engine/physics/World.h"

namespace engine {

REGISTER(Body)

Body::Body() : _state(std::make_unique<State>()) {}
Body::~Body() = default;

void Body::OnFieldsSet() { _state->isStale = true; }
void Body::OnEnabled() { PhysicsWorld::The().Add(*this); }
void Body::OnDisabled() {
  PhysicsWorld::The().Remove(*this);
  Stop();
}
void Body::OnParentChanged() { PhysicsWorld::The().treeChanged = true; }

void Body::Wake() { _state->solid.object.activate(); }

namespace {

/// Masks stop pushes in the library, but not speeds that are written.
btVector3 Allowed(const glm::vec3& vector, Freeze frozen, Freeze x, Freeze y, Freeze z) {
  return {Has(frozen, x) ? 0 : vector.x, Has(frozen, y) ? 0 : vector.y, Has(frozen, z) ? 0 : vector.z};
}

}  // namespace

glm::vec3 Body::Velocity() const {
  return IsHeld() ? glm::vec3(0) : FromBullet(_state->solid.object.getLinearVelocity());
}

void Body::SetVelocity(const glm::vec3& velocity) {
  if (IsHeld()) return;
  _state->solid.object.setLinearVelocity(
      Allowed(velocity, _freeze, Freeze::PositionX, Freeze::PositionY, Freeze::PositionZ));
  Wake();
}

glm::vec3 Body::AngularVelocity() const {
  return IsHeld() ? glm::vec3(0) : glm::degrees(FromBullet(_state->solid.object.getAngularVelocity()));
}

void Body::SetAngularVelocity(const glm::vec3& degrees) {
  if (IsHeld()) return;
  _state->solid.object.setAngularVelocity(
      Allowed(glm::radians(degrees), _freeze, Freeze::RotationX, Freeze::RotationY, Freeze::RotationZ));
  Wake();
}

// Writes to the library directly, as SetKinematic calls it when the body may already be held and
// SetVelocity would do nothing.
void Body::Stop() {
  _state->solid.object.setLinearVelocity({0, 0, 0});
  _state->solid.object.setAngularVelocity({0, 0, 0});
  _state->force = _state->torque = {0, 0, 0};
}

// Impulse (6, 0, 0) on mass 2 adds 3 along x. Going through SetVelocity keeps frozen axes at 0.
void Body::AddImpulse(const glm::vec3& impulse) { SetVelocity(Velocity() + impulse / Mass()); }

void Body::AddForce(const glm::vec3& force) {
  if (IsHeld()) return;
  _state->force += ToBullet(force);
  Wake();
}

void Body::AddTorque(const glm::vec3& torque) {
  if (IsHeld()) return;
  _state->torque += ToBullet(torque);
  Wake();
}

void Body::SetMass(float mass) {
  mass = std::max(mass, 1e-4f);
  // Balance's moments grow in proportion to mass, so from 2 to 6 they triple without a new
  // Balance. Needs the old _mass.
  _state->inertia *= mass / _mass;
  _mass = mass;
  _state->isSwitched = true;
}

void Body::SetGravity(bool on) {
  _useGravity = on;
  Wake();
}

void Body::SetKinematic(bool kinematic) {
  if (kinematic == _isKinematic) return;
  _isKinematic = kinematic;
  _state->isSwitched = true;
  Stop();
}

void Body::SetFrozen(Freeze mask) {
  if (mask == _freeze) return;
  // Read before the mask changes, as Freeze::All would make them 0. Written back through the new
  // mask: (3, 4, 0) with PositionX frozen returns as (0, 4, 0). Waiting forces are lost in Stop.
  const glm::vec3 velocity = Velocity(), spin = AngularVelocity();
  _freeze = mask;
  _state->isSwitched = true;
  Stop();
  SetVelocity(velocity);
  SetAngularVelocity(spin);
}

void Body::SetMaySleep(bool may) {
  _maySleep = may;
  _state->isSwitched = true;
}
bool Body::IsAsleep() const { return !_state->solid.object.isActive(); }

void Body::SetPassing(SceneObject* tree) {
  if (tree == _state->passing.Get()) return;
  _state->passing = tree;
  PhysicsWorld::The().RefilterBelow(*this);
}

bool Body::Passes(const Collider& other) const {
  // The trees given to bodies further up count too.
  for (const Body* body = this; body; body = body->_state->above)
    if (const SceneObject* tree = body->_state->passing; tree && other.Owner().IsBelow(*tree)) return true;
  return false;
}

void Body::SetSoftContacts(bool soft) {
  // The two numbers count only while the flag is set, which the first call does itself.
  btRigidBody& object = _state->solid.object;
  if (soft)
    object.setContactStiffnessAndDamping(200, 2000);
  else
    object.setCollisionFlags(object.getCollisionFlags() & ~btCollisionObject::CF_HAS_CONTACT_STIFFNESS_DAMPING);
}

}  // namespace engine
