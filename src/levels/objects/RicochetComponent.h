#pragma once
#include "engine/assets/Layers.h"
#include "engine/physics/Collision.h"

namespace game {

/// What hits its surface flies off as light does from a mirror.
class RicochetComponent : public Component {
  FIELDS(RicochetComponent, Component, _velocityCoef, _targetLayers)
 public:
  void OnCollisionEnter(const Collision& collision) override;

 private:
  float _velocityCoef = 1;  // of the speed, is left
  LayerMask _targetLayers{0};
};

}  // namespace game
