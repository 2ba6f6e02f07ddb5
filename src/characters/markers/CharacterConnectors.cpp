#include "characters/markers/CharacterConnectors.h"

namespace game {

REGISTER(CharacterWorldObjectConnectorUiElement)
REGISTER(CharacterWorldObjectConnector)
REGISTER(PlayerConnector)

}  // namespace game
