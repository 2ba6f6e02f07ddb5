#include "core/time/TimeScaleHandler.h"

#include "core/time/TimeManager.h"
#include "core/utils/MathUtils.h"
#include "engine/physics/Body.h"

namespace game {

REGISTER(TimeScaleHandler)
REGISTER(RigidbodyTimeScaleHandler)

void TimeScaleHandler::OnEnabled() {
  TimeManager::Instance().OnValueChanged.Add(this, &TimeScaleHandler::OnTimeScaleChanged);
  OnTimeScaleChanged(TimeManager::CurrentValue());  // a pause may have begun or ended meanwhile
}

void TimeScaleHandler::OnDisabled() {
  // A restart may have released the manager already.
  if (TimeManager::IsCreated())
    TimeManager::Instance().OnValueChanged.Remove(this, &TimeScaleHandler::OnTimeScaleChanged);
}

void TimeScaleHandler::OnTimeScaleChanged(float value) {
  const bool isZero = MathUtils::IsEquals(value, TimeManager::ZeroTimeScale, MathUtils::kTolerance);
  if (isZero == _wasZero) return;
  _wasZero = isZero;
  SwitchActivity(!isZero);
}

void RigidbodyTimeScaleHandler::OnCreated() {
  if (!_rigidbody) _rigidbody = Owner().Get<Body>();
}

void RigidbodyTimeScaleHandler::SwitchActivity(bool isActive) {
  if (!_rigidbody) return;
  Body& body = *_rigidbody;
  if (!isActive) {
    _prevValue = body.IsKinematic();
    _prevVelocity = body.Velocity();
    _prevAngularVelocity = body.AngularVelocity();
  }
  body.SetKinematic(!isActive || _prevValue);
  if (body.IsKinematic()) return;
  body.SetVelocity(_prevVelocity);
  body.SetAngularVelocity(_prevAngularVelocity);
}

}  // namespace game
