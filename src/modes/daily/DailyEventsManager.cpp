#include "modes/daily/DailyEventsManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/states/GameStateManager.h"
#include "core/time/CommonDateManager.h"
#include "levels/provider/LevelsManager.h"
#include "modes/LocalLevelProvider.h"
#include "modes/daily/DailyEventsPopup.h"
#include "screens/ScreensManager.h"

namespace game {

void DailyEventsManager::Initialize() {
  _saveData.Load();
  _saveData->CurrentSelectedDayIndex = -1;
  _config = GameConfigsProvider::Instance().GetConfig<DailyEventsManagerConfig>();
  if (!_config) return;
  RefreshTodayTime();
  MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &DailyEventsManager::RefreshTodayTime);
}

void DailyEventsManager::RefreshTodayTime() {
  const DateTime before = std::exchange(_nowDate, CommonDateManager::Instance().Now());
  _saveData->OpenMonth(DailyEventsManagerSaveData::MonthOf(_nowDate));
  const DateTime thisMonth(_nowDate.Year(), _nowDate.Month(), 1);
  const TimeSpan left = thisMonth.AddMonths(1) - _nowDate;
  const TimeInfo shown = LeftTime.Value();
  if (!LeftTime.HasValue() || left.Days() != shown.Day || left.Hours() != shown.Hour)
    LeftTime.SetValue({left.Days(), left.Hours(), left.Minutes(), left.Seconds()});
  if (before.Date() == _nowDate.Date()) return;
  _saveData->CurrentSelectedDayIndex = -1;
  OnDateChanged();
}

bool DailyEventsManager::WasTodayPlayed() const {
  return _saveData->LastActiveDateLevelPlayed && _saveData->LastActiveDailyEventsDate.Date() == _nowDate.Date();
}

void DailyEventsManager::ShowEvents() {
  auto info = std::make_shared<DailyEventsShowInfo>();
  info->MissionsConfig = _config ? _config->MissionsConfig() : nullptr;
  ScreensManager::Instance().ShowPopup<DailyEventsPopup>(info);
}
void DailyEventsManager::ShowOldEvents() { ScreensManager::Instance().ShowPopup<DailyEventsPopup>(); }
void DailyEventsManager::HideEvents() { ScreensManager::Instance().HidePopup<DailyEventsPopup>(); }

void DailyEventsManager::PlayDay(int day) {
  RefreshTodayTime();
  if (day < 1 || day > _nowDate.Day() || IsDayCompleted(day)) return;
  _currentPlayMonth = _saveData->CurrentMonth;
  StartLevel(day);
}
bool DailyEventsManager::PlayCurrentDay() { return _currentPlayDay > 0 && StartLevel(_currentPlayDay); }

bool DailyEventsManager::StartLevel(int day) {
  const auto level = _config ? _config->GetLevel(day) : nullptr;
  if (!level || GameStateManager::Instance().IsInTransition()) return false;
  _currentPlayDay = day;
  _saveData->LastActiveDateLevelPlayed =
      WasTodayPlayed() || (day == _nowDate.Day() && _currentPlayMonth == _saveData->CurrentMonth);
  _saveData->LastActiveDailyEventsDate = _nowDate;
  _saveData->CurrentSelectedDayIndex = -1;
  LevelsManager::Instance().GetProvider<LocalLevelProvider>()->StartDailyEventsLevel(level);
  return true;
}

void DailyEventsManager::CompleteLevel() {
  const int day = std::exchange(_currentPlayDay, -1);
  if (day < 1) return;
  std::vector<int32_t>& days = _saveData->CompletedDays(_currentPlayMonth);
  if (std::ranges::count(days, day) > 0) return;
  days.push_back(day);
  if (_currentPlayMonth == _saveData->CurrentMonth) _justWonDay = day;
  OnCompleatedDaysListChanged();
}

std::optional<DailyEventsManager::ReachedMission> DailyEventsManager::NextReachedMission() const {
  for (const auto& [month, save] : _saveData->OtherMonths)
    if (const auto reached = NextReachedMission(month)) return reached;
  return NextReachedMission(_saveData->CurrentMonth);
}
std::optional<DailyEventsManager::ReachedMission> DailyEventsManager::NextReachedMission(int month) const {
  const MissionsDailyEventsConfig* missions = _config ? _config->MissionsConfig() : nullptr;
  if (!missions) return {};
  const int days = int(_saveData->CompletedDays(month).size());
  const std::vector<int32_t>& taken = _saveData->CompletedMissions(month);
  const auto isOpen = [&](int number) { return number <= days && std::ranges::count(taken, number) == 0; };
  for (const MissionDailyEventsInfo& mission : missions->Missions())
    if (isOpen(mission.DayNumber)) return ReachedMission{&mission, month, mission.DayNumber};
  if (const int all = DailyEventsManagerSaveData::DaysOf(month); isOpen(all))
    return ReachedMission{&missions->LastDayMission(), month, all};
  return {};
}

void DailyEventsManager::TakeMission(const ReachedMission& mission) {
  _saveData->CompletedMissions(mission.Month).push_back(mission.DayNumber);
}

}  // namespace game
