#pragma once
#include "core/Engine.h"

namespace game {

/// What frames a whole level at its front. It sinks out of the picture when the camera comes near, where it would cover
/// the one who is looked at.
class NearScenery : public Component {
  FIELDS(NearScenery, Component, _sunkAt, _upFrom, _depth)
 public:
  void OnLateFrame() override;

 private:
  // Distances of the camera from the plane of the figures.
  float _sunkAt = 14;
  float _upFrom = 20;
  float _depth = 4;
};

}  // namespace game
