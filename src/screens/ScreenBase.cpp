#include "screens/ScreenBase.h"

namespace game {

REGISTER(ScreenBase)

}  // namespace game
