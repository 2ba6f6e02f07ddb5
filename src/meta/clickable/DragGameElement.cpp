#include "meta/clickable/DragGameElement.h"

#include "engine/physics/Collider.h"

namespace game {

REGISTER(CommonClickableGameElementDragImplementation)

void CommonClickableGameElementDragImplementation::Initialize() {
  CommonClickableGameElementImplementation::Initialize();
  _currentMovingAcceleration = _movingAcceleration;
}

void CommonClickableGameElementDragImplementation::Down() {
  _startDragImpact.Impact();
  TargetPosition = GetTransform().Position();
  if (_collider) _collider->SetEnabled(false);
  StartDragging();
  OnDown();
}

void CommonClickableGameElementDragImplementation::Up() {
  _stopDragImpact.Impact();
  StopDragging();
  Complete();
  if (_collider) _collider->SetEnabled(true);
  OnUp();
}

void CommonClickableGameElementDragImplementation::StopDragging() {
  _isSpecificTarget = false;
  ClickableGameElement().SetShouldTrackClick(true);
  _currentMovingAcceleration = _movingAcceleration;
  _isDragging = false;
}

void CommonClickableGameElementDragImplementation::MoveTo(const ClickableGameElementMoveInfo& moveInfo) {
  StartDragging();
  ClickableGameElement().SetShouldTrackClick(moveInfo.ShouldTrackClick);
  _currentMovingAcceleration = moveInfo.Acceleration;
  _specificAccuracy = moveInfo.Accuracy;
  TargetPosition = moveInfo.Position;
  _isSpecificTarget = true;
}

void CommonClickableGameElementDragImplementation::OnFrame() {
  if (!_isDragging) return;
  if (_isSpecificTarget) {
    const glm::vec3 left = glm::abs(TargetPosition - GetTransform().Position());
    if (std::max({left.x, left.y, left.z}) < _specificAccuracy) {
      StopDragging();
      if (ClickableGameElement().IsDown()) StartDragging();
    }
  }
  if (!_isSpecificTarget && ClickableGameElement().IsDown()) FollowPointer();
  const glm::vec3 position = GetTransform().Position();
  const float part = std::min(_currentMovingAcceleration * TimeUtils::DeltaTime(_updateType), 1.f);
  GetTransform().SetPosition(position + (TargetPosition - position) * part);
}

void CommonClickableGameElementDragImplementation::FollowPointer() {
  _lastMousePosition = _lastRaycastPosition = ScenePointer::Position();
  if (_shouldRaycastWithOffset) _lastRaycastPosition += glm::vec2(_movingOffset);
  _lastRay = ClickableGameElement().ClickCamera->ScreenRay(_lastRaycastPosition);
  TargetPosition = _lastRay.from + _lastRay.direction * _movingRayOffset;
  if (!_shouldRaycastWithOffset) TargetPosition += _movingOffset;
  OnDragging();
}

}  // namespace game
