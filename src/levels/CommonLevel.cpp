#include "levels/CommonLevel.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(CommonLevelInfo)
REGISTER(CommonLocationInfo)
REGISTER(CommonLocationsSettings)
REGISTER(CommonLevelExt)
REGISTER(SwitchLevelActivityLevelExt)
REGISTER(CommonLevel)

void CommonLocationsSettings::OnLoaded() {
  for (const auto& location : Locations)
    if (location->Levels.empty()) throw std::runtime_error("the location \"" + location->Name + "\" has no levels");
  if (Locations.empty()) throw std::runtime_error("there are no locations");
}

void SwitchLevelActivityLevelExt::SwitchLevelActivity(bool isActive) {
  if (Level && Level->CameraController()) Level->CameraController()->Owner().SetActive(isActive);
}

RectTransform* CommonLevel::CanvasUiSpawnObjectsRoot() const { return _canvasUiSpawnObjectsRoot; }

Transform* CommonLevel::PlayableGameCenterPoint() const {
  return _cameraController ? &_cameraController->GetTransform() : nullptr;
}

void CommonLevel::Create(std::shared_ptr<CommonCreateLevelInfo> createLevelInfo) {
  _createLevelInfo = std::move(createLevelInfo);
  _extController.AddExts(_exts);
  _extController.Create();
}

void CommonLevel::Initialize() {
  _state = CommonLevelState::Initialized;
  if (_cameraController) _cameraController->Initialize();
  _extController.Initialize();
}

void CommonLevel::StartLevel() {
  _state = CommonLevelState::Started;
  for (CommonLevelExt* ext : _extController.Exts())
    if (!ext->IsDisabled()) ext->StartLevel();
  OnLevelStarted();
}

void CommonLevel::Dispose() {
  _state = CommonLevelState::Disposed;
  _extController.Dispose();
  if (_cameraController) _cameraController->Dispose();
  OnLevelDisposed();
}

}  // namespace game
