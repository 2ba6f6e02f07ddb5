#include "levels/objects/obstacles/VisionTargetingObstacleExt.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/sight/VisionBase.h"
#include "characters/sight/VisionFan.h"
#include "levels/fights/LevelBase.h"
#include "levels/objects/obstacles/ObstacleBase.h"
#include "modes/stealth/level/LevelStealth.h"

namespace game {

REGISTER(VisionTargetingObstacleExt)

void VisionTargetingObstacleExt::InitializeImpl() {
  _isPlayerFounded = false;
  const auto* level = dynamic_cast<LevelBase*>(Obstacle().Level());
  _currentTarget = level ? level->Player() : nullptr;
  if (_currentTarget)
    _heard.Hear(_currentTarget->HealthComponent()->OnKilled, this, &VisionTargetingObstacleExt::TargetKilled);
  _vision->SetInfo(_fovAngle, _visionDistance);
  _vision->Initialize();
}

void VisionTargetingObstacleExt::DisposeImpl() { _currentTarget = nullptr; }

void VisionTargetingObstacleExt::Refresh(float deltaTime) {
  if (!_currentTarget || !_currentTarget->HealthComponent()->IsAlive()) return;
  _timer += deltaTime;
  const bool isDue = _timer > _refreshRate;
  if (isDue) _timer = 0;
  SwitchVisible(isDue && Obstacle().IsActive() && CanSeeTarget());
}

bool VisionTargetingObstacleExt::CanSeeTarget() const {
  return VisionFan(_fovAngle, _precision)
      .Sees(*_currentTarget, *_rootTransform, _visionDistance * _raycastDistanceCoef, _targetLayers, _allLayers);
}

void VisionTargetingObstacleExt::SwitchVisible(bool isVisible) {
  if (_isPlayerFounded || (_currentTarget && _currentTarget->IsImmortally())) return;
  IsTargetVisible.SetValue(isVisible);
  _vision->SetColorVision(isVisible);
  if (!isVisible || !_canFinish) return;
  _isPlayerFounded = true;
  auto* level = dynamic_cast<LevelStealth*>(Obstacle().Level());
  if (!level) return;
  Obstacle().Halt();
  level->FoundPlayer(*this);
}

}  // namespace game
