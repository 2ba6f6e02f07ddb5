#pragma once
#include "modes/arena/ArenaInfos.h"

namespace game {

class Character;

/// What both kinds of fighters in an arena are: somebody with a name, a flag and a colour.
class IArenaCharacterImplementation {
 public:
  virtual ~IArenaCharacterImplementation() = default;

  Event<const CharacterColorArenaInfo&> OnCharacterColorArenaInfoChange;

  const CharacterCountryInfo& CountryInfo() const { return _countryInfo; }
  const CharacterColorArenaInfo& CurrentInfo() const { return _currentInfo; }
  Sprite* AvatarImage() const { return _currentInfo.AvatarSprite; }

  /// His picture is the head of his skin, or that of his colour when it has none.
  void SetArenaInfo(const CharacterArenaLevelSettings& settings, const CharacterSkinReward* skin);
  /// Gives the fighter his colour.
  void ActiveArenaInfo();

  /// None for a character that doesn't belong into an arena.
  static IArenaCharacterImplementation* Of(const Character& character);

 protected:
  virtual Character& ArenaCharacter() const = 0;

 private:
  CharacterCountryInfo _countryInfo;
  CharacterColorArenaInfo _currentInfo;
};

}  // namespace game
