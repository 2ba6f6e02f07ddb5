/*
 * Turns changes of the time scale into SwitchActivity calls, made only when the scale reaches or
 * leaves 0. The rigidbody version stores the body's motion at the stop and gives it back
 * afterwards.
 */
#include "core/time/TimeScaleHandler.h"

#include "core/time/TimeManager.h"
#include "core/utils/MathUtils.h"
#include "engine/physics/Body.h"

namespace game {

REGISTER(TimeScaleHandler)
REGISTER(RigidbodyTimeScaleHandler)

void TimeScaleHandler::OnEnabled() {
  _heard.Hear(TimeManager::Instance().OnValueChanged, this, &TimeScaleHandler::OnTimeScaleChanged);
  OnTimeScaleChanged(TimeManager::CurrentValue());  // a pause may have begun or ended meanwhile
}

void TimeScaleHandler::OnDisabled() { _heard.End(); }

void TimeScaleHandler::OnTimeScaleChanged(float value) {
  const bool isZero = MathUtils::IsEquals(value, TimeManager::ZeroTimeScale, MathUtils::kTolerance);
  // From 1 to 0.5 nothing is called. A second stop in a row would store the state of a body that
  // is already held.
  if (isZero == _wasZero) return;
  _wasZero = isZero;
  SwitchActivity(!isZero);
}

void RigidbodyTimeScaleHandler::OnCreated() { BindOwn(_rigidbody); }

void RigidbodyTimeScaleHandler::SwitchActivity(bool isActive) {
  if (!_rigidbody) return;
  Body& body = *_rigidbody;
  if (!isActive) {
    _prevValue = body.IsKinematic();
    _prevVelocity = body.Velocity();
    _prevAngularVelocity = body.AngularVelocity();
  }
  // A body that was kinematic before the stop stays so and gets no velocities back.
  body.SetKinematic(!isActive || _prevValue);
  if (body.IsKinematic()) return;
  body.SetVelocity(_prevVelocity);
  body.SetAngularVelocity(_prevAngularVelocity);
}

}  // namespace game
