#include "characters/movement/PatrolController.h"

#include "characters/movement/MovementControllerBase.h"
#include "characters/movement/MovementImplementationBase.h"

namespace game {

REGISTER(PatrolController)

void PatrolController::Initialize() {
  _isActive = IsNone();
  if (!IsNone()) RefreshPatrol(_patrolPoints, _waitTime);
}

void PatrolController::Dispose() { _wait.Stop(); }

void PatrolController::RefreshPatrol(const std::vector<Ref<SceneObject>>& points, float waitTime) {
  _startPosition = _movementController->ControlPoint->Position();
  _positions.clear();
  if (!IsFacing() && _shouldAddStartPoint) _positions.push_back(_startPosition);
  for (const SceneObject* point : points)
    if (point) _positions.push_back(point->GetTransform().Position());
  if (_positions.empty()) throw std::runtime_error(Owner().PathName() + " patrols without a point");
  _currentWaitTime = waitTime;
  _isWaiting = true;
  _currentIndex = 0;
  _pathChangeValue = 1;
}

void PatrolController::AddXOffsetToPatrolPoint(float xOffset) {
  for (SceneObject* point : _patrolPoints)
    if (point) {
      Transform& place = point->GetTransform();
      VectorUtills::SetXPosition(place, place.LocalPosition().x + xOffset);
    }
  if (!IsNone()) RefreshPatrol(_patrolPoints, _waitTime);
}

void PatrolController::SetIsContinued(bool isContinued) {
  if (std::exchange(_isContinued, isContinued) != isContinued)
    _movementController->SetIsManualControlRotate(!isContinued);
}

void PatrolController::ContinuePatrol() {
  if (IsNone()) return;
  _isWaiting = false;
  SetIsContinued(true);
  _isActive = true;
  GoToNextPath(false);
}

void PatrolController::BreakPatrol() {
  if (IsNone()) return;
  SetIsContinued(false);
  _isActive = false;
  _movementController->Stop();
  _wait.Stop();
}

// At the end of the way there and back the end itself comes once more: he waits twice before he turns.
int PatrolController::NextIndex() {
  const int count = int(_positions.size());
  const int next = _currentIndex + _pathChangeValue;
  if (next >= 0 && next < count) return next;
  if (_type != EnemyPatrolType::Rewind) return next < 0 ? count - 1 : 0;
  _pathChangeValue = -_pathChangeValue;
  return next + _pathChangeValue;
}

bool PatrolController::NoteHoldUp() {
  constexpr float kStep = 0.15f, kPatience = 0.6f;
  const glm::vec3 place = _movementController->ControlPoint->Position();
  const bool walks = _movementController->MayMove() && _movementController->Implementation()->IsMoving.Value();
  _heldUp += Time::Delta();
  if (!walks || glm::distance(place, _lastPlace) > kStep) {
    _lastPlace = place;
    _heldUp = 0;
  }
  return _heldUp > kPatience;
}

void PatrolController::StayHere() {
  _startPosition = _movementController->ControlPoint->Position();
  _movementController->MoveToPoint(_startPosition, -1, false);
}

void PatrolController::GoToNextPath(bool shouldIncrement) {
  _heldUp = 0;
  if (shouldIncrement) _currentIndex = NextIndex();
  const glm::vec3 point = _positions[size_t(_currentIndex)];
  _movementController->DefaultRotationTarget = IsOverrideRotatePoint() ? _defaultRotatePoint->Position() : point;
  _movementController->RotateToDefault();
  _movementController->MoveToPoint(IsFacing() ? _startPosition : point, -1, !IsFacing());
}

void PatrolController::UpdatePatrol() {
  if (!_isActive || IsNone()) return;
  // Who only looks round may still be on his way back to his place while he does.
  if (!_movementController->IsReachMovingTarget() && NoteHoldUp()) StayHere();
  if (_isWaiting) return;
  if (IsOverrideRotatePoint()) {
    _movementController->DefaultRotationTarget = _defaultRotatePoint->Position();
    _movementController->RotateToDefault();
  }
  const bool hasArrived = _movementController->IsReachMovingTarget();
  if (hasArrived) SetIsContinued(false);
  if (IsFacing() ? !_movementController->IsReachFacingTarget() : !hasArrived) return;
  _isWaiting = true;
  _wait = Wait();
}

Task<> PatrolController::Wait() {
  co_await Seconds(double(_currentWaitTime));
  GoToNextPath(true);
  _isWaiting = false;
}

}  // namespace game
