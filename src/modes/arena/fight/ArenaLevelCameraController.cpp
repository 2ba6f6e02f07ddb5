#include "modes/arena/fight/ArenaLevelCameraController.h"

#include "characters/Character.h"
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "levels/camera/BoundsContainer.h"
#include "levels/camera/CameraController.h"
#include "levels/map/LevelMap.h"
#include "modes/arena/fight/LevelArena.h"

namespace game {

REGISTER(ArenaLevelCameraController)

namespace {

constexpr float kBelow = 1.6f, kAbove = 0.6f;  // what is to be seen of the ground, and over the highest row
constexpr float kAspect = 9 / 16.f;            // for which the distances are meant; narrower screens step back

float Share(float rate, float seconds) { return std::clamp(rate * seconds, 0.f, 1.f); }

}  // namespace

void ArenaLevelCameraController::InitializeImpl() {
  LevelCameraControllerBase::InitializeImpl();
  _isStarted = _isTargeting = false;
  _currentTargetingMagnitude = 0;
  _boundsShare = _startDuration > 0 ? 0 : 1;
  _cameraController->Scale = std::max(1.f, kAspect / _cameraController->CurrentCamera()->Aspect());
  Follow(*_player);
  _heard.Hear(static_cast<LevelArena&>(*Main).OnPlayerRevive, this, &ArenaLevelCameraController::PlayerRevived);
  MainGameBehaviour::Instance().AddUpdater(LoopUpdateType::Default,
                                           _heard.Listener(this, &ArenaLevelCameraController::ShowBetweenSteps));
  _cameraController->SetAdditionalPositionOffset(_startCameraOffset);
  _cameraController->Refresh();
  _currentCameraOffsetLerp = _startCameraOffsetLerp;
  _start = StartLater();
}

void ArenaLevelCameraController::DisposeImpl() {
  LevelCameraControllerBase::DisposeImpl();
  _start.Stop();
  _followed.End();
  _heard.End();
}

Task<> ArenaLevelCameraController::StartLater() {
  co_await Seconds(double(_startDuration));
  Start();
}

void ArenaLevelCameraController::Start() {
  _start.Stop();
  _isStarted = true;
  _currentCameraOffsetLerp = _cameraOffsetLerp;
}

// ---- Whom

void ArenaLevelCameraController::Follow(Character& player) {
  _player = &player;
  _playerImpl = dynamic_cast<PlayerCharacterImplementation*>(player.CharacterImplementation());
  _playerWeaponPoint = &player.CharacterWeaponController()->MainWeapon()->GetTransform();
  _followed.Hear(_playerImpl->OnSwitchInputActivityEvent, this, &ArenaLevelCameraController::SwitchInputActivity);
  _followed.Hear(_playerImpl->OnChangeInfoEvent, this, &ArenaLevelCameraController::Aim);
  _followed.Hear(player.OnKilled, this, &ArenaLevelCameraController::PlayerKilled);
  SetupCamera(CameraTypes::DefaultCamera);
  _isActive = true;
}

void ArenaLevelCameraController::SetupCamera(const std::string& cameraType) {
  _lastPlayerWeaponPosition = VectorUtills::SetZ(_playerWeaponPoint->Position(), 0);
  _cameraPoint->SetPosition(_lastPlayerWeaponPosition);
  _eye.reset();
  const float distance = _cameraController->AdditionalPositionOffset();
  _cameraController->SetCurrentTarget(_cameraPoint);
  _cameraController->SetNewCameraInfo(cameraType, {}, {}, true);
  _cameraController->SetAdditionalPositionOffset(distance);  // a new way of looking begins without
  _cameraController->Refresh();
}

void ArenaLevelCameraController::PlayerKilled(Character& player) {
  _isActive = false;
  _cameraController->SetCurrentTarget(player.CenterPoint());
  _cameraController->SetNewCameraInfo(CameraTypes::PlayerKilled);
}

void ArenaLevelCameraController::PlayerRevived(Character& player) {
  _followed.End();
  _cameraController->SetAdditionalPositionOffset(_startCameraOffset);
  Follow(player);
  OnPhysicsStep();  // no picture of what lies beyond the arena
}

// ---- Aim

void ArenaLevelCameraController::SwitchInputActivity(bool isActive) {
  if (isActive && !_isStarted) Start();
  _isTargeting = isActive;
}

void ArenaLevelCameraController::Aim(const WeaponInputInfo& info) {
  _targetingDirection = glm::vec3(info.Direction, 0);
  _targetingMagnitude = info.Magnitude;
}

void ArenaLevelCameraController::RefreshLead(float ratio, float seconds) {
  if (!_isTargeting) {
    _currentTargetingPositionOffset *= 1 - Share(_resetTargetingLerp, seconds);
    _currentTargetingMagnitude = glm::length(_currentTargetingPositionOffset);
    return;
  }
  if (_canBlockAllAxisTargetingOffsetAtCameraLimit && (_isLimitX || _isLimitY)) {
    _targetingDirection = glm::vec3(0);
  } else if (_canBlockAxisTargetingOffsetAtCameraLimit) {
    if (_isLimitX) _targetingDirection.x = 0;
    if (_isLimitY) _targetingDirection.y = 0;
  }
  const float wanted = _targetingOffsetByCenterOffset(ratio) * _targetingMagnitude;
  _currentTargetingMagnitude = std::lerp(_currentTargetingMagnitude, wanted, Share(_targetingMagnitudeSpeed, seconds));
  _currentTargetingPositionOffset =
      glm::mix(_currentTargetingPositionOffset, _targetingDirection * _currentTargetingMagnitude,
               Share(_targetingPositionLerp, seconds));
}

// ---- Each step

Bounds ArenaLevelCameraController::Area() const {
  if (_boundsContainer) return _boundsContainer->Bounds();
  if (const auto* map = Main->Owner().GetInTree<LevelMap>()) {
    Bounds room = map->Room();
    room.max.y = room.min.y + float(map->Height()) + kAbove;
    room.min.y -= kBelow;
    return room;
  }
  throw std::runtime_error(Main->Owner().Name() + " has neither a map nor bounds for its camera");
}

void ArenaLevelCameraController::OnPhysicsStep() {
  if (!_isActive || !_playerWeaponPoint || Main->IsLevelFinished()) return;
  const float scale = Time::Scale();
  const float seconds = scale > 0 ? Time::PhysicsStep() / std::max(scale, 0.05f) : Time::PhysicsStep();
  const glm::vec3 weapon = VectorUtills::SetZ(_playerWeaponPoint->Position(), 0);
  const Bounds area = Area();
  const glm::vec3 center = VectorUtills::SetZ(area.Center(), 0), half = area.Size() / 2.f;
  const glm::vec3 way = weapon - center;
  const float length = glm::length(way);
  float ratio = 0;
  if (length > 1e-5f) {
    const glm::vec3 edge = VectorUtills::SetZ(area.ClosestPoint(center + way / length * 1000.f), 0);
    ratio = length / std::max(glm::distance(edge, center), 1e-3f);
  }
  RefreshLead(ratio, seconds);
  _cameraPoint->SetPosition(glm::mix(_lastPlayerWeaponPosition, weapon, Share(_cameraPositionLerp, seconds)));
  _lastPlayerWeaponPosition = weapon;

  const float x = std::clamp(std::abs(way.x) / half.x, 0.f, 1.f), y = std::clamp(std::abs(way.y) / half.y, 0.f, 1.f);
  const float distance = std::lerp(_cameraOffsetXByCenterOffset(x), _cameraOffsetYByCenterOffset(y), y);
  _cameraController->SetAdditionalPositionOffset(
      std::lerp(_cameraController->AdditionalPositionOffset(), distance, Share(_currentCameraOffsetLerp, seconds)));
  // Until the fight has begun the player himself is in the middle.
  if (_isStarted) _boundsShare = std::lerp(_boundsShare, 1.f, Share(_currentCameraOffsetLerp, seconds));
  CheckLevelBounds();
  _followPoint = _cameraPoint->Position() - _currentTargetingPositionOffset;
  _cameraPoint->SetPosition(_followPoint);
  _cameraController->Refresh();
  const glm::vec3 eye = _cameraController->GetTransform().Position();
  _stepBack = _eye.value_or(eye) - eye;
  _eye = eye;
}

// There are fewer steps than pictures: a camera that moved with them would halt several times a second.
void ArenaLevelCameraController::ShowBetweenSteps() {
  if (!_isActive || !_eye || Main->IsLevelFinished()) return;
  const float left = 1 - std::clamp(float(Time::Scaled() - Time::PhysicsTime()) / Time::PhysicsStep(), 0.f, 1.f);
  _cameraPoint->SetPosition(_followPoint + _stepBack * left);
  _cameraController->Refresh();
}

void ArenaLevelCameraController::MeasurePicture() {
  const Camera& camera = *_cameraController->CurrentCamera();
  const glm::vec3 eye = camera.GetTransform().Position();
  _leftDownCameraDirection = camera.ViewportToWorld({0, 0, 1}) - eye;
  _rightUpCameraDirection = camera.ViewportToWorld({1, 1, 1}) - eye;
}

// The picture stays inside the arena; one that is larger shows all of it, with the same edge on both sides. The left of
// the picture is the greater x.
void ArenaLevelCameraController::CheckLevelBounds() {
  _cameraController->Refresh();
  MeasurePicture();
  const glm::vec3 eye = _cameraController->CurrentCamera()->GetTransform().Position();
  const float depth = _cameraController->AdditionalPositionOffset() * _cameraController->Scale;
  const glm::vec3 leftDown = eye + _leftDownCameraDirection * depth, rightUp = eye + _rightUpCameraDirection * depth;
  const glm::vec3 low = glm::min(leftDown, rightUp), high = glm::max(leftDown, rightUp);
  const Bounds area = Area();
  glm::vec3 shift(0);
  for (int axis = 0; axis < 2; ++axis) {
    if (high[axis] - low[axis] >= area.max[axis] - area.min[axis])
      shift[axis] = area.Center()[axis] - (low[axis] + high[axis]) / 2;
    else if (low[axis] < area.min[axis])
      shift[axis] = area.min[axis] - low[axis];
    else if (high[axis] > area.max[axis])
      shift[axis] = area.max[axis] - high[axis];
  }
  _isLimitX = std::abs(shift.x) > 1e-3f;
  _isLimitY = std::abs(shift.y) > 1e-3f;
  _cameraPoint->SetPosition(_cameraPoint->Position() + shift * _boundsShare);
}

}  // namespace game
