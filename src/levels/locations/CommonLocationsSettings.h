#pragma once
#include "engine/assets/Asset.h"
#include "levels/locations/CommonLocationInfo.h"
#include "levels/provider/LevelProviderCreateImpl.h"

namespace game {

/// The levels of one provider, by location: tutorial locations are played once and first, the others in a loop.
class CommonLocationsSettings : public Asset {
  FIELDS(CommonLocationsSettings, Asset, _providerKey, _countAnalyticsName, _tutorialLocationInfos, _locationInfos,
         _useAnotherCounterForBonusLevel, _providerCreator)
 public:
  using Locations = std::vector<std::unique_ptr<CommonLocationInfo>>;

  const std::string& ProviderKey() const { return _providerKey; }
  const std::string& CountAnalyticsName() const { return _countAnalyticsName; }
  const Locations& TutorialLocationInfos() const { return _tutorialLocationInfos; }
  const Locations& LocationInfos() const { return _locationInfos; }
  bool UseAnotherCounterForBonusLevel() const { return _useAnotherCounterForBonusLevel; }
  const LevelProviderCreateImpl& ProviderCreator() const { return *_providerCreator; }

  /// Made when it is first asked for.
  LevelProvider& Provider();
  int TutorialLevelsCount() const;
  int LevelsCount() const;  // with those of the tutorial

  // Where the player stands; reading the current one moves on from a location that is used up.
  CommonLocationInfo* CurrentLocation();
  CommonLocationInfo* NextLocation();
  bool IsTutorialSequence();
  CommonLocationInfo* LocationByIndex(int index) const;
  bool IsTutorialIndex(int index) const { return index < int(_tutorialLocationInfos.size()); }

  /// From 1, over all locations.
  int LevelNumber(const CommonLocationInfo* location, const CommonLevelInfo* level) const;
  struct Found {
    CommonLevelInfo* Level = nullptr;
    CommonLocationInfo* Location = nullptr;
    explicit operator bool() const { return Level; }
  };
  /// Beyond the last one it begins again, after a gap as long as the tutorial, where there is none.
  Found LevelInfoByNumber(int number) const;
  Found LevelInfoByName(const std::string& name) const;
  template <class F>
  void ForeachLocation(F&& visit) const {
    for (const Locations* list : {&_locationInfos, &_tutorialLocationInfos})
      for (const auto& location : *list)
        for (const auto& level : location->LevelInfos) visit(*level);
  }

  void OnLoaded() override;

 private:
  void RefreshLocations();

  std::string _providerKey = "default";
  std::string _countAnalyticsName;
  Locations _tutorialLocationInfos;
  Locations _locationInfos;
  bool _useAnotherCounterForBonusLevel = false;
  std::unique_ptr<LevelProviderCreateImpl> _providerCreator;
};

}  // namespace game
