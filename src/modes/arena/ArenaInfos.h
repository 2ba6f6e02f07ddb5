#pragma once
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"
#include "engine/render/particles/ParticleSystem.h"
#include "engine/text/Sprite.h"
#include "levels/model/CommonLevelInfoImpl.h"

namespace game {

class CharacterSkinReward;
class WeaponSkinReward;

/// The colour of a fighter, and what he looks like in it.
struct CharacterColorArenaInfo {
  VALUE(CharacterColorArenaInfo, TeleportCharacterEffect, TeleportLineEffect, CharacterColor, AvatarSprite)
  Ref<ParticleSystem> TeleportCharacterEffect;
  Ref<ParticleSystem> TeleportLineEffect;
  Color CharacterColor;
  Ref<Sprite> AvatarSprite;
};

/// Who he says he is.
struct CharacterCountryInfo {
  std::string Name;
  Ref<Sprite> Country;  // a flag; the player has none
};

struct CharacterArenaLevelSettings {
  CharacterColorArenaInfo ColorInfo;
  CharacterCountryInfo CountryInfo;
};

struct EnemyArenaLevelSettings : CharacterArenaLevelSettings {
  Ref<CharacterSkinReward> Skin;
  Ref<WeaponSkinReward> Weapon;
};

/// How many opponents an arena has.
class ArenaLevelInfoImpl : public CommonLevelInfoImpl {
  FIELDS(ArenaLevelInfoImpl, CommonLevelInfoImpl, EnemiesCount)
 public:
  MinMaxInt EnemiesCount{2, 2};  // both ends may come

 protected:
  void RefreshImpl(const CommonLocationsSettings& asset, const CommonLocationInfo& location,
                   CommonLevelInfo& levelInfo) override;
};

/// Names and flags from which opponents are made up.
class CharacterCountrySettings : public Asset {
  FIELDS(CharacterCountrySettings, Asset, _names, _availableCountries)
 public:
  CharacterCountryInfo RandomInfo() const { return {RandomName(), RandomCountry()}; }
  std::string RandomName() const { return _names.empty() ? "" : Random::Element(_names); }
  Sprite* RandomCountry() const {
    return _availableCountries.empty() ? nullptr : Random::Element(_availableCountries).Get();
  }
  const std::vector<std::string>& Names() const { return _names; }
  /// With different names; fewer when there are fewer.
  std::vector<CharacterCountryInfo> RandomInfos(int count) const;
  Sprite* CountryByName(std::string_view spriteName) const;

 private:
  std::vector<std::string> _names;
  std::vector<Ref<Sprite>> _availableCountries;
};

}  // namespace game
