#pragma once
#include "core/save/CorvanelSaveData.h"
#include "core/time/DateTime.h"
#include "engine/assets/Asset.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

class CommonLocationsSettings;

/// What so many won days of a month bring.
struct MissionDailyEventsInfo {
  VALUE(MissionDailyEventsInfo, DayNumber, Rewards, Icon)
  int32_t DayNumber = 0;
  std::vector<CommonRewardEntity> Rewards;
  Ref<Sprite> Icon;
};

class MissionsDailyEventsConfig : public Asset {
  FIELDS(MissionsDailyEventsConfig, Asset, _missions, _lastDayMission)
 public:
  const std::vector<MissionDailyEventsInfo>& Missions() const { return _missions; }
  /// For a whole month, however long that is.
  const MissionDailyEventsInfo& LastDayMission() const { return _lastDayMission; }

 private:
  std::vector<MissionDailyEventsInfo> _missions;
  MissionDailyEventsInfo _lastDayMission;
};

class DailyEventsManagerConfig : public Asset {
  FIELDS(DailyEventsManagerConfig, Asset, _locationSettings, _missionsConfig)
 public:
  /// The level of a day, counted from 1; none when there is no such level.
  std::shared_ptr<CommonCreateLevelInfo> GetLevel(int day) const;
  game::MissionsDailyEventsConfig* MissionsConfig() const { return _missionsConfig; }

 private:
  Ref<CommonLocationsSettings> _locationSettings;
  Ref<game::MissionsDailyEventsConfig> _missionsConfig;
};

/// When the calendar opens to a new player.
class TutorialConfig : public Asset {
  FIELDS(TutorialConfig, Asset, WinCountToShowDailyEvents)
 public:
  int32_t WinCountToShowDailyEvents = 0;
  bool ShouldShowDailyEvents() const;
};

/// Won days and taken missions of a month that is not the present one.
struct DailyEventsMonth {
  VALUE(DailyEventsMonth, CompletedDaysList, CompletedMissionsDaysList)
  std::vector<int32_t> CompletedDaysList;
  std::vector<int32_t> CompletedMissionsDaysList;
};

class DailyEventsManagerSaveData : public CorvanelSaveData {
  FIELDS(DailyEventsManagerSaveData, CorvanelSaveData, LastActiveDailyEventsDate, LastActiveDateLevelPlayed,
         CompletedDaysList, CompletedMissionsDaysList, CurrentSelectedDayIndex, CurrentMonth, OtherMonths)
 public:
  DateTime LastActiveDailyEventsDate;
  bool LastActiveDateLevelPlayed = false;
  std::vector<int32_t> CompletedDaysList;  // of this month, in the order in which they were won
  std::vector<int32_t> CompletedMissionsDaysList;
  int32_t CurrentSelectedDayIndex = -1;  // none: today
  int32_t CurrentMonth = 0;              // whose lists these are; 0 in older saves
  // Whoever sets his clock to another month and back finds his days there, and his rewards are given once.
  std::map<int32_t, DailyEventsMonth> OtherMonths;
  /// Months come and go, and the levels know what was won in them.
  bool ChangesByItself() const override { return true; }

  /// A number that grows by one each month.
  static int MonthOf(const DateTime& date) { return date.Year() * 12 + date.Month() - 1; }
  static int DaysOf(int month) { return DateTime::DaysInMonth(month / 12, month % 12 + 1); }
  /// The lists become those of this month.
  void OpenMonth(int month);
  std::vector<int32_t>& CompletedDays(int month);
  std::vector<int32_t>& CompletedMissions(int month);
};

}  // namespace game
