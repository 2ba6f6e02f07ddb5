/*
 * Switches a rotating obstacle's motion on and off with it, and refits a laser's beam to what it
 * meets at each physics step while on.
 */
#include "levels/objects/obstacles/LaserObstacle.h"

#include "core/scene/components/Motions.h"
#include "engine/physics/Physics.h"

namespace game {

REGISTER(RotationObstacle)
REGISTER(LaserObstacle)

void RotationObstacle::SwitchActive(bool isActive) {
  ObstacleBase::SwitchActive(isActive);
  if (_rotationComponent) _rotationComponent->SetEnabled(isActive);
}

void LaserObstacle::Start() {
  // Kept before RefreshLaser overwrites it; its x and y stay the beam's thickness.
  _defaultLaserColliderScale = _laserRoot->LocalScale();
  ObstacleBase::Start();
}

void LaserObstacle::OnPhysicsStep() {
  if (IsActive()) RefreshLaser();
}

void LaserObstacle::RefreshLaser() {
  const glm::vec3 from = _laserPoint->Position(), forward = _laserPoint->Forward();
  // Starts one unit ahead, so nothing nearer stops the beam.
  const auto hit = Physics::Ray(from + forward, forward, _distance, _layerMask);
  const float distance = hit ? glm::distance(from, hit->point) : _distance;
  if (_effectPoint) _effectPoint->SetPosition(from + forward * distance);
  // The beam is centred on its root: 6 long, it has its middle 3 ahead.
  _laserRoot->SetPosition(from + forward * (distance / 2));
  _laserRoot->SetLocalScale({_defaultLaserColliderScale.x, _defaultLaserColliderScale.y, distance});
}

}  // namespace game
