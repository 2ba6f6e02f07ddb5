#include "modes/arena/ArenaInfos.h"

#include "levels/locations/CommonLevelInfo.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(ArenaLevelInfoImpl)
REGISTER(CharacterCountrySettings)

void ArenaLevelInfoImpl::RefreshImpl(const CommonLocationsSettings&, const CommonLocationInfo&,
                                     CommonLevelInfo& levelInfo) {
  const CommonLevel* level = levelInfo.Load();
  if (const auto* source = level ? dynamic_cast<const ArenaLevelInfoImpl*>(level->LevelInfoImpl()) : nullptr)
    EnemiesCount = source->EnemiesCount;
}

std::vector<CharacterCountryInfo> CharacterCountrySettings::RandomInfos(int count) const {
  std::vector<std::string> names = _names;
  std::vector<CharacterCountryInfo> infos;
  for (int i = 0; i < std::min(count, int(names.size())); ++i) {
    std::swap(names[size_t(i)], names[size_t(Random::Range(i, int(names.size())))]);
    infos.push_back({names[size_t(i)], RandomCountry()});
  }
  return infos;
}

Sprite* CharacterCountrySettings::CountryByName(std::string_view spriteName) const {
  for (Sprite* country : _availableCountries)
    if (country && std::string_view(country->Name()).ends_with(spriteName)) return country;
  return nullptr;
}

}  // namespace game
