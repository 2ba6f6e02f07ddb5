#pragma once
#include "core/values/ChangeableValue.h"
#include "engine/assets/Layers.h"
#include "levels/objects/obstacles/ObstacleExtBase.h"

namespace game {

class Character;
class VisionBase;

/// Looks out for the player, by rays all over its field of view. In a stealth level he has lost when it sees him.
class VisionTargetingObstacleExt : public ObstacleExtBase {
  FIELDS(VisionTargetingObstacleExt, ObstacleExtBase, _vision, _rootTransform, _visionDistance, _raycastDistanceCoef,
         _fovAngle, _targetLayers, _allLayers, _canFinish, _precision, _refreshRate)
 public:
  ChangeableValue<bool> IsTargetVisible;

  void Refresh(float deltaTime) override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  bool CanSeeTarget() const;
  void SwitchVisible(bool isVisible);
  void TargetKilled() { SwitchVisible(false); }

  Ref<VisionBase> _vision;  // the cone that the player sees
  Ref<Transform> _rootTransform;
  float _visionDistance = 4.5f;
  float _raycastDistanceCoef = 1;  // of that, it really sees
  float _fovAngle = 40;            // degrees
  LayerMask _targetLayers, _allLayers;
  bool _canFinish = true;
  int32_t _precision = 60;  // rays
  float _refreshRate = 0;   // seconds

  Ref<Character> _currentTarget;
  float _timer = 0;
  bool _isPlayerFounded = false;
};

}  // namespace game
