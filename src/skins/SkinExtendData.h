#pragma once
#include "core/values/ChangeableValue.h"

namespace game {

/// What is saved of one copy of a skin. Its address stays the same as long as the game runs.
class SkinExtendData : public Object {
  FIELDS(SkinExtendData, Object, Index, IsNewSkin)
 public:
  static constexpr int32_t LockedIndex = -1;

  int32_t Index = LockedIndex;  // among the copies of the same skin; below 0: the player has none
  ChangeableValue<bool> IsNewSkin;
};

}  // namespace game
