#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/time/TimeInfo.h"
#include "core/values/ChangeableValue.h"
#include "modes/daily/DailyEventsConfigs.h"

namespace game {

/// A level for each day of the month. The player may play today's and those of past days that are still open; each
/// month begins anew.
class DailyEventsManager : public Singleton<DailyEventsManager> {
 public:
  /// A gift that the player has earned and not taken yet.
  struct ReachedMission {
    const MissionDailyEventsInfo* Mission;
    int Month;
    int DayNumber;
  };

  Event<> OnCompleatedDaysListChanged;
  /// Another day has begun, or the clock was set.
  Event<> OnDateChanged;
  /// Until the next month; changes once an hour.
  ChangeableValue<TimeInfo> LeftTime;

  const DateTime& NowDate() const { return _nowDate; }
  int DaysInMonth() const { return DateTime::DaysInMonth(_nowDate.Year(), _nowDate.Month()); }
  bool IsDayCompleted(int day) const { return std::ranges::count(SaveData().CompletedDaysList, day) > 0; }
  int CompleteDays() const { return int(SaveData().CompletedDaysList.size()); }
  bool WasTodayPlayed() const;
  DailyEventsManagerSaveData& SaveData() const { return *_saveData; }

  void ShowEvents();
  /// Brings them to the front, without the missions when they have to come anew.
  void ShowOldEvents();
  void HideEvents();

  /// Today's level, or that of a past day that is still open.
  void PlayDay(int day);
  /// The one that was played last, unless it was won. False when there is none, or when something else begins already.
  bool PlayCurrentDay();
  /// The day's level was won.
  void CompleteLevel();

  /// The earliest of them, also from months gone by.
  std::optional<ReachedMission> NextReachedMission() const;
  void TakeMission(const ReachedMission& mission);
  /// The day that was won since the calendar was last seen; -1 for none.
  int JustWonDay() const { return _justWonDay; }
  void SetWonDaySeen() { _justWonDay = -1; }

  void Initialize() override;

 private:
  void RefreshTodayTime();
  bool StartLevel(int day);
  std::optional<ReachedMission> NextReachedMission(int month) const;

  Ref<DailyEventsManagerConfig> _config;
  Saved<DailyEventsManagerSaveData> _saveData;
  DateTime _nowDate;
  int _currentPlayDay = -1;
  int _justWonDay = -1;
  int _currentPlayMonth = 0;  // it counts for this one, even when it is won after midnight
};

}  // namespace game
