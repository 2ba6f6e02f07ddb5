#pragma once
#include "characters/weapons/WeaponInputInfo.h"
#include "core/events/Listeners.h"
#include "engine/loop/Task.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Curve.h"
#include "levels/camera/LevelCameraController.h"

namespace game {

class PlayerCharacterImplementation;

/// Follows the player's weapon through the arena, looks ahead where he aims, and steps back near the edges. What it
/// shows ends at the arena's bounds.
class ArenaLevelCameraController : public LevelCameraControllerBase {
  FIELDS(ArenaLevelCameraController, LevelCameraControllerBase, _cameraOffsetXByCenterOffset,
         _cameraOffsetYByCenterOffset, _cameraOffsetLerp, _cameraPositionLerp,
         _canBlockAllAxisTargetingOffsetAtCameraLimit, _canBlockAxisTargetingOffsetAtCameraLimit,
         _targetingOffsetByCenterOffset, _targetingMagnitudeSpeed, _targetingPositionLerp, _resetTargetingLerp,
         _startCameraOffset, _startCameraOffsetLerp, _startDuration)
 public:
  void OnPhysicsStep() override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Follow(Character& player);
  void SetupCamera(const std::string& cameraType);
  Task<> StartLater();
  void Start();
  void MeasurePicture();
  void SwitchInputActivity(bool isActive);
  void Aim(const WeaponInputInfo& info);
  void PlayerKilled(Character& player);
  void PlayerRevived(Character& player);
  Bounds Area() const;
  void RefreshLead(float ratio, float seconds);
  void CheckLevelBounds();
  void ShowBetweenSteps();

  // By how far from the middle of the arena the weapon is, 0 to 1.
  Curve _cameraOffsetXByCenterOffset = Curve::Constant(28), _cameraOffsetYByCenterOffset = Curve::Constant(28);
  // All of these are parts of the way that is left, a second.
  float _cameraOffsetLerp = 3;
  float _cameraPositionLerp = 6;  // of the last step only, so the camera never falls behind
  bool _canBlockAllAxisTargetingOffsetAtCameraLimit = false;
  bool _canBlockAxisTargetingOffsetAtCameraLimit = true;
  Curve _targetingOffsetByCenterOffset = Curve::Constant(0);
  float _targetingMagnitudeSpeed = 6;
  float _targetingPositionLerp = 6;
  float _resetTargetingLerp = 6;
  float _startCameraOffset = 16;
  float _startCameraOffsetLerp = 3;
  float _startDuration = 1;

  Ref<PlayerCharacterImplementation> _playerImpl;
  Ref<Transform> _playerWeaponPoint;
  bool _isStarted = false, _isTargeting = false, _isActive = false, _isLimitX = false, _isLimitY = false;
  glm::vec3 _targetingDirection{0};
  float _targetingMagnitude = 0;
  glm::vec3 _leftDownCameraDirection{0}, _rightUpCameraDirection{0};  // to the corners of the picture, at depth 1
  glm::vec3 _currentTargetingPositionOffset{0};
  float _currentTargetingMagnitude = 0;
  float _currentCameraOffsetLerp = 0;
  glm::vec3 _lastPlayerWeaponPosition{0};
  glm::vec3 _followPoint{0};      // where the last step has put the camera point
  std::optional<glm::vec3> _eye;  // and the camera; none before the first step
  glm::vec3 _stepBack{0};         // from there to where it was before
  float _boundsShare = 0;         // how much the arena's bounds count by now
  Task<> _start;
  Listeners _heard;
  Listeners _followed;  // heard of the player whom it follows
};

}  // namespace game
