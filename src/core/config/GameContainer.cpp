/*
 * Answers where the game looks from and where new objects go. A value that was set wins; otherwise
 * each getter asks the current level anew, so the answer follows a change of level. Without a
 * level the fallback is null, and callers must expect that.
 */
#include "core/config/GameContainer.h"

#include "engine/ui/RectTransform.h"
#include "levels/camera/CameraController.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(GameContainer)

namespace {

CommonLevel* Level() { return LevelsManager::Instance().GetCurrentLevel(); }

}  // namespace

void GameContainer::Initialize() {
  // The weakness of the device is read once here; later changes to the settings do not reach
  // `IsWeakDevice`.
  if (const DeviceSpecificSettingsStorage* settings = DeviceSpecificSettings())
    _isWeakDevice = settings->CurrentDeviceSpecific().ShouldConsiderWeak;
}

Camera* GameContainer::MainCamera() const {
  if (_mainCamera) return _mainCamera;
  // This goes through the getter, so a camera controller that was set also decides the camera,
  // unless a camera was set itself.
  const game::CameraController* controller = CameraController();
  return controller ? controller->CurrentCamera() : nullptr;
}
void GameContainer::SetMainCamera(Camera* camera) { _mainCamera = camera; }

game::CameraController* GameContainer::CameraController() const {
  if (_cameraController) return _cameraController;
  return Level() ? Level()->CameraController() : nullptr;
}
void GameContainer::SetCameraController(game::CameraController* controller) { _cameraController = controller; }

Transform* GameContainer::DefaultSpawnObjectsRoot() const {
  if (_defaultSpawnObjectsRoot) return _defaultSpawnObjectsRoot;
  return Level() ? Level()->SpawnObjectsRoot() : nullptr;
}
// Setting null brings back the root of the current level.
void GameContainer::SetDefaultSpawnObjectsRoot(Transform* root) { _defaultSpawnObjectsRoot = root; }

RectTransform* GameContainer::DefaultUiSpawnObjectsRoot() const {
  if (_defaultUiSpawnObjectsRoot) return _defaultUiSpawnObjectsRoot;
  return Level() ? Level()->CanvasUiSpawnObjectsRoot() : nullptr;
}
void GameContainer::SetDefaultUiSpawnObjectsRoot(RectTransform* root) { _defaultUiSpawnObjectsRoot = root; }

Transform* GameContainer::PlayableGameCenterPoint() const {
  return Level() ? Level()->PlayableGameCenterPoint() : nullptr;
}

}  // namespace game
