#include "levels/locations/CommonLocationsSettings.h"

#include "core/collections/ListUtills.h"
#include "engine/text/Sprite.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(CommonLocationInfoImpl)
REGISTER(CommonLocationInfo)
REGISTER(CommonLocationsSettings)

CommonLevelInfo* CommonLocationInfo::LevelByIndex(int index) const {
  return LevelInfos[size_t(ListUtills::ClampIndexByRemainder(LevelInfos, index))].get();
}

void CommonLocationInfo::Refresh(int& number, int locationIndex) {
  Index = locationIndex;
  for (size_t i = 0; i < LevelInfos.size(); ++i) LevelInfos[i]->Refresh(++number, int(i));
}

void CommonLocationsSettings::OnLoaded() {
  for (const Locations* list : {&_tutorialLocationInfos, &_locationInfos})
    for (const auto& location : *list)
      if (location->LevelInfos.empty())
        throw std::runtime_error("the location \"" + location->LocationName + "\" has no levels");
  if (_locationInfos.empty()) throw std::runtime_error("there are no locations");
  if (!_providerCreator) _providerCreator = std::make_unique<DefaultLevelProviderCreateImpl>();
  RefreshLocations();
}

void CommonLocationsSettings::RefreshLocations() {
  int number = 0, index = 0;
  for (const Locations* list : {&_tutorialLocationInfos, &_locationInfos})
    for (const auto& location : *list) location->Refresh(number, index++);
}

LevelProvider& CommonLocationsSettings::Provider() { return LevelsManager::Instance().ProviderByConfig(*this); }

namespace {

int Count(const CommonLocationsSettings::Locations& list) {
  int count = 0;
  for (const auto& location : list) count += int(location->LevelInfos.size());
  return count;
}

}  // namespace

int CommonLocationsSettings::TutorialLevelsCount() const { return Count(_tutorialLocationInfos); }
int CommonLocationsSettings::LevelsCount() const { return TutorialLevelsCount() + Count(_locationInfos); }

CommonLocationInfo* CommonLocationsSettings::CurrentLocation() {
  LevelProviderSave& save = Provider().Save();
  while (true) {
    CommonLocationInfo* location = LocationByIndex(save.CurrentLocationIndex);
    if (save.CurrentLocationLevelIndex < int(location->LevelInfos.size())) return location;
    save.CurrentLocationLevelIndex = 0;
    ++save.CurrentLocationIndex;
    ++save.CompletedLocationCount;
  }
}

CommonLocationInfo* CommonLocationsSettings::NextLocation() {
  return LocationByIndex(Provider().Save().CurrentLocationIndex + 1);
}

bool CommonLocationsSettings::IsTutorialSequence() { return IsTutorialIndex(Provider().Save().CurrentLocationIndex); }

CommonLocationInfo* CommonLocationsSettings::LocationByIndex(int index) const {
  index = std::max(index, 0);
  if (IsTutorialIndex(index)) return _tutorialLocationInfos[size_t(index)].get();
  index -= int(_tutorialLocationInfos.size());
  return _locationInfos[size_t(ListUtills::ClampIndexByRemainder(_locationInfos, index))].get();
}

int CommonLocationsSettings::LevelNumber(const CommonLocationInfo* location, const CommonLevelInfo* level) const {
  int before = 0;
  for (const Locations* list : {&_tutorialLocationInfos, &_locationInfos})
    for (const auto& one : *list) {
      if (one.get() == location)
        for (size_t i = 0; i < one->LevelInfos.size(); ++i)
          if (one->LevelInfos[i].get() == level) return before + int(i) + 1;
      before += int(one->LevelInfos.size());
    }
  return before + 1;
}

CommonLocationsSettings::Found CommonLocationsSettings::LevelInfoByNumber(int number) const {
  const int total = TutorialLevelsCount() + LevelsCount();
  while (true) {
    if (number > total) number = total == 1 ? 1 : number % total;
    if (number >= 1) break;
    number = total - number;
  }
  for (const Locations* list : {&_tutorialLocationInfos, &_locationInfos})
    for (const auto& location : *list)
      for (const auto& level : location->LevelInfos)
        if (level->Number == number) return {level.get(), location.get()};
  return {};
}

CommonLocationsSettings::Found CommonLocationsSettings::LevelInfoByName(const std::string& name) const {
  for (const Locations* list : {&_locationInfos, &_tutorialLocationInfos})
    for (const auto& location : *list)
      for (const auto& level : location->LevelInfos)
        if (level->Name == name) return {level.get(), location.get()};
  return {};
}

}  // namespace game
