#include "modes/daily/DailyEventsConfigs.h"

#include "engine/text/Sprite.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(MissionsDailyEventsConfig)
REGISTER(DailyEventsManagerConfig)
REGISTER(TutorialConfig)
REGISTER_AS(DailyEventsManagerSaveData, "DailyEvents.DailyEventsManagerSaveData")

std::shared_ptr<CommonCreateLevelInfo> DailyEventsManagerConfig::GetLevel(int day) const {
  if (!_locationSettings || day < 1 || day > _locationSettings->LevelsCount()) return nullptr;
  const CommonLocationsSettings::Found found = _locationSettings->LevelInfoByNumber(day);
  auto info = CommonCreateLevelInfo::Default();
  info->LocationInfo = found.Location;
  info->LevelInfo = found.Level;
  info->IsLevelReplay = true;
  return info;
}

bool TutorialConfig::ShouldShowDailyEvents() const {
  return LevelsManager::Instance().Provider().Save().CompletedLevelsCount.Value() >= WinCountToShowDailyEvents;
}

void DailyEventsManagerSaveData::OpenMonth(int month) {
  if (CurrentMonth == 0) CurrentMonth = MonthOf(LastActiveDailyEventsDate);
  if (month == CurrentMonth) return;
  if (!CompletedDaysList.empty()) OtherMonths[CurrentMonth] = {CompletedDaysList, CompletedMissionsDaysList};
  DailyEventsMonth opened;
  if (const auto known = OtherMonths.extract(month)) opened = known.mapped();
  CompletedDaysList = opened.CompletedDaysList;
  CompletedMissionsDaysList = opened.CompletedMissionsDaysList;
  CurrentMonth = month;
}

std::vector<int32_t>& DailyEventsManagerSaveData::CompletedDays(int month) {
  return month == CurrentMonth ? CompletedDaysList : OtherMonths[month].CompletedDaysList;
}
std::vector<int32_t>& DailyEventsManagerSaveData::CompletedMissions(int month) {
  return month == CurrentMonth ? CompletedMissionsDaysList : OtherMonths[month].CompletedMissionsDaysList;
}

}  // namespace game
