#pragma once
#include "core/events/Listeners.h"

namespace engine {
class Body;
}

namespace game {

/// Tells its object when game time comes to a stop and when it goes on.
class TimeScaleHandler : public Component {
  FIELDS(TimeScaleHandler, Component)
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  virtual void SwitchActivity(bool /*isActive*/) {}

 private:
  void OnTimeScaleChanged(float value);

  bool _wasZero = false;
  Listeners _heard;
};

/// Holds a body still while game time stands; it goes on with the speed that it had.
class RigidbodyTimeScaleHandler : public TimeScaleHandler {
  FIELDS(RigidbodyTimeScaleHandler, TimeScaleHandler, _rigidbody)
 public:
  void OnCreated() override;

 protected:
  void SwitchActivity(bool isActive) override;

 private:
  Ref<Body> _rigidbody;  // its object's own one when none is named
  bool _prevValue = false;
  glm::vec3 _prevVelocity{0}, _prevAngularVelocity{0};
};

}  // namespace game
