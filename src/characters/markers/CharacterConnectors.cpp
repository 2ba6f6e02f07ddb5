#include "characters/markers/CharacterConnectors.h"

#include "characters/Character.h"

namespace game {

REGISTER(CharacterWorldObjectConnector)
REGISTER(PlayerConnector)

}  // namespace game
