#pragma once
#include "core/Engine.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace game {

/// Caps the speeds of a body.
class RigidbodyClamper : public Component {
  FIELDS(RigidbodyClamper, Component, _clampInfos, _rigidbody)
 public:
  enum class ClampType : int32_t { None = 0, Velocity = 1, AngularVelocity = 2 };
  struct ClampInfo {
    VALUE(ClampInfo, Type, MaxValue)
    ClampType Type = ClampType::None;
    float MaxValue = 0;  // units or degrees a second
  };

  void SetClampVelocity(float value) { SetClampValue(value, ClampType::Velocity); }
  void SetClampAngularVelocity(float value) { SetClampValue(value, ClampType::AngularVelocity); }
  void SetClampValue(float value, ClampType type);

  void OnCreated() override;
  void OnPhysicsStep() override;

 private:
  void Clamp(float most, glm::vec3 (Body::*get)() const, void (Body::*set)(const glm::vec3&));

  std::vector<ClampInfo> _clampInfos;
  Ref<Body> _rigidbody;  // its own object's, when unset
};
ENUM(RigidbodyClamper::ClampType, None, Velocity, AngularVelocity)

/// A component that wants to know when a `DynamicTrigger` holds its object.
struct IDynamicTriggerListener {
  virtual ~IDynamicTriggerListener() = default;
  virtual void OnDynamicTriggerEnter(Collider& collider) = 0;
  virtual void OnDynamicTriggerExit(Collider& collider) = 0;
};

/// Knows who is inside a trigger. While it pauses they count as gone; afterwards they have come again.
class DynamicTrigger : public Component {
  FIELDS(DynamicTrigger, Component, _collider)
 public:
  void ResumeTracking();
  void StopTracking();
  void SetActivity(bool isActive);
  void DestroySelfAndCollider();

  void OnCreated() override;
  void OnEnabled() override { ResumeTracking(); }
  void OnDisabled() override { StopTracking(); }
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  struct Entry {
    Ref<IDynamicTriggerListener> listener;
    Ref<Collider> collider;    // with which it came in
    bool touchesAnew = false;  // the physics will report it once more, as this trigger was off
  };
  std::vector<Entry>::iterator FindEntry(const Collider& collider);
  void Tell(void (IDynamicTriggerListener::*what)(Collider&));

  Ref<Collider> _collider;  // its own object's, when unset
  bool _isTracking = true;
  std::vector<Entry> _intersectingListeners;  // in the order in which they came
};

/// Gives the bones of one skeleton the poses of another's, by name. A tool for those who set up figures.
class RagdollSkeletonConverter : public Component {
  FIELDS(RagdollSkeletonConverter, Component, _fromRagdollRoot, _toRagdollRoot, _checkType, _shouldRename)
 public:
  enum class CheckType : int32_t {
    Equals = 0,
    ContainsInTo = 1,    // the target's name holds the source's
    ContainsInFrom = 2,  // and the other way round
  };
  void ChangeRig();
  /// Moves the root's scale into the places of its bones.
  void FixScale();

 private:
  bool IsMatching(const std::string& from, const std::string& to) const;

  Ref<Transform> _fromRagdollRoot;
  Ref<Transform> _toRagdollRoot;
  CheckType _checkType = CheckType::Equals;
  bool _shouldRename = false;
};
ENUM(RagdollSkeletonConverter::CheckType, Equals, ContainsInTo, ContainsInFrom)

}  // namespace game
