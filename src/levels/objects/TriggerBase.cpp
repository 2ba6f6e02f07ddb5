#include "levels/objects/TriggerBase.h"

#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(TriggerBase)

}  // namespace game
