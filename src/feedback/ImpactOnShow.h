#pragma once
#include "feedback/GameImpactInfo.h"

namespace game {

/// Makes an effect or a switched part of the level heard and felt each time it appears.
class ImpactOnShow : public Component {
  FIELDS(ImpactOnShow, Component, _impact)
 public:
  void OnEnabled() override { _impact.Impact(); }

 private:
  GameImpactInfo _impact;
};

}  // namespace game
