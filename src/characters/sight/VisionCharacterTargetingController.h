#pragma once
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "characters/sight/VisionFan.h"
#include "engine/assets/Layers.h"

namespace game {

/// Sees the player with a fan of rays, as its cone on the screen shows it.
class VisionCharacterTargetingController : public CharacterTargetingControllerBase {
  FIELDS(VisionCharacterTargetingController, CharacterTargetingControllerBase, _rootTransform, _visionDistance,
         _raycastDistanceCoef, _fovAngle, _targetLayers, _allLayers, _precision, _refreshRate)
 public:
  float VisionDistance() const override { return _visionDistance; }
  float FovAngle() const override { return _fovAngle; }

  void Initialize() override;
  void Dispose() override;

  void OnFrame() override;

 private:
  Ref<Transform> _rootTransform;  // its own one, when unset
  float _visionDistance = 4.5f;
  float _raycastDistanceCoef = 1;
  float _fovAngle = 50;
  LayerMask _targetLayers{0};
  LayerMask _allLayers{0};
  int32_t _precision = 60;
  float _refreshRate = 0;  // seconds; between two looks nobody is seen

  VisionFan _fan;
  float _timer = 0;
};

}  // namespace game
