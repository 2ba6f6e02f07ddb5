#include "levels/exts/SpawnLevelExt.h"

namespace game {

REGISTER(SpawnLevelExt)

}  // namespace game
