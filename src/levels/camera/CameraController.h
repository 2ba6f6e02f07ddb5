#pragma once
#include "core/Engine.h"
#include "core/values/ChangeableValue.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"

namespace game {

struct CameraTypes {
  static constexpr const char* Empty = "";
  static constexpr const char* DefaultCamera = "Default";
  static constexpr const char* PlayerKilled = "PlayerKilledCamera";
};

/// One way of looking at the target, known by its name.
struct CameraInfo {
  VALUE(CameraInfo, Type, PositionOffset, Angle, FollowSpeed, LookSpeed, SwitchDuration)
  std::string Type;
  glm::vec3 PositionOffset{0, 0, 10};  // from the target to the camera
  glm::vec3 Angle{0, 180, 0};
  // Parts of the way that are left, a second.
  float FollowSpeed = 5;
  float LookSpeed = 5;
  float SwitchDuration = 0.5f;
};

struct SwitchSizeCameraInfo {
  float Duration = 0;
  float Value = 0;
  engine::Curve Curve{};
  engine::Callback<> Callback{};
  bool IsForce = false;
};

/// The camera rig of a level: follows a target softly, in one of several ways.
class CameraController : public Component {
  FIELDS(CameraController, Component, _defaultCameraType, _defaultTarget, _cameraInfos, _currentCamera)
 public:
  Camera* CurrentCamera() const { return _currentCamera; }
  Transform* CurrentTarget() const { return _currentTarget; }
  /// The camera stays where it is; its way of following starts from there.
  void SetCurrentTarget(Transform* target);

  /// By name; an unknown one changes nothing and calls nobody. Forced: at once.
  void SetNewCameraInfo(const std::string& type, const Callback<>& switchCallback = {},
                        const Callback<>& setupCallback = {}, bool isForce = false);
  const std::string& PrevCameraType() const { return _prevCameraType; }
  /// Where the current way of looking wants the camera, at once.
  void Refresh();

  /// The field of view, or half the height that an orthographic camera sees.
  ChangeableValue<float> CameraSize;
  /// Brings it to a value in some time, or at once when forced. The last one that moved it.
  Tween SwitchSize(const SwitchSizeCameraInfo& info);
  /// From here on changes of the size reach the camera.
  void Initialize();
  /// Stops everything that moves by itself.
  void Dispose();

  void OnCreated() override;
  void OnLateFrame() override;

 private:
  const CameraInfo* FindInfo(const std::string& type) const;
  glm::vec3 TargetPosition() const;
  void ApplySize(float size);

  std::string _defaultCameraType = CameraTypes::DefaultCamera;
  Ref<Transform> _defaultTarget;
  std::vector<CameraInfo> _cameraInfos;
  Ref<Camera> _currentCamera;

  CameraInfo _current;
  std::string _prevCameraType;
  Ref<Transform> _currentTarget;
  glm::vec3 _positionOffset{0};
  glm::quat _rotation{1, 0, 0, 0};
  Sequence _switch;
  Tween _sizeTween;
};

}  // namespace game
