#include "modes/arena/fighters/IArenaCharacterImplementation.h"

#include "characters/Character.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "skins/kinds/CharacterSkins.h"

namespace game {

IArenaCharacterImplementation* IArenaCharacterImplementation::Of(const Character& character) {
  return dynamic_cast<IArenaCharacterImplementation*>(character.CharacterImplementation());
}

void IArenaCharacterImplementation::SetArenaInfo(const CharacterArenaLevelSettings& settings,
                                                 const CharacterSkinReward* skin) {
  _currentInfo = settings.ColorInfo;
  if (Sprite* head = skin ? skin->Head() : nullptr) _currentInfo.AvatarSprite = head;
  _countryInfo = settings.CountryInfo;
}

void IArenaCharacterImplementation::ActiveArenaInfo() {
  ArenaCharacter().SetArenaColorInfo(_currentInfo);
  OnCharacterColorArenaInfoChange(_currentInfo);
}

}  // namespace game
