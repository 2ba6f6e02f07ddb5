#pragma once
#include "engine/assets/Layers.h"
#include "levels/objects/obstacles/ObstacleBase.h"

namespace game {

class AutoRotationComponent;

/// Turns as long as it is on.
class RotationObstacle : public ObstacleBase {
  FIELDS(RotationObstacle, ObstacleBase, _rotationComponent)
 public:
  void SwitchActive(bool isActive) override;

 private:
  Ref<AutoRotationComponent> _rotationComponent;
};

/// A beam up to the first thing in its way.
class LaserObstacle : public ObstacleBase {
  FIELDS(LaserObstacle, ObstacleBase, _distance, _laserRoot, _laserPoint, _layerMask, _effectPoint)
 public:
  void OnPhysicsStep() override;

 protected:
  void Start() override;

 private:
  void RefreshLaser();

  float _distance = 20;         // at most
  Ref<Transform> _laserRoot;    // the beam: 1 long, along its forward axis, and stretched
  Ref<Transform> _laserPoint;   // where it begins; it shines forward
  Ref<Transform> _effectPoint;  // where it ends
  LayerMask _layerMask{0};
  glm::vec3 _defaultLaserColliderScale{1};
};

}  // namespace game
