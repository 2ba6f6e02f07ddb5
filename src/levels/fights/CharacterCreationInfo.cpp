#include "levels/fights/CharacterCreationInfo.h"

#include "characters/Character.h"

namespace game {

REGISTER(CharacterCreationInfo)
REGISTER(EnemyCreationInfo)
REGISTER(PlayerCreationInfo)

}  // namespace game
