#include "levels/objects/obstacles/PendulumObstacle.h"

#include <numbers>

namespace game {

REGISTER(PendulumObstacle)
REGISTER(PendulumWithDelayedObstacle)

namespace {

/// So many degrees further about the own z.
glm::quat PendulumRotation(const glm::quat& rotation, float degrees) {
  return rotation * glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1));
}

}  // namespace

// ---- PendulumObstacle

void PendulumObstacle::Start() {
  ObstacleBase::Start();
  _qStart = PendulumRotation(GetTransform().Rotation(), _angle);
  _qEnd = PendulumRotation(GetTransform().Rotation(), -_angle);
  BeginLater();
}

Task<> PendulumObstacle::BeginLater() {
  co_await Seconds(double(_startDelay));
  _work = true;
}

void PendulumObstacle::Dispose() {
  ObstacleBase::Dispose();
  Tasks::StopAll(*this);
}

void PendulumObstacle::OnFrame() {
  ObstacleBase::OnFrame();
  if (!IsActive() || !_work) return;
  if (!_working) return DrawBack();
  _startTime += Time::Delta();
  const float part = (std::sin(_startTime * _speed + std::numbers::pi_v<float> / 2) + 1) / 2;
  GetTransform().SetRotation(glm::normalize(_qStart * (1 - part) + _qEnd * part));
}

void PendulumObstacle::DrawBack() {
  constexpr float kNear = 0.1f, kDegreesPerSecond = 60;  // for each unit of speed
  const glm::quat now = GetTransform().Rotation();
  const float left = glm::degrees(2 * std::acos(std::min(1.f, std::abs(glm::dot(now, _qEnd)))));
  const float step = _speed * kDegreesPerSecond * Time::Delta();
  _working = left - step < kNear;
  GetTransform().SetRotation(_working ? _qEnd : glm::slerp(now, _qEnd, step / left));
}

// ---- PendulumWithDelayedObstacle

void PendulumWithDelayedObstacle::Start() {
  if (!_root) _root = &GetTransform();
  _rest = _root->LocalRotation();
  SetAngle(_angle);
  ObstacleBase::Start();
}

void PendulumWithDelayedObstacle::SwitchActive(bool isActive) {
  ObstacleBase::SwitchActive(isActive);
  if (isActive)
    GoToNext();
  else
    Halt();
}

void PendulumWithDelayedObstacle::Dispose() {
  ObstacleBase::Dispose();
  Halt();
}

void PendulumWithDelayedObstacle::GoToNext() {
  Halt();
  _isLeft = !_isLeft;
  _currentTweenet = Tween::To(this, &PendulumWithDelayedObstacle::Angle, &PendulumWithDelayedObstacle::SetAngle,
                              _isLeft ? -_angle : _angle, double(1 / _speed))
                        .Ease(_ease)
                        .OnComplete({this, [this] { _delayedRoutine = NextAfterDelay(); }});
}

Task<> PendulumWithDelayedObstacle::NextAfterDelay() {
  co_await Seconds(double(_delay));
  GoToNext();
}

void PendulumWithDelayedObstacle::Halt() {
  _currentTweenet.Kill();
  _delayedRoutine.Stop();
}

void PendulumWithDelayedObstacle::SetAngle(const float& angle) {
  _currentAngle = angle;
  _root->SetLocalRotation(PendulumRotation(_rest, angle));
}

}  // namespace game
