#include "profile/StatisticsData.h"

#include "core/save/EarlierStorage.h"

namespace game {

REGISTER(CommonStatisticsManagerData)
REGISTER(LocalStatisticsData)
REGISTER(AnalyticsSaveData)

void CommonStatisticsManagerData::SaveMigrate() {
  const auto take = [](std::string_view key, auto& field) { field = EarlierStorage::Get(key, field); };
  take("opened_getting_skins_screen_count", OpenedGettingSkinsScreenCount);
  PlayerName.SetValue(EarlierStorage::Get<std::string>("player_name"));
  take("last_ad_type", LastAdType);
  take("last_ad_placement", LastAdPlacement);
  take("common_levels_progress", LevelsProgress);
  CompletedLevelsCount.SetValue(EarlierStorage::Get("completed_levels_count", 0));
  take("completed_bonus_levels_count", CompletedBonusLevelsCount);
  take("started_levels_count", StartedLevelsCount);
  BattlesCount.SetValue(EarlierStorage::Get("battles_count", 0));
  take("current_location_index", CurrentLocationIndex);
  take("current_location_level_index", CurrentLocationLevelIndex);
  take("current_Level_Analytics_Info", LastLevelAnalyticsInfo);
  CompletedLocationCount = CurrentLocationIndex;
}

void LocalStatisticsData::SaveMigrate() {
  const auto take = [](std::string_view key, auto& field) { field = EarlierStorage::Get(key, field); };
  take("special_button_counter", SpecialButtonCounter);
  take("completed_arena_levels_count", CompletedArenaLevelsCount);
}

}  // namespace game
