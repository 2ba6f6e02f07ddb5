/*
 * Keeps a pose relative to the parent and derives the pose in the world from it on demand. The
 * world setters convert their argument through the parent and end in the local setters, which drop
 * equal values and otherwise call `Moved`. That marks the matrices of the tree below as stale, and
 * `ToWorld` rebuilds one when it is next read, parents first. The free functions at the top turn
 * angles and directions into the quaternions that the setters take.
 */
#include "engine/objects/Transform.h"

#include <glm/gtx/matrix_decompose.hpp>

namespace engine {

REGISTER(Transform)

glm::quat FromAngles(const glm::vec3& degrees) {
  const glm::vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

glm::vec3 ToAngles(const glm::quat& rotation) {
  // glm indexes by column, then row: m[2][1] is the second entry of the third column.
  const glm::mat3 m = glm::mat3_cast(glm::normalize(rotation));
  // m = Y * X * Z; its third column is (sin y cos x, -sin x, cos y cos x).
  const float sinX = glm::clamp(-m[2][1], -1.f, 1.f);
  glm::vec3 angles;
  angles.x = std::asin(sinX);
  if (std::abs(sinX) < 0.999999f) {
    angles.y = std::atan2(m[2][0], m[2][2]);
    angles.z = std::atan2(m[0][1], m[1][1]);
  } else {  // looking straight up or down: y and z turn about one axis, so y takes it all
    angles.y = std::atan2(-m[0][2], m[0][0]);
    angles.z = 0;
  }
  angles = glm::degrees(angles);
  // Negative angles go up by a turn, so -90 reads 270. A tiny negative one rounds to exactly 360
  // in that sum, which the second test brings back to 0.
  for (int i = 0; i < 3; ++i) {
    if (angles[i] < 0) angles[i] += 360;
    if (angles[i] >= 360) angles[i] -= 360;
  }
  return angles;
}

glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up) {
  if (glm::dot(forward, forward) < 1e-12f) return {1, 0, 0, 0};
  const glm::vec3 z = glm::normalize(forward);
  glm::vec3 x = glm::cross(up, z);
  // `up` is zero or parallel to forward, so another vector must serve. For forward (0, 1, 0) it is
  // (0, 0, -1), which leaves x at (1, 0, 0); straight down gives the same x.
  if (glm::dot(x, x) < 1e-10f) x = glm::cross(std::abs(z.y) < 0.99f ? glm::vec3(0, 1, 0) : glm::vec3(0, 0, -z.y), z);
  x = glm::normalize(x);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

glm::quat FromToRotation(const glm::vec3& from, const glm::vec3& to) {
  if (glm::dot(from, from) < 1e-12f || glm::dot(to, to) < 1e-12f) return {1, 0, 0, 0};
  const glm::vec3 a = glm::normalize(from), b = glm::normalize(to);
  const float cosine = glm::dot(a, b);
  if (cosine < -0.999999f) {  // opposite: half a turn about any axis across
    const glm::vec3 axis =
        glm::normalize(glm::cross(std::abs(a.x) < 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 1, 0), a));
    return {0, axis.x, axis.y, axis.z};
  }
  // 1 + cosine and the cross product are the parts of the half-angle quaternion, up to a common
  // factor. At 90 degrees w is 1 beside an axis of length 1, normalized 0.707, the cosine of 45.
  // For opposite directions all four would vanish, hence the branch above.
  const glm::vec3 axis = glm::cross(a, b);
  return glm::normalize(glm::quat(1 + cosine, axis.x, axis.y, axis.z));
}

const Transform* Transform::ParentTransform() const {
  const SceneObject* parent = Owner().Parent();
  return parent ? &parent->GetTransform() : nullptr;
}

void Transform::Moved() {
  // Whoever is stale already has told those below.
  if (_stale && _version > 1) {
    ++_version;
    return;
  }
  Owner().VisitTree([](SceneObject& object) {
    object.GetTransform()._stale = true;
    ++object.GetTransform()._version;
  });
}

const glm::mat4& Transform::ToWorld() const {
  if (_stale) {
    const glm::mat3 turn = glm::mat3_cast(_rotation);
    const glm::vec3 place = LocalPosition();
    const glm::mat4 local(glm::vec4(turn[0] * _scale.x, 0), glm::vec4(turn[1] * _scale.y, 0),
                          glm::vec4(turn[2] * _scale.z, 0), glm::vec4(place, 1));
    const Transform* parent = ParentTransform();
    // The parent's call clears its own stale mark too, so a fresh matrix never stands below a
    // stale one; `Moved` relies on this to stop early.
    _toWorld = parent ? parent->ToWorld() * local : local;
    _stale = false;
  }
  return _toWorld;
}

void Transform::SetLocalPosition(const glm::vec3& position) {
  if (position == _position) return;
  _position = position;
  Moved();
}

void Transform::SetLocalRotation(const glm::quat& rotation) {
  if (rotation == _rotation) return;
  _rotation = rotation;
  Moved();
}

void Transform::SetLocalScale(const glm::vec3& scale) {
  if (scale == _scale) return;
  _scale = scale;
  Moved();
}

glm::vec3 Transform::LocalAngles() const { return ToAngles(_rotation); }
void Transform::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(FromAngles(degrees)); }

glm::quat Transform::Rotation() const {
  const Transform* parent = ParentTransform();
  // Multiplied up the chain instead of read from the matrix, whose columns also carry scale.
  return parent ? glm::normalize(parent->Rotation() * _rotation) : _rotation;
}

glm::vec3 Transform::WorldScale() const {
  const glm::mat4& world = ToWorld();
  // Lengths lose the sign: a mirrored scale of -1 reads as 1.
  return {glm::length(glm::vec3(world[0])), glm::length(glm::vec3(world[1])), glm::length(glm::vec3(world[2]))};
}

glm::vec3 Transform::Angles() const { return ToAngles(Rotation()); }

void Transform::SetPosition(const glm::vec3& position) {
  const Transform* parent = ParentTransform();
  // Undoes the parent's scale as well: under a parent at x = 10 with scale 2, world x = 14 becomes
  // local 2.
  SetLocalPosition(parent ? parent->PointToLocal(position) : position);
}

void Transform::SetRotation(const glm::quat& rotation) {
  const Transform* parent = ParentTransform();
  SetLocalRotation(parent ? glm::normalize(glm::inverse(parent->Rotation()) * rotation) : rotation);
}

void Transform::SetAngles(const glm::vec3& degrees) { SetRotation(FromAngles(degrees)); }

void Transform::SetPose(const glm::vec3& position, const glm::quat& rotation) {
  SetPosition(position);
  SetRotation(rotation);
}

void Transform::SetWorld(const glm::mat4& world) {
  const Transform* parent = ParentTransform();
  const glm::mat4 local = parent ? parent->ToLocal() * world : world;
  glm::vec3 scale, skew, position;
  glm::vec4 perspective;
  glm::quat rotation;
  // A matrix that cannot be taken apart, such as one with a zero scale, leaves the pose as it was.
  if (!glm::decompose(local, scale, rotation, position, skew, perspective)) return;
  SetLocalPosition(position);
  SetLocalRotation(glm::normalize(rotation));
  SetLocalScale(scale);
}

void Transform::SetUp(const glm::vec3& direction) { SetRotation(FromToRotation(Up(), direction) * Rotation()); }
void Transform::SetForward(const glm::vec3& direction) { SetRotation(LookRotation(direction)); }
void Transform::LookAt(const glm::vec3& point, const glm::vec3& up) {
  // With the point at its own position the direction is zero, and the rotation in the world
  // becomes the identity.
  SetRotation(LookRotation(point - Position(), up));
}

void Transform::Turn(const glm::vec3& degrees, bool inWorld) {
  const glm::quat turn = FromAngles(degrees);
  // A factor on the left turns about the world's axes, one on the right about the object's own.
  if (inWorld)
    SetRotation(glm::normalize(turn * Rotation()));
  else
    SetLocalRotation(glm::normalize(_rotation * turn));
}

void Transform::TurnAbout(const glm::vec3& point, const glm::vec3& axis, float degrees) {
  const glm::quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
  // Both arguments are computed from the old pose before `SetPose` changes it.
  SetPose(point + turn * (Position() - point), glm::normalize(turn * Rotation()));
}

}  // namespace engine
