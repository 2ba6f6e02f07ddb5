#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "core/time/TimeSpan.h"
#include "core/values/ChangeableValue.h"

namespace game {

class CommonDateSaveData : public CorvanelSaveData {
  FIELDS(CommonDateSaveData, CorvanelSaveData, IsDebug, DebugOffset, HasOffset, Offset)
 public:
  bool IsDebug = false;
  TimeSpan DebugOffset;
  bool HasOffset = false;
  TimeSpan Offset;  // minus the time spent on adverts

  void ProcessApplicationUpdate(const AppVersion&, const AppVersion&) override { Offset = {}; }
};

/// The date as the game sees it: the device's local time, which developers can shift. Every date that the game compares
/// or stores comes from here.
class CommonDateManager : public Singleton<CommonDateManager> {
 public:
  /// Once for each passing of midnight that is noticed, however many days have gone by.
  Event<> OnDayChanged;
  /// Every second.
  Event<> OnTickEvent;

  DateTime Now() const;
  DateTime NowWithOffset() const;
  /// Without the fraction of the second.
  DateTime NowRounded() const;
  TimeSpan RoundOffset() const { return Now() - NowRounded(); }
  DateTime Today() const { return Now().Date(); }
  DateTime NextDay() const { return Today() + TimeSpan(1, 0, 0, 0); }
  /// What has happened lies behind: a date that is far ahead was stored by a wrong clock, and becomes now. One that is
  /// ahead by some days stays, or who turns the clock would be paid for the same time again.
  DateTime& Past(DateTime& date) const;
  TimeSpan SessionTime() const { return Now() - _launchDate; }
  /// Until midnight.
  ChangeableValue<TimeSpan> NextDayTimer;

  void AddDebugTime(TimeSpan duration);
  void AddOffset(TimeSpan duration);
  void ClearDebug();
  /// Everything that polls the clock sees a shifted time at once.
  void RefreshDate();

  void Initialize() override;

 private:
  void Tick();
  void RefreshTimer();

  DateTime _nextDayDate;
  Ref<CommonDateSaveData> _saveData;
  DateTime _launchDate;
};

}  // namespace game
