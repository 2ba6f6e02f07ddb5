#include "screens/MenuScreen.h"

namespace game {

REGISTER(MenuScreen)

}  // namespace game
