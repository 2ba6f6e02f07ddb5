#pragma once
#include "levels/hud/GameScreen.h"

namespace game {

/// Over a fight in an arena.
class GameScreenArena : public GameScreen {
  FIELDS(GameScreenArena, GameScreen)
};

}  // namespace game
