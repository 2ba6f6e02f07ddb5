#include "levels/camera/LevelCameraController.h"

#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "levels/camera/BoundsContainer.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"

namespace game {

namespace {

constexpr float kAspect = 9 / 16.f;  // for which the distances are meant; narrower screens step back

}  // namespace

REGISTER(LevelCameraControllerBase)
REGISTER(LevelCameraController)

void LevelCameraControllerBase::InitializeImpl() {
  _cameraController = Main->CameraController();
  _player = Main->Player();
}

void LevelCameraController::InitializeImpl() {
  LevelCameraControllerBase::InitializeImpl();
  RefreshCameraPoint();
  _cameraController->SetCurrentTarget(_cameraPoint);
  _cameraController->SetNewCameraInfo(CameraTypes::DefaultCamera);
  _cameraController->Refresh();
  if (_player && _cameraController->HasCameraInfo(CameraTypes::Menu)) {
    _cameraController->SetCurrentTarget(&_player->GetTransform());
    _cameraController->SetNewCameraInfo(CameraTypes::Menu, {}, {}, true);
  }
}

void LevelCameraController::StartFight() {
  if (_cameraController->CurrentTarget() == _cameraPoint) return;
  _cameraController->SetCurrentTarget(_cameraPoint);
  _cameraController->SetNewCameraInfo(CameraTypes::DefaultCamera);
}

void LevelCameraController::RefreshCameraPoint() {
  const WeaponBase* weapon = _player ? _player->CharacterWeaponController()->MainWeapon() : nullptr;
  if (!weapon) return;
  const glm::vec3 position = weapon->GetTransform().Position();
  _cameraController->Scale = std::max(1.f, kAspect / _cameraController->CurrentCamera()->Aspect());
  _cameraPoint->SetPosition(_boundsContainer ? _boundsContainer->Bounds().ClosestPoint(position) : position);
}

}  // namespace game
