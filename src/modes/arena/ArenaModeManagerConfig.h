#pragma once
#include "engine/maths/Curve.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

class CommonTutorialConfig;

/// When the arena is there, when it is open, and how it begins.
class ArenaModeManagerConfig : public Asset {
  FIELDS(ArenaModeManagerConfig, Asset, ShowArenaTutorial, ShowButtonConditions, ActiveArenaConditions,
         PauseFactorByFights)
 public:
  Ref<CommonTutorialConfig> ShowArenaTutorial;  // the first fight is an easy one until the player has had it
  Conditions ShowButtonConditions;
  Conditions ActiveArenaConditions;
  /// Stretches the pauses of all opponents, by the number of fights that the player has behind him.
  Curve PauseFactorByFights = Curve::Constant(1);
};

}  // namespace game
