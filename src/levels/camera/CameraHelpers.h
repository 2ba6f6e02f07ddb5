#pragma once
#include "core/events/Listeners.h"
#include "core/loop/MainGameBehaviour.h"

namespace engine {
class Camera;
}

namespace game {

class BoundsContainer;
class CameraController;

enum class ProjectCameraType : int32_t { Default = 0, Gui = 1 };
ENUM(ProjectCameraType, Default, Gui)

struct CameraUtils {
  /// The camera of the interface, or the one through which the player sees the place.
  static Camera* GetCamera(ProjectCameraType type);
};

/// Lets an orthographic camera that looks down see the whole width of a box.
class CameraResolutionFitter : public Component {
  FIELDS(CameraResolutionFitter, Component, _cameraController, _boundsContainer)
 public:
  void Fit();

 private:
  Ref<CameraController> _cameraController;
  Ref<BoundsContainer> _boundsContainer;
};

/// Turns its object to the camera, or to another target.
class LookAtCameraObject : public Component {
  FIELDS(LookAtCameraObject, Component, _lookTarget, _directionMultiplier, _updateType)
 public:
  Transform* LookTarget() const { return _lookTarget; }
  /// Turns at once: what is written there is never seen from behind, not even for a frame.
  void SetLookTarget(Transform* target);

  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnDisabled() override;

 private:
  void Turn();

  Ref<Transform> _lookTarget;
  float _directionMultiplier = 1;  // -1: turns its back
  LoopUpdateType _updateType = LoopUpdateType::Default;
  Listeners _heard;
};

}  // namespace game
