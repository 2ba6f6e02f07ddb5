#pragma once
#include "core/time/TimeUtils.h"
#include "engine/render/Camera.h"
#include "feedback/GameImpactInfo.h"
#include "meta/clickable/ClickableGameElement.h"

namespace engine {
class Collider;
}

namespace game {

/// A way that a dragged object is to go by itself.
struct ClickableGameElementMoveInfo {
  glm::vec3 Position{0};
  float Acceleration = 10;
  bool ShouldTrackClick = false;  // the player may take it on the way
  float Accuracy = 0.01f;
};

/// Follows the finger.
class CommonClickableGameElementDragImplementation : public CommonClickableGameElementImplementation {
  FIELDS(CommonClickableGameElementDragImplementation, CommonClickableGameElementImplementation, _movingAcceleration,
         _movingOffset, _movingRayOffset, _collider, _updateType, _startDragImpact, _stopDragImpact,
         _shouldRaycastWithOffset)
 public:
  Event<> OnDragging;
  Event<> OnUp;
  Event<> OnDown;

  glm::vec3 TargetPosition{0};
  const Camera::Ray& LastRay() const { return _lastRay; }
  const glm::vec2& LastMousePosition() const { return _lastMousePosition; }
  const glm::vec2& LastRaycastPosition() const { return _lastRaycastPosition; }

  void StartDragging() { _isDragging = true; }
  void StopDragging();
  void MoveTo(const ClickableGameElementMoveInfo& moveInfo);
  void SetDefaultPosition() { GetTransform().SetPosition(_startPosition); }
  void RememberStartPoint(const glm::vec3& point) { _startPosition = point; }

  void Initialize() override;
  void Down() override;
  void Up() override;
  void OnFrame() override;

 private:
  void FollowPointer();

  float _movingAcceleration = 10;  // part of the way a second
  glm::vec3 _movingOffset{0};      // on the screen, or in the world
  float _movingRayOffset = 10;     // from the camera
  Ref<Collider> _collider;         // off while it is dragged
  TimeUpdateType _updateType = TimeUpdateType::Unscaled;
  GameImpactInfo _startDragImpact;
  GameImpactInfo _stopDragImpact;
  bool _shouldRaycastWithOffset = true;

  bool _isDragging = false;
  glm::vec3 _startPosition{0};
  float _currentMovingAcceleration = 0;
  float _specificAccuracy = 0;
  bool _isSpecificTarget = false;
  Camera::Ray _lastRay;
  glm::vec2 _lastMousePosition{0};
  glm::vec2 _lastRaycastPosition{0};
};

}  // namespace game
