#pragma once
#include "engine/tween/Tween.h"
#include "levels/objects/obstacles/ObstacleBase.h"

namespace game {

/// Hangs and swings for ever.
class PendulumObstacle : public ObstacleBase {
  FIELDS(PendulumObstacle, ObstacleBase, _angle, _speed, _startDelay)
 public:
  void Dispose() override;
  void OnFrame() override;

 protected:
  void Start() override;

 private:
  Task<> BeginLater();
  void DrawBack();

  float _angle = 90;      // degrees to each side
  float _speed = 1.5f;    // radians of the swing in a second
  float _startDelay = 0;  // seconds

  glm::quat _qStart{1, 0, 0, 0}, _qEnd{1, 0, 0, 0};
  float _startTime = 0;
  bool _work = false;     // it is drawn back to where the swing begins
  bool _working = false;  // it swings
};

/// Swings from one side to the other, and rests at each.
class PendulumWithDelayedObstacle : public ObstacleBase {
  FIELDS(PendulumWithDelayedObstacle, ObstacleBase, _angle, _speed, _ease, _delay, _root)
 public:
  void SwitchActive(bool isActive) override;
  void Halt() override;
  void Dispose() override;

 protected:
  void Start() override;

 private:
  void GoToNext();
  Task<> NextAfterDelay();
  void SetAngle(const float& angle);
  float Angle() const { return _currentAngle; }

  float _angle = 90;    // degrees to each side
  float _speed = 1.5f;  // swings in a second
  Ease _ease = Ease::InOutSine;
  float _delay = 0.5f;   // seconds
  Ref<Transform> _root;  // its own object, when unset

  glm::quat _rest{1, 0, 0, 0};
  float _currentAngle = 0;
  bool _isLeft = false;
  Tween _currentTweenet;
  Task<> _delayedRoutine;
};

}  // namespace game
