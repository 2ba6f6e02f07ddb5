#include "levels/camera/CameraController.h"

namespace game {

REGISTER(CameraController)

void CameraController::OnCreated() {
  _currentTarget = _defaultTarget;
  SetNewCameraInfo(_defaultCameraType, {}, {}, true);
}

void CameraController::Initialize() {
  if (!_currentCamera) return;
  CameraSize.SetValue(_currentCamera->IsOrthographic() ? _currentCamera->Size() : _currentCamera->FieldOfView());
  CameraSize.OnValueChangedEvent -= Callback<float>(this, &CameraController::ApplySize);
  CameraSize.OnValueChangedEvent += Callback<float>(this, &CameraController::ApplySize);
}

void CameraController::Dispose() {
  CameraSize.OnValueChangedEvent -= Callback<float>(this, &CameraController::ApplySize);
  Tween::KillAll(*this);
}

void CameraController::ApplySize(float size) {
  if (!_currentCamera) return;
  if (_currentCamera->IsOrthographic())
    _currentCamera->SetSize(size);
  else
    _currentCamera->SetFieldOfView(size);
}

Tween CameraController::SwitchSize(const SwitchSizeCameraInfo& info) {
  if (info.IsForce) {
    CameraSize.SetValue(info.Value);
    info.Callback();
    return _sizeTween;
  }
  _sizeTween.Kill();
  _sizeTween = Tween::To(
                   this, [this] { return CameraSize.Value(); }, [this](float size) { CameraSize.SetValue(size); },
                   info.Value, info.Duration)
                   .Ease(info.Curve)
                   .OnComplete(info.Callback);
  return _sizeTween;
}

const CameraInfo* CameraController::FindInfo(const std::string& type) const {
  const auto found =
      std::find_if(_cameraInfos.begin(), _cameraInfos.end(), [&](const CameraInfo& info) { return info.Type == type; });
  return found == _cameraInfos.end() ? nullptr : &*found;
}

void CameraController::SetNewCameraInfo(const std::string& type, const Callback<>& switchCallback,
                                        const Callback<>& setupCallback, bool isForce) {
  const CameraInfo* info = FindInfo(type);
  if (!info) return;
  _prevCameraType = std::exchange(_current, *info).Type;
  _switch.Kill();
  setupCallback();
  if (isForce) {
    Refresh();
    switchCallback();
    return;
  }
  _switch = Sequence(this)
                .Append(Tween::Between(this, _positionOffset, _current.PositionOffset, _current.SwitchDuration,
                                       [this](const glm::vec3& offset) { _positionOffset = offset; })
                            .Ease(Ease::InOutSine))
                .Join(Tween::Between(this, _rotation, FromAngles(_current.Angle), _current.SwitchDuration,
                                     [this](const glm::quat& rotation) { _rotation = rotation; })
                          .Ease(Ease::InOutSine));
  _switch.OnComplete(switchCallback);
}

void CameraController::SetCurrentTarget(Transform* target) {
  _currentTarget = target;
  _positionOffset = GetTransform().Position() - (target ? target->Position() : glm::vec3(0));
}

glm::vec3 CameraController::TargetPosition() const {
  return (_currentTarget ? _currentTarget->Position() : glm::vec3(0)) + _positionOffset;
}

void CameraController::Refresh() {
  _positionOffset = _current.PositionOffset;
  _rotation = FromAngles(_current.Angle);
  GetTransform().SetPose(TargetPosition(), _rotation);
}

void CameraController::OnLateFrame() {
  const float seconds = Time::UnscaledDelta();
  Transform& transform = GetTransform();
  transform.SetPose(
      glm::mix(transform.Position(), TargetPosition(), std::clamp(seconds * _current.FollowSpeed, 0.f, 1.f)),
      glm::slerp(transform.Rotation(), _rotation, std::clamp(seconds * _current.LookSpeed, 0.f, 1.f)));
}

}  // namespace game
