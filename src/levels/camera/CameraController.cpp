/*
 * Moves a camera rig after a target by easing it towards a wanted position and rotation.
 * SetNewCameraInfo picks the way of looking, either at once through Refresh or by tweens that
 * shift the two target offsets. TargetPosition and TargetAngles turn these offsets into the wanted
 * place, and Move takes the rig part of the way there. The lens size runs beside this, from
 * CameraSize through ApplySize to the camera, once Initialize has begun to listen.
 */
#include "levels/camera/CameraController.h"

#include "core/time/DelayManager.h"

namespace game {

REGISTER(CameraController)

void CameraController::OnCreated() {
  ResetDefault();
  if (!_shouldSetupAwake) return;
  _currentTarget = _defaultTarget;
  CurrentControlledRotationAxis = _defaultControlRotationAxis;
  // The look target is set in the setup callback because ResetDefault, which runs just before it,
  // would clear an earlier one.
  SetNewCameraInfo(_defaultCameraType, {}, {this, [this] { CurrentLookTarget = _defaultLookTarget; }}, true);
}

void CameraController::Initialize() {
  if (!_currentCamera) return;
  // Takes the lens as it stands, so that SwitchSize, which tweens from CameraSize, starts from
  // what the camera shows.
  CameraSize.SetValue(_currentCamera->IsOrthographic() ? _currentCamera->Size() : _currentCamera->FieldOfView());
  _heard.End();  // it may have been initialized before
  _heard.Hear(CameraSize.OnValueChangedEvent, this, &CameraController::ApplySize);
}

void CameraController::Dispose() {
  _heard.End();
  StopSwitch();
  _switchPositionTweener.Kill();
  _switchSizeTweener.Kill();
  _zoomTweener.Kill();
}

// ---- Ways of looking

void CameraController::ResetDefault() {
  // The follow target, Scale, the rotation axis and AdditionalRotationOffset are not reset here
  // and carry over to the next way of looking.
  CurrentLookTarget = nullptr;
  UseLookForward = false;
  SetAdditionalPositionOffset(0);
  _useTargetForwardForPosition = false;
  AdditionalPositionOffsetVector = glm::vec3(0);
  CurrentControlledPositionAxis = _defaultControlPositionAxis;
}

void CameraController::SetNewCameraInfo(const std::string& type, const Callback<>& switchCallback,
                                        const Callback<>& setupCallback, bool isForce) {
  for (const CameraInfo& info : _cameraInfos)
    if (info.Type == type) return SetNewCameraInfo(info, switchCallback, setupCallback, isForce);
}

void CameraController::SetNewCameraInfo(const CameraInfo& info, const Callback<>& switchCallback,
                                        const Callback<>& setupCallback, bool isForce) {
  // Kept before it is overwritten: SwitchSmoothly looks it up to see whether the custom switch
  // settings hold.
  _prevCameraType = _currentCameraInfo.Type;
  _currentCameraInfo = info;
  ResetDefault();
  if (!isForce) return SwitchSmoothly(switchCallback, setupCallback);
  StopSwitch();
  _switchPositionTweener.Kill();
  setupCallback();
  CurrentFollowSpeed = info.FollowSpeed;
  CurrentLookSpeed = info.LookSpeed;
  // Comes after the setup callback, so that the rig is placed by the targets chosen there.
  Refresh();
  switchCallback();
}

void CameraController::SwitchSmoothly(const Callback<>& switchCallback, const Callback<>& setupCallback) {
  const CameraInfo& info = _currentCameraInfo;
  const CameraCustomSwitchSettings& custom = info.SwitchSettings;
  const bool isCustom = std::ranges::count(custom.PrevCameraTypes, _prevCameraType) > 0;
  const float duration = isCustom ? custom.SwitchDuration : info.SwitchDuration;
  StopSwitch();
  // These speeds hold for the switch; CompleteSwitch leads them to the normal ones. With a custom
  // 2 and a normal 5, the rig follows at 2 during the switch and then climbs to 5.
  CurrentFollowSpeed = isCustom ? custom.SwitchFollowSpeed : info.FollowSpeed;
  CurrentLookSpeed = isCustom ? custom.SwitchLookSpeed : info.LookSpeed;
  // Has to run before the tweens are made, because they take their start and end from the offsets
  // and targets as they are now.
  setupCallback();
  if (_currentCamera) _currentCamera->SetOrthographic(info.IsOrtographic);

  _switchPositionTweener.Kill();
  _switchPositionTweener =
      Tween::Between(this, _targetPositionOffset,
                     VectorUtills::CorrectAxis(PositionOffset(info.PositionOffset), info.SwitchAxis), duration,
                     [this](const glm::vec3& offset) { _targetPositionOffset = offset; })
          .Ease(info.SwitchPositionCurve)
          .Unscaled(info.UseUnscaledSwitch);
  _switchRotationTweener = Tween::Between(this, 0, 1, duration,
                                          [this, from = _targetRotationOffset](float way) {
                                            glm::quat to = FromAngles(_currentCameraInfo.Angle);
                                            // A quaternion and its negative are the same rotation,
                                            // and the sign decides which way round the blend goes.
                                            // From no turn to 270 degrees the dot product is about
                                            // -0.71, so the sign flips and the rig turns 90
                                            // degrees the other way.
                                            if (glm::dot(from, to) < 0) to = -to;
                                            // Blending shortens the quaternion: halfway to a
                                            // quarter turn its length is about 0.92, so it is
                                            // brought back to 1.
                                            _targetRotationOffset = glm::normalize(from * (1 - way) + to * way);
                                          })
                               .Ease(info.SwitchRotationCurve)
                               .Unscaled(info.UseUnscaledSwitch);
  const TimeUpdateType clock = info.UseUnscaledSwitch ? TimeUpdateType::Unscaled : TimeUpdateType::Default;
  // Makes the same choice of clock as the tweens, so that motion and end keep in step. StopSwitch
  // stops this routine, and with it the callback of a switch cut short.
  _switchRoutine = DelayManager::Instance().ExecuteInTime(clock, duration, {this, [this, switchCallback] {
                                                                              CompleteSwitch();
                                                                              switchCallback();
                                                                            }});
}

void CameraController::CompleteSwitch() {
  const CameraInfo& info = _currentCameraInfo;
  const glm::vec2 from(CurrentFollowSpeed, CurrentLookSpeed), to(info.FollowSpeed, info.LookSpeed);
  if (from == to) return;
  _switchSpeedsTweener = Tween::Between(this, from, to, info.SmoothSpeedsChangeDurationAfterSwitch,
                                        [this](const glm::vec2& speeds) {
                                          CurrentFollowSpeed = speeds.x;
                                          CurrentLookSpeed = speeds.y;
                                        })
                             .Ease(info.SmoothSpeedsChangeCurve)
                             .Unscaled(info.UseUnscaledSwitch);
}

// Leaves the position tween running; each caller kills that one itself.
void CameraController::StopSwitch() {
  _switchRoutine.Stop();
  _switchRotationTweener.Kill();
  _switchSpeedsTweener.Kill();
}

void CameraController::Refresh() {
  _targetPositionOffset = _currentCameraInfo.PositionOffset;
  SetPosition(TargetPosition());
  // The position is set first because TargetAngles measures the direction to the look target from
  // where the rig now stands.
  _targetRotationOffset = FromAngles(_currentCameraInfo.Angle);
  SetRotation(FromAngles(TargetAngles()));
}

// ---- Where it wants to be

glm::vec3 CameraController::Position() const {
  return _currentCameraInfo.UseGlobal ? GetTransform().Position() : GetTransform().LocalPosition();
}
glm::quat CameraController::Rotation() const {
  return _currentCameraInfo.UseGlobal ? GetTransform().Rotation() : GetTransform().LocalRotation();
}
void CameraController::SetPosition(const glm::vec3& position) {
  if (_currentCameraInfo.UseGlobal)
    GetTransform().SetPosition(position);
  else
    GetTransform().SetLocalPosition(position);
}
void CameraController::SetRotation(const glm::quat& rotation) {
  if (_currentCameraInfo.UseGlobal)
    GetTransform().SetRotation(rotation);
  else
    GetTransform().SetLocalRotation(rotation);
}

void CameraController::SetCurrentTarget(Transform* target) {
  _currentTarget = target;
  // Undoes the sum in TargetPosition. With the camera at (0, 5, -10), the target at (0, 0, 2) and
  // Scale 2, the offset is (0, 2.5, -6), which leads back to the same place. Scale must not be 0.
  _targetPositionOffset = (Position() - CurrentTargetPosition()) / Scale;
}

void CameraController::SetAdditionalPositionOffset(float offset) {
  _additionalOffset = offset;
  // The direction is fixed at this call and does not swing round when the rig turns later.
  _additionalForwardOffsetVector = -offset * GetTransform().Forward();
}

void CameraController::SetUseTargetForwardForPosition(bool use) {
  _useTargetForwardForPosition = use;
  if (use)
    _targetPositionOffset =
        VectorUtills::CorrectAxis(PositionOffset(_targetPositionOffset), _currentCameraInfo.SwitchAxis);
}

glm::vec3 CameraController::CurrentTargetPosition() const {
  return _currentTarget ? _currentTarget->Position() : glm::vec3(0);
}

glm::vec3 CameraController::PositionOffset(const glm::vec3& offset) const {
  if (!_useTargetForwardForPosition || !_currentTarget)
    return offset + _additionalForwardOffsetVector + AdditionalPositionOffsetVector;
  // Lengths are added, so the sign of the additional offset has no effect here, and
  // AdditionalPositionOffsetVector is left out. An offset of (0, 3, -4) has length 5; behind a
  // target that faces (0, 0, 1) it becomes (0, 3, -5).
  const float distance = glm::length(offset) + glm::length(_additionalForwardOffsetVector);
  return glm::vec3(0, offset.y, 0) - _currentTarget->Forward() * distance;
}

glm::vec3 CameraController::TargetPosition() const {
  return CurrentTargetPosition() + PositionOffset(_targetPositionOffset) * Scale;
}

glm::vec3 CameraController::TargetAngles() const {
  const glm::vec3 own = ToAngles(_targetRotationOffset) + AdditionalRotationOffset;
  if (!CurrentLookTarget) return own;
  if (UseLookForward)
    return VectorUtills::CorrectAxis(CurrentLookTarget->Angles(), CurrentControlledRotationAxis) +
           AdditionalRotationOffset;
  glm::vec3 direction = CurrentLookTarget->Position() - GetTransform().Position();
  // On the very spot of the look target there is no direction to turn to, so a tiny one along z
  // stands in, (0, 0, -0.001) by default.
  if (VectorUtills::IsEquals(direction, glm::vec3(0))) direction.z -= _lookTargetCorrectionOffset;
  return VectorUtills::CorrectAxis(ToAngles(LookRotation(direction)), CurrentControlledRotationAxis) + own;
}

// ---- Motion

void CameraController::Move(LoopUpdateType updateType) {
  const CameraInfo& info = _currentCameraInfo;
  // The frame, late frame and physics callbacks all come here, and just the one that the way of
  // looking names gets through.
  if (updateType != info.UpdateType) return;
  const auto seconds = [updateType](bool isUnscaled) {
    if (updateType == LoopUpdateType::Fixed) return Time::PhysicsStep();
    return isUnscaled ? Time::UnscaledDelta() : Time::Delta();
  };
  float followTime = seconds(info.IsUnscaleFollowTime), lookTime = seconds(info.IsUnscaleLookTime);
  if (info.ShouldClampDeltaTime) {
    followTime = info.ClampFollowDeltaTime.Clamp(followTime);
    lookTime = info.ClampLookDeltaTime.Clamp(lookTime);
  }
  // Covers a share of the way that is left: 0.02 seconds at speed 5 give a tenth. The clamp keeps
  // a long frame from overshooting: 0.5 seconds give 2.5, which becomes 1 and lands on the target.
  SetPosition(glm::mix(Position(), TargetPosition(), std::clamp(followTime * CurrentFollowSpeed, 0.f, 1.f)));
  SetRotation(glm::slerp(Rotation(), FromAngles(TargetAngles()), std::clamp(lookTime * CurrentLookSpeed, 0.f, 1.f)));
  // Comes after the following, which would otherwise smooth away part of the jolt in the same
  // step.
  if (_currentShakeInfo.Duration > 0) MoveByShake();
}

void CameraController::MoveByShake() {
  CameraShakeInfo& shake = _currentShakeInfo;
  const float seconds = shake.IsUnscale ? Time::UnscaledDelta() : Time::Delta();
  if (seconds <= 0) return;  // else it would go on for as long as the game is paused
  GetTransform().SetLocalPosition(GetTransform().LocalPosition() + Random::InSphere() * shake.Amount);
  shake.Duration -= seconds;
  // The strength may run out before the time does. With Duration 0.5, Amount 0.2, DecreaseFactor 1
  // and frames of 0.1 seconds, Amount is 0 after two frames, yet the callback waits for the fifth
  // or so.
  shake.Amount = std::max(0.f, shake.Amount - seconds * shake.DecreaseFactor);
  if (shake.Duration <= 0) BreakShake();
}

void CameraController::Shake(const CameraShakeInfo& info, const Callback<>& callback) {
  _currentShakeInfo = info;
  _shakeCallback = callback;
}

void CameraController::BreakShake() {
  _currentShakeInfo.Duration = -1;
  // The callback is taken out before it is called, so it can start a new shake with its own
  // callback, and a second break does not call it again.
  std::exchange(_shakeCallback, {})();
}

// ---- Size

void CameraController::ApplySize(float size) {
  if (!_currentCamera) return;
  // The zoom is multiplied in on the way to the lens and not stored in CameraSize: 60 at a zoom of
  // 0.95 shows as 57. A size tween and a zoom can therefore run together.
  size *= _zoom;
  if (_currentCamera->IsOrthographic())
    _currentCamera->SetSize(size);
  else
    _currentCamera->SetFieldOfView(size);
}

void CameraController::ApplyZoom(float ratio) {
  _zoom = ratio;
  ApplySize(CameraSize.Value());
}

void CameraController::Zoom(float ratio) {
  constexpr double kWayBack = 0.25;
  _zoomTweener.Kill();
  ApplyZoom(ratio);
  // Unscaled, so the way back does not depend on the time scale of the game.
  _zoomTweener = Tween::Between(this, ratio, 1.f, kWayBack, &CameraController::ApplyZoom).Unscaled();
}

Tween CameraController::SwitchSize(const SwitchSizeCameraInfo& info) {
  if (info.IsForce) {
    CameraSize.SetValue(info.Value);
    info.Callback();
    return _switchSizeTweener;
  }
  _switchSizeTweener.Kill();
  // Starts from the present value, so a switch that replaces a running one goes on without a jump.
  // It writes through CameraSize, whose listeners pass each change on.
  _switchSizeTweener = Tween::To(
                           this, [this] { return CameraSize.Value(); },
                           [this](float size) { CameraSize.SetValue(size); }, info.Value, info.Duration)
                           .Ease(info.Curve)
                           .OnComplete(info.Callback);
  return _switchSizeTweener;
}

}  // namespace game
