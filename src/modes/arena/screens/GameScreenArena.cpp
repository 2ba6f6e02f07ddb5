#include "modes/arena/screens/GameScreenArena.h"

namespace game {

REGISTER(GameScreenArena)

}  // namespace game
