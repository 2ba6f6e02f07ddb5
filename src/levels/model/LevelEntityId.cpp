#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(LevelEntityId)

}  // namespace game
