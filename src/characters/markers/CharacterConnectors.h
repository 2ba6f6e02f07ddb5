#pragma once
#include "levels/markers/WocConnectorBase.h"

namespace game {

class Character;

/// The characters of a level that have a mark.
class CharacterWorldObjectConnector : public WocConnector<Character> {
  FIELDS(CharacterWorldObjectConnector, WocConnectorBase)
};

/// The player, for the arrow of his aim.
class PlayerConnector : public WocConnector<Character> {
  FIELDS(PlayerConnector, WocConnectorBase)
};

}  // namespace game
