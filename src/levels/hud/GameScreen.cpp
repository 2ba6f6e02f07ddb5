#include "levels/hud/GameScreen.h"

namespace game {

REGISTER(GameScreen)

}  // namespace game
