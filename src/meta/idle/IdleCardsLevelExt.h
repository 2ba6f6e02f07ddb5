#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

/// Lets the player's cards "Force" and "Speed" count in this level: his hits push harder, and his throws fly faster.
class IdleCardsLevelExt : public CommonLevelExt {
  FIELDS(IdleCardsLevelExt, CommonLevelExt)
 public:
  void StartLevel() override;
};

}  // namespace game
