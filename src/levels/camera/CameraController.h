#pragma once
#include "core/events/Listeners.h"
#include "core/values/ChangeableValue.h"
#include "engine/loop/Task.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "levels/camera/CameraInfo.h"
#include "ui/animation/TweenInfoBase.h"

namespace game {

/// The camera rig of a level: follows a target softly, in one of several ways.
///
///   rig.SetCurrentTarget(&player.Hips());
///   rig.SetNewCameraInfo(CameraTypes::PlayerKilled);
class CameraController : public Component {
  FIELDS(CameraController, Component, _shouldSetupAwake, _defaultCameraType, _defaultTarget, _defaultLookTarget,
         _defaultControlPositionAxis, _defaultControlRotationAxis, _cameraInfos, _currentCamera,
         _lookTargetCorrectionOffset, _defaultShakeInfo)
 public:
  /// The field of view, or half the height that an orthographic camera sees.
  ChangeableValue<float> CameraSize;
  /// What it looks at; without one it keeps the angle of its way of looking.
  Ref<Transform> CurrentLookTarget;
  bool UseLookForward = false;  // takes over the look target's rotation instead
  VectorAxis CurrentControlledPositionAxis = VectorAxis::All;
  VectorAxis CurrentControlledRotationAxis = VectorAxis::All;  // of the rotation towards the look target
  glm::vec3 AdditionalRotationOffset{0};
  glm::vec3 AdditionalPositionOffsetVector{0};
  float Scale = 1;  // of the way from the target
  float CurrentFollowSpeed = 0;
  float CurrentLookSpeed = 0;

  Camera* CurrentCamera() const { return _currentCamera; }
  const std::vector<CameraInfo>& CameraInfos() const { return _cameraInfos; }
  bool HasCameraInfo(std::string_view type) const {
    return std::ranges::find(_cameraInfos, type, &CameraInfo::Type) != _cameraInfos.end();
  }
  const CameraInfo& CurrentCameraInfo() const { return _currentCameraInfo; }
  const std::string& PrevCameraType() const { return _prevCameraType; }

  Transform* CurrentTarget() const { return _currentTarget; }
  /// The camera stays where it is; its way of following starts from there.
  void SetCurrentTarget(Transform* target);
  /// Steps back along the direction in which it looks now.
  void SetAdditionalPositionOffset(float offset);
  float AdditionalPositionOffset() const { return _additionalOffset; }
  /// Stays behind the target, wherever that faces.
  void SetUseTargetForwardForPosition(bool use);
  bool UseTargetForwardForPosition() const { return _useTargetForwardForPosition; }

  /// By name; an unknown one changes nothing and calls nobody. Forced: at once. `setupCallback` is the moment to set
  /// targets: what they were before is forgotten, and the switch has not begun.
  void SetNewCameraInfo(const std::string& type, const Callback<>& switchCallback = {},
                        const Callback<>& setupCallback = {}, bool isForce = false);
  void SetNewCameraInfo(const CameraInfo& info, const Callback<>& switchCallback = {},
                        const Callback<>& setupCallback = {}, bool isForce = false);
  /// Where the current way of looking wants the camera, at once.
  void Refresh();

  /// A new shake takes the place of the old one, whose callback is then not called.
  void Shake(const CameraShakeInfo& info, const Callback<>& callback = {});
  void Shake(const Callback<>& callback = {}) { Shake(_defaultShakeInfo, callback); }
  void BreakShake();
  /// Jumps so much nearer, such as 0.95, and comes back softly. Its size stays what it is.
  void Zoom(float ratio);

  /// Brings the size to a value in some time, or at once when forced. The last tween that moved it.
  Tween SwitchSize(const SwitchSizeCameraInfo& info);
  Tween SwitchSize(const TweenInfo& info, const Callback<>& callback, bool isForce) {
    return SwitchSize({info.Duration, info.Value, info.Curve, callback, isForce});
  }

  /// From here on changes of the size reach the camera.
  void Initialize();
  /// Stops everything that moves by itself; the camera stays where it is.
  void Dispose();

  void OnCreated() override;
  void OnFrame() override { Move(LoopUpdateType::Default); }
  void OnLateFrame() override { Move(LoopUpdateType::Late); }
  void OnPhysicsStep() override { Move(LoopUpdateType::Fixed); }

 private:
  // In the world, or relative to the rig's parent, as the way of looking says.
  glm::vec3 Position() const;
  glm::quat Rotation() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);

  glm::vec3 CurrentTargetPosition() const;
  glm::vec3 PositionOffset(const glm::vec3& offset) const;
  glm::vec3 TargetPosition() const;
  glm::vec3 TargetAngles() const;

  void ResetDefault();
  void SwitchSmoothly(const Callback<>& switchCallback, const Callback<>& setupCallback);
  void CompleteSwitch();
  void StopSwitch();
  void Move(LoopUpdateType updateType);
  void MoveByShake();
  void ApplySize(float size);
  void ApplyZoom(float ratio);

  bool _shouldSetupAwake = true;
  std::string _defaultCameraType = CameraTypes::DefaultCamera;
  Ref<Transform> _defaultTarget;
  Ref<Transform> _defaultLookTarget;
  VectorAxis _defaultControlPositionAxis = VectorAxis::All;
  VectorAxis _defaultControlRotationAxis = VectorAxis::All;
  std::vector<CameraInfo> _cameraInfos;
  Ref<Camera> _currentCamera;
  float _lookTargetCorrectionOffset = 0.001f;
  CameraShakeInfo _defaultShakeInfo;

  CameraInfo _currentCameraInfo;
  std::string _prevCameraType;
  Ref<Transform> _currentTarget;
  glm::vec3 _targetPositionOffset{0};
  glm::quat _targetRotationOffset{1, 0, 0, 0};
  glm::vec3 _additionalForwardOffsetVector{0};
  float _additionalOffset = 0;
  bool _useTargetForwardForPosition = false;

  CameraShakeInfo _currentShakeInfo{-1, 0, 0, false};
  Callback<> _shakeCallback;

  Task<> _switchRoutine;
  Tween _switchPositionTweener, _switchRotationTweener, _switchSpeedsTweener, _switchSizeTweener;
  Tween _zoomTweener;
  float _zoom = 1;
  Listeners _heard;
};

}  // namespace game
