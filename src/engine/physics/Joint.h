#pragma once
#include "engine/objects/Component.h"

class btGeneric6DofSpring2Constraint;

namespace engine {

class Body;

/// Holds the body on its object, or on the nearest parent, to another one; without another one, to its place in the
/// world. Never breaks by itself; the two bodies do not touch.
class Joint : public Component {
  FIELDS(Joint, Component, _connectedBody, _restBody, _rest)
 public:
  Joint();
  ~Joint() override;

  /// The bodies are held as they stand now. A link goes back to its first rest pose with its first body.
  void SetConnectedBody(Body* body);
  Body* ConnectedBody() const { return _connectedBody; }
  /// How far apart the two sides are; 0 while it holds nothing.
  float Gap() const;

  void OnFieldsSet() override;
  void OnCreated() override;
  void OnParentChanged() override;
  void OnDestroyed() override;

 protected:
  /// The own body as the connected one sees it.
  struct Rest {
    VALUE(Rest, isKnown, position, rotation)
    bool isKnown = false;
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
  };
  struct State;

  /// Where the two bodies meet, in the own object's frame, and what angles are about.
  virtual glm::vec3 Anchor() const { return glm::vec3(0); }
  virtual glm::vec3 Axis() const { return {0, 0, 1}; }
  /// What the joint leaves free. All is locked before.
  virtual void SetUp(btGeneric6DofSpring2Constraint&, bool /*inPlane*/) const {}
  btGeneric6DofSpring2Constraint* Constraint() const;
  /// To be called when frame or limits change.
  void Rebuild();

 private:
  friend struct PhysicsWorld;
  Rest RestNow() const;

  Ref<Body> _connectedBody;
  Ref<Body> _restBody;  // that the rest pose was taken with
  Rest _rest;
  std::unique_ptr<State> _state;
};

/// Welds two bodies together.
class FixedJoint : public Joint {
  FIELDS(FixedJoint, Joint)
};

/// A spring toward the rest pose: torque for each radian, and for each radian a second.
struct JointDrive {
  VALUE(JointDrive, spring, damper, maximumForce)
  float spring = 0;
  float damper = 0;
  float maximumForce = std::numeric_limits<float>::infinity();  // the only value that works
};

/// A joint of a figure: turns about a point within limits, in degrees from the rest pose.
class LinkJoint : public Joint {
  FIELDS(LinkJoint, Joint, _anchor, _axis, _minimumAngle, _maximumAngle, _swing, _angularXDrive, _angularYZDrive)
 public:
  /// In the own object's frame.
  void SetAnchor(const glm::vec3& anchor);
  void SetLimits(float minimumAngle, float maximumAngle);
  void SetAngularXDrive(const JointDrive& drive);
  void SetAngularYZDrive(const JointDrive& drive);

 private:
  glm::vec3 Anchor() const override;
  glm::vec3 Axis() const override { return glm::normalize(_axis); }
  void SetUp(btGeneric6DofSpring2Constraint& constraint, bool inPlane) const override;

  glm::vec3 _anchor{0};
  glm::vec3 _axis{0, 0, 1};  // X of the drives
  float _minimumAngle = -45;
  float _maximumAngle = 45;
  float _swing = 0;  // either way about the other two axes
  JointDrive _angularXDrive;
  JointDrive _angularYZDrive;
};

}  // namespace engine
