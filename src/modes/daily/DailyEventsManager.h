#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/time/DateTime.h"
#include "core/time/TimeInfo.h"
#include "core/values/ChangeableValue.h"
#include "engine/assets/Asset.h"
#include "levels/provider/CommonCreateLevelInfo.h"

namespace game {

class CommonDateManager;
class CommonLocationsSettings;
class ToastInfoBase;

class DailyEventsManagerConfig : public Asset {
  FIELDS(DailyEventsManagerConfig, Asset, _locationSettings, _noLevelToast)
 public:
  /// The level of a day, counted from 1; none when there is no such level.
  std::shared_ptr<CommonCreateLevelInfo> GetLevel(int day) const;
  ToastInfoBase* NoLevelToast() const { return _noLevelToast; }

 private:
  Ref<CommonLocationsSettings> _locationSettings;
  Ref<ToastInfoBase> _noLevelToast;
};

class DailyEventsManagerSaveData : public CorvanelSaveData {
  FIELDS(DailyEventsManagerSaveData, CorvanelSaveData, LastActiveDailyEventsDate, LastActiveDateLevelPlayed,
         CompletedDaysList, CompletedMissionsDaysList, CurrentSelectedDayIndex)
 public:
  DateTime LastActiveDailyEventsDate;
  bool LastActiveDateLevelPlayed = false;
  std::vector<int32_t> CompletedDaysList;  // of this month, in the order in which they were won
  std::vector<int32_t> CompletedMissionsDaysList;
  int32_t CurrentSelectedDayIndex = -1;  // none: today
};

/// A level for each day of the month. The player may play today's and those of past days that are still open; each
/// month begins anew.
class DailyEventsManager : public Singleton<DailyEventsManager> {
 public:
  Event<> OnCompleatedDaysListChanged;
  /// Until the next month; changes once an hour.
  ChangeableValue<TimeInfo> LeftTime;

  const DateTime& NowDate() const { return _nowDate; }
  bool IsDayCompleted(int day) const { return std::ranges::count(SaveData().CompletedDaysList, day) > 0; }
  int CompleteDays() const { return int(SaveData().CompletedDaysList.size()); }
  DailyEventsManagerSaveData& SaveData() const { return *_saveData; }

  void ShowEvents();
  /// Tells the player when there is none.
  bool HasLevel(int day) const;
  /// A day without a level does not count as played.
  void PlayDay(int day);
  /// The day's level was won.
  void CompleteLevel();

  void Initialize() override;

 private:
  void RefreshTodayTime();

  Ref<DailyEventsManagerConfig> _config;
  Saved<DailyEventsManagerSaveData> _saveData;
  DateTime _nowDate;
  int _currentPlayDay = -1;
};

}  // namespace game
