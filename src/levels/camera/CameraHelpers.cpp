/*
 * Gives small helpers around the camera: finding one by kind, fitting its size to a box and
 * turning an object towards it. LookAtCameraObject turns through an updater that it holds while
 * enabled.
 */
#include "levels/camera/CameraHelpers.h"

#include "core/config/GameContainer.h"
#include "levels/camera/BoundsContainer.h"
#include "levels/camera/CameraController.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(BoundsContainer)
REGISTER(CameraResolutionFitter)
REGISTER(LookAtCameraObject)

Camera* CameraUtils::GetCamera(ProjectCameraType type) {
  return type == ProjectCameraType::Gui ? ScreensManager::Instance().GuiCamera()
                                        : GameContainer::Instance().MainCamera();
}

void CameraResolutionFitter::Fit() {
  Camera& camera = *_cameraController->CurrentCamera();
  const glm::vec3 size = _boundsContainer->Bounds().Size();
  // Size is half the visible height, so half the wanted width is divided by the aspect: a box 20
  // wide at aspect 0.5 gives 20.
  camera.SetSize(std::max(size.x, size.z) / 2 / camera.Aspect());
}

void LookAtCameraObject::SetLookTarget(Transform* target) {
  _lookTarget = target;
  Turn();
}

void LookAtCameraObject::OnEnabled() {
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &LookAtCameraObject::Turn));
}

void LookAtCameraObject::OnFirstFrame() {
  // A target that was set before wins over the main camera.
  if (_lookTarget) return;
  if (const Camera* camera = GameContainer::Instance().MainCamera()) SetLookTarget(&camera->GetTransform());
}

void LookAtCameraObject::OnDisabled() { _heard.End(); }

void LookAtCameraObject::Turn() {
  if (_lookTarget)
    GetTransform().SetForward(_directionMultiplier * (_lookTarget->Position() - GetTransform().Position()));
}

}  // namespace game
