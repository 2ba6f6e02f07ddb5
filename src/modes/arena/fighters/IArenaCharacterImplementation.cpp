#include "modes/arena/fighters/IArenaCharacterImplementation.h"

#include "characters/Character.h"
#include "characters/behaviour/CharacterImplementation.h"

namespace game {

IArenaCharacterImplementation* IArenaCharacterImplementation::Of(const Character& character) {
  return dynamic_cast<IArenaCharacterImplementation*>(character.CharacterImplementation());
}

void IArenaCharacterImplementation::SetArenaInfo(const CharacterArenaLevelSettings& settings) {
  _currentInfo = settings.ColorInfo;
  _countryInfo = settings.CountryInfo;
}

void IArenaCharacterImplementation::ActiveArenaInfo() {
  ArenaCharacter().SetArenaColorInfo(_currentInfo);
  OnCharacterColorArenaInfoChange(_currentInfo);
}

}  // namespace game
