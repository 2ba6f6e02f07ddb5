/*
 * Turns each joint into one Bullet six-axis spring constraint and keeps the two in step. The
 * setters change fields and mark the state stale; PhysicsWorld::Refresh then decides whether the
 * joint can hold, takes a stale constraint out and has PutIn build a new one. PutIn lays one frame
 * on each body from the rest pose, locks all six axes and lets SetUp free or spring some of them.
 * Drives are the exception: they go straight to a live constraint, because they leave the frames
 * as they are.
 */
#include "engine/physics/Joint.h"

#include "engine/physics/Library.h"
#include "engine/platform/Log.h"

namespace engine {

REGISTER(Joint)
REGISTER(FixedJoint)
REGISTER(LinkJoint)

Joint::Joint() : _state(std::make_unique<State>()) {}
Joint::~Joint() = default;

void Joint::OnFieldsSet() { Rebuild(); }

void Joint::OnCreated() {
  PhysicsWorld::The().Add(*this);
  // A rest pose that is known already is kept, so a joint created while its bodies are out of pose
  // still measures from the old one.
  if (!_rest.isKnown) {
    _rest = RestNow();
    _restBody = _connectedBody;
  }
  _state->rest = _rest;
  _state->isToWorld = !_connectedBody;
}
void Joint::OnParentChanged() { PhysicsWorld::The().treeChanged = true; }
void Joint::OnDestroyed() { PhysicsWorld::The().Remove(*this); }

// With a connected body the pose is in that body's frame, otherwise in the world's. Own body at
// (5, 2, 0), the other at (3, 2, 0) and turned 90 degrees about z: the offset (2, 0, 0) becomes
// (0, -2, 0). Without an own body the result stays unknown.
Joint::Rest Joint::RestNow() const {
  Body* own = Owner().GetInParents<Body>();
  if (!own) {
    log::Error("{} of \"{}\" has no body to hold", Class().name, Owner().PathName());
    return {};
  }
  const Transform& self = own->GetTransform();
  if (!_connectedBody) return {true, self.Position(), self.Rotation()};
  const Transform& other = _connectedBody->GetTransform();
  const glm::quat back = glm::inverse(other.Rotation());
  return {true, back * (self.Position() - other.Position()), back * self.Rotation()};
}

void Joint::SetConnectedBody(Body* body) {
  _connectedBody = body;
  const bool isLink = Class().IsA(LinkJoint::StaticClass());
  if (isLink && body && body == _restBody) {
    _state->rest = _rest;
  } else {
    _state->rest = RestNow();
    // Until there is a rest body, the pose taken now also replaces the first one, so the first
    // body given becomes the one a link can return to.
    if (!_restBody) {
      _rest = _state->rest;
      _restBody = body;
    }
  }
  // Tells a joint meant for the world from one whose connected body is gone: the latter has no
  // body either, but must let go and not be pinned where it stands.
  _state->isToWorld = !body;
  Rebuild();
}

btGeneric6DofSpring2Constraint* Joint::Constraint() const { return _state->constraint.get(); }

void Joint::Rebuild() { _state->isStale = true; }

float Joint::Gap() const {
  if (!_state->constraint) return 0;
  const auto& joint = *_state->constraint;
  // Frame offsets count from the centers of mass, as the world transforms of rigid bodies do, so
  // both points come out in world space.
  const btVector3 a = joint.getRigidBodyA().getWorldTransform() * joint.getFrameOffsetA().getOrigin();
  const btVector3 b = joint.getRigidBodyB().getWorldTransform() * joint.getFrameOffsetB().getOrigin();
  return a.distance(b);
}

namespace {

// The second choice keeps the cross product away from zero length: for the axis (0, 0, 1) it is
// taken with y and gives (-1, 0, 0).
glm::vec3 PerpendicularTo(const glm::vec3& axis) {
  return glm::normalize(glm::cross(axis, std::abs(axis.z) < 0.9f ? glm::vec3(0, 0, 1) : glm::vec3(0, 1, 0)));
}

/// Where z lies in the body: about that alone it turns in the plane, wherever an animation has turned it before.
glm::vec3 DepthOf(const Body* body) {
  return body ? glm::inverse(body->GetTransform().Rotation()) * glm::vec3(0, 0, 1) : glm::vec3(0, 0, 1);
}

// No body stands for the world, which counts as flat.
bool IsInPlane(const Body* own, const Body* other) {
  const auto isFlat = [](const Body* body) { return !body || Has(body->Frozen(), Freeze::OutOfPlane); };
  return isFlat(own) && isFlat(other);
}

}  // namespace

void PhysicsWorld::Refresh(Joint& joint) {
  Joint::State& state = *joint._state;
  const Body* other = joint._connectedBody;
  const auto isThere = [](const Body* body) { return body && body->_state->solid.isInWorld; };
  // Both sides must be in the library's world first; a constraint cannot refer to a body that is
  // not.
  const bool holds = joint.IsRunning() && isThere(state.own) && (state.isToWorld || isThere(other));
  const auto isHeld = [](const Body* body) { return !body || body->IsHeld(); };
  const bool isLed = isHeld(state.own) && isHeld(other);
  if (holds && state.constraint && !isLed && IsInPlane(state.own, other)) {
    // In the plane the hinge axis was fixed in each body's frame when built. Turning about z
    // leaves it right, tilting does not. The limit is about 0.06 degrees, summed over both bodies.
    constexpr float kTilted = 1e-3f;
    if (glm::distance(DepthOf(state.own), state.ownDepth) + glm::distance(DepthOf(other), state.otherDepth) > kTilted)
      state.isStale = true;
  }
  // Out before in, so a stale constraint is replaced within one call.
  if (state.constraint && (!holds || state.isStale)) TakeOut(joint);
  if (holds && !state.constraint) PutIn(joint);
}

void PhysicsWorld::PutIn(Joint& joint) {
  Joint::State& state = *joint._state;
  Body* other = joint._connectedBody;
  const bool inPlane = IsInPlane(state.own, other);
  state.isStale = false;
  // Kept apart from _connectedBody, which may change while this constraint lives: TakeOut has to
  // wake the body that was really held.
  state.other = other;
  state.ownDepth = DepthOf(state.own);
  state.otherDepth = DepthOf(other);
  const Joint::Rest& rest = state.rest;
  const glm::vec3 point = joint.Anchor();
  // In the plane the hinge is the world's z, but it keeps the sign of the joint's own axis, so
  // that the limits do not swap sides.
  const float side = (state.own->GetTransform().Rotation() * joint.Axis()).z < 0 ? -1 : 1;
  const glm::vec3 x = inPlane ? state.ownDepth * side : joint.Axis();
  const glm::vec3 itsX = inPlane ? state.otherDepth * side : rest.rotation * joint.Axis();
  // Any direction that turns with the joint, but for one that points into the depth.
  const glm::vec3 down = PerpendicularTo(joint.Axis());
  glm::vec3 reference = down;
  float least = 0;
  // The first direction clearly off both hinge axes wins; a later one must be better by more than
  // 0.1. Off the plane the first is perpendicular and scores 1, so it stays. In the plane, one
  // with a dot product of 0.95 to the depth scores 0.05 and is passed over.
  for (const glm::vec3& one : {down, glm::cross(joint.Axis(), down), joint.Axis()}) {
    const float seen = 1 - std::max(std::abs(glm::dot(one, x)), std::abs(glm::dot(rest.rotation * one, itsX)));
    if (seen <= least + 0.1f) continue;
    least = seen;
    reference = one;
  }
  const auto frame = [](const Body* body, const glm::vec3& place, const glm::vec3& about, const glm::vec3& to) {
    // Takes out the part along the hinge, leaving a right angle. A direction parallel to the hinge
    // would leave nothing to normalize, hence the choice above.
    const glm::vec3 y = glm::normalize(to - about * glm::dot(to, about));
    const btVector3 center = body ? body->_state->center : btVector3(0, 0, 0);
    return btTransform(ToBullet(glm::quat_cast(glm::mat3(about, y, glm::cross(about, y)))), ToBullet(place) - center);
  };
  const btTransform mine = frame(state.own, point, x, reference);
  // The same anchor as the other side sees it at rest: position (2, 0, 0), no turn and point (0,
  // 1, 0) give (2, 1, 0). For the world these are world coordinates.
  const btTransform its = frame(other, rest.position + rest.rotation * point, itsX, rest.rotation * reference);
  btRigidBody& with = other ? other->_state->solid.object : btTypedConstraint::getFixedBody();
  state.constraint = std::make_unique<btGeneric6DofSpring2Constraint>(with, state.own->_state->solid.object, its, mine);
  // Equal limits lock an axis: 0 to 2 are shifts, 3 to 5 are turns. This has to come before SetUp,
  // which opens some again.
  for (int axis = 0; axis < 6; ++axis) state.constraint->setLimit(axis, 0, 0);
  joint.SetUp(*state.constraint, inPlane);
  library->addConstraint(state.constraint.get(), true);  // the two do not touch
}

// ---- LinkJoint

glm::vec3 LinkJoint::Anchor() const { return _anchor * Owner().GetTransform().WorldScale(); }

namespace {

void SetDrive(btGeneric6DofSpring2Constraint& constraint, int axis, const JointDrive& drive) {
  if (std::isfinite(drive.maximumForce))
    log::Warning("A joint's drive knows no largest force; {} is left out", drive.maximumForce);
  // With neither spring nor damper the axis is left to its limits alone.
  constraint.enableSpring(axis, drive.spring > 0 || drive.damper > 0);
  // The library may take the edge off what its step is too long for.
  constraint.setStiffness(axis, drive.spring, true);
  constraint.setDamping(axis, drive.damper, true);
  // Zero is the rest pose, since both frames were built from it.
  constraint.setEquilibriumPoint(axis, 0);
}

}  // namespace

void LinkJoint::SetUp(btGeneric6DofSpring2Constraint& constraint, bool inPlane) const {
  // A lower limit above the upper one frees the axis. Otherwise the limits change places as well
  // as sign: -10 to 60 degrees goes in as -60 to 10.
  if (_maximumAngle - _minimumAngle >= 360)
    constraint.setLimit(3, 1, -1);  // free
  else
    constraint.setLimit(3, -glm::radians(_maximumAngle), -glm::radians(_minimumAngle));  // it counts the other way
  SetDrive(constraint, 3, _angularXDrive);
  for (const int axis : {4, 5}) {
    if (inPlane) {
      constraint.setLimit(axis, 1, -1);  // free: the bodies themselves cannot turn that way
    } else {
      constraint.setLimit(axis, -glm::radians(_swing), glm::radians(_swing));
      SetDrive(constraint, axis, _angularYZDrive);
    }
  }
  // Axis 0 is the depth here, which bodies kept in the plane do not need the joint to hold.
  if (inPlane) constraint.setLimit(0, 1, -1);
}

void LinkJoint::SetAnchor(const glm::vec3& anchor) {
  _anchor = anchor;
  Rebuild();
}

void LinkJoint::SetLimits(float minimumAngle, float maximumAngle) {
  _minimumAngle = minimumAngle;
  _maximumAngle = maximumAngle;
  Rebuild();
}

void LinkJoint::SetAngularXDrive(const JointDrive& drive) {
  _angularXDrive = drive;
  // Without a constraint the field is enough: SetUp reads it when one is built.
  if (Constraint()) SetDrive(*Constraint(), 3, drive);
}

void LinkJoint::SetAngularYZDrive(const JointDrive& drive) {
  _angularYZDrive = drive;
  if (Constraint())
    for (const int axis : {4, 5}) SetDrive(*Constraint(), axis, drive);
}

}  // namespace engine
