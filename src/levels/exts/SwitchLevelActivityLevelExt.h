#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

/// Switches the level's camera rig and scenery, for places that bring their own.
class SwitchLevelActivityLevelExt : public CommonLevelExt {
  FIELDS(SwitchLevelActivityLevelExt, CommonLevelExt)
 public:
  void SwitchLevelActivity(bool isActive);
};

}  // namespace game
