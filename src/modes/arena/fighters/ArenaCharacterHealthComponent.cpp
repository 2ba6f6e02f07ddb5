#include "modes/arena/fighters/ArenaCharacterHealthComponent.h"

#include "modes/arena/fighters/IArenaCharacterImplementation.h"

namespace game {

REGISTER(ArenaCharacterHealthComponent)

void ArenaCharacterHealthComponent::Initialize(Character& character) {
  CharacterHealthComponent::Initialize(character);
  _arenaCharacterImplementation = IArenaCharacterImplementation::Of(character);
}

Color ArenaCharacterHealthComponent::CharacterColor() const {
  return _arenaCharacterImplementation ? _arenaCharacterImplementation->CurrentInfo().CharacterColor
                                       : CharacterHealthComponent::CharacterColor();
}

}  // namespace game
