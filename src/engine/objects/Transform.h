#pragma once
#include "engine/objects/SceneObject.h"

namespace engine {

/// The pose of a scene object: left-handed, Y up, +Z forward. Angles are in degrees and turn about z, then x, then y.
class Transform : public Component {
  FIELDS(Transform, Component, _position, _rotation, _scale)
 public:
  /// Relative to the parent; a rectangle derives it from the parent's rectangle.
  virtual glm::vec3 LocalPosition() const { return _position; }
  const glm::quat& LocalRotation() const { return _rotation; }
  const glm::vec3& LocalScale() const { return _scale; }
  virtual void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);
  glm::vec3 LocalAngles() const;
  void SetLocalAngles(const glm::vec3& degrees);

  glm::vec3 Position() const { return glm::vec3(ToWorld()[3]); }
  glm::quat Rotation() const;
  /// Exact for a tree without skew.
  glm::vec3 WorldScale() const;
  glm::vec3 Angles() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetAngles(const glm::vec3& degrees);
  void SetPose(const glm::vec3& position, const glm::quat& rotation);
  /// The pose in the world that a matrix without skew describes.
  void SetWorld(const glm::mat4& world);

  glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
  glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
  /// Turns so that the axis points along the direction, by the shortest way from where it points now.
  void SetUp(const glm::vec3& direction);
  void SetForward(const glm::vec3& direction);
  void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});
  void Turn(const glm::vec3& degrees, bool inWorld = false);
  void TurnAbout(const glm::vec3& point, const glm::vec3& axis, float degrees);

  const glm::mat4& ToWorld() const;
  glm::mat4 ToLocal() const { return glm::inverse(ToWorld()); }
  glm::vec3 PointToWorld(const glm::vec3& point) const { return glm::vec3(ToWorld() * glm::vec4(point, 1)); }
  glm::vec3 PointToLocal(const glm::vec3& point) const { return glm::vec3(ToLocal() * glm::vec4(point, 1)); }
  glm::vec3 VectorToWorld(const glm::vec3& vector) const { return glm::vec3(ToWorld() * glm::vec4(vector, 0)); }
  glm::vec3 VectorToLocal(const glm::vec3& vector) const { return glm::vec3(ToLocal() * glm::vec4(vector, 0)); }
  glm::vec3 DirectionToWorld(const glm::vec3& direction) const { return Rotation() * direction; }
  glm::vec3 DirectionToLocal(const glm::vec3& direction) const { return glm::inverse(Rotation()) * direction; }

  /// Grows whenever the pose in the world may have changed: cheap to compare for those who follow it.
  uint32_t Version() const {
    ToWorld();  // a stale transform does not hear of further moves above it
    return _version;
  }

 protected:
  /// To be called after any change of the pose.
  void Moved();

 private:
  friend class SceneObject;
  const Transform* ParentTransform() const;

  glm::vec3 _position{0};
  glm::quat _rotation{1, 0, 0, 0};
  glm::vec3 _scale{1};
  mutable glm::mat4 _toWorld{1};
  mutable bool _stale = true;
  uint32_t _version = 1;
};

/// The one conversion between angles and rotations: z, then x, then y.
glm::quat FromAngles(const glm::vec3& degrees);
/// Each angle in [0, 360).
glm::vec3 ToAngles(const glm::quat& rotation);
/// Forward axis along `forward`, up axis as near to `up` as possible.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = {0, 1, 0});
/// The shortest turn that brings one direction onto the other.
glm::quat FromToRotation(const glm::vec3& from, const glm::vec3& to);

}  // namespace engine
