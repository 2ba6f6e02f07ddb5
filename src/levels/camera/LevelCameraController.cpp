#include "levels/camera/LevelCameraController.h"

#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/tween/Tween.h"
#include "levels/camera/BoundsContainer.h"
#include "levels/camera/CameraController.h"
#include "levels/exts/StartLevelExt.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"

namespace game {

namespace {

constexpr float kAspect = 9 / 16.f;  // for which the distances are meant; narrower screens step back
constexpr float kFromFloor = 7;      // the camera shows little of what is around the level,
constexpr float kFromCeiling = 7;    // but whoever stands at its top stands below what is written there
constexpr float kMenuAngle = 22;     // the hero looks at the player until the fight begins

/// Where the camera may go in a level that is drawn as a map: up and down only.
Bounds AreaOf(const LevelMap& map) {
  const Bounds room = map.Room();
  const glm::vec3 lowest(room.Center().x, room.min.y + kFromFloor, 0);
  return {lowest, glm::max(lowest, glm::vec3(lowest.x, room.max.y - kFromCeiling, 0))};
}

}  // namespace

REGISTER(LevelCameraControllerBase)
REGISTER(LevelCameraController)

void LevelCameraControllerBase::InitializeImpl() {
  _cameraController = Main->CameraController();
  _player = Main->Player();
}

void LevelCameraController::InitializeImpl() {
  LevelCameraControllerBase::InitializeImpl();
  _map = Main->Owner().GetInTree<LevelMap>();
  RefreshCameraPoint();
  _cameraController->SetCurrentTarget(_cameraPoint);
  _cameraController->SetNewCameraInfo(CameraTypes::DefaultCamera, {}, {}, true);
  if (_player && _cameraController->HasCameraInfo(CameraTypes::Menu) && Main->Exts().GetExt<StartLevelExt>()) {
    _cameraController->SetCurrentTarget(&_player->GetTransform());
    _cameraController->SetNewCameraInfo(CameraTypes::Menu, {}, {}, true);
    _fightAngle = _player->GetTransform().Angles().y;
    TurnPlayer(kMenuAngle);
  }
}

void LevelCameraController::TurnPlayer(float angle) {
  // Who falls already is led by his limbs.
  if (_player && _player->CharacterState() == CharacterState::Idle) _player->GetTransform().SetAngles({0, angle, 0});
}

void LevelCameraController::StartFight() {
  if (_cameraController->CurrentTarget() == _cameraPoint) return;
  _cameraController->SetCurrentTarget(_cameraPoint);
  _cameraController->SetNewCameraInfo(CameraTypes::DefaultCamera);
  if (_fightAngle != 0)
    Tween::Between(this, kMenuAngle, _fightAngle, 0.2, &LevelCameraController::TurnPlayer).Unscaled();
}

void LevelCameraController::RefreshCameraPoint() {
  const WeaponBase* weapon = _player ? _player->CharacterWeaponController()->MainWeapon() : nullptr;
  if (!weapon) return;
  const glm::vec3 position = weapon->GetTransform().Position();
  const Bounds area = _boundsContainer ? _boundsContainer->Bounds() : _map ? AreaOf(*_map) : Bounds{position, position};
  _cameraController->Scale = std::max(1.f, kAspect / _cameraController->CurrentCamera()->Aspect());
  _cameraPoint->SetPosition(area.ClosestPoint(position));
}

}  // namespace game
