#pragma once
#include <deque>

#include "modes/arena/ArenaInfos.h"

namespace game {

/// Makes up the opponents of each fight: nobody looks like the player, like another one, or like anybody of the fight
/// before.
class ArenaOpponents {
 public:
  void Fill(const std::vector<Ref<CharacterSkinReward>>& skins, const std::vector<Ref<WeaponSkinReward>>& weapons);

  struct Source {
    std::vector<CharacterColorArenaInfo>& Colors;  // shuffled here
    const CharacterCountrySettings& Countries;
    Ref<const CharacterSkinReward> PlayerSkin;
    Ref<const WeaponSkinReward> PlayerWeapon;
  };
  /// Fails with a clear message when the source is too small.
  std::vector<EnemyArenaLevelSettings> Draw(int count, const Source& source);

 private:
  struct Set {
    std::vector<Ref<CharacterSkinReward>> Skins;
    std::vector<Ref<WeaponSkinReward>> Weapons;
  };
  Set _free;
  std::deque<Set> _used;  // by the last fight
};

}  // namespace game
