#include "modes/daily/DailyEventsManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "levels/provider/LocalLevelProvider.h"
#include "modes/daily/DailyEventsPopup.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"

namespace game {

REGISTER(DailyEventsManagerConfig)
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

void DailyEventsManager::Initialize() {
  _saveData.Load();
  if (CommonDateManager::Instance().Now().Date() != _saveData->LastActiveDailyEventsDate.Date())
    _saveData->LastActiveDateLevelPlayed = false;
  _saveData->CurrentSelectedDayIndex = -1;
  _config = GameConfigsProvider::Instance().GetConfig<DailyEventsManagerConfig>();
  if (!_config) return;
  RefreshTodayTime();
  MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &DailyEventsManager::RefreshTodayTime);
}

void DailyEventsManager::RefreshTodayTime() {
  _nowDate = CommonDateManager::Instance().Now();
  const DateTime thisMonth(_nowDate.Year(), _nowDate.Month(), 1);
  const TimeSpan left = thisMonth.AddMonths(1) - _nowDate;
  const DateTime& last = _saveData->LastActiveDailyEventsDate;
  const bool isNewMonth = last.Year() != _nowDate.Year() || last.Month() != _nowDate.Month();
  if (isNewMonth) {
    _saveData->CompletedMissionsDaysList.clear();
    _saveData->CompletedDaysList.clear();
  }
  const TimeInfo shown = LeftTime.Value();
  if (isNewMonth || !LeftTime.HasValue() || left.Days() != shown.Day || left.Hours() != shown.Hour)
    LeftTime.SetValue({left.Days(), left.Hours(), left.Minutes(), left.Seconds()});
}

void DailyEventsManager::ShowEvents() { ScreensManager::Instance().ShowPopup<DailyEventsPopup>(); }

bool DailyEventsManager::HasLevel(int day) const {
  if (!_config) return false;
  const bool hasLevel = _config->GetLevel(day) != nullptr;
  if (!hasLevel) ToastManager::Instance().ShowToast(_config->NoLevelToast());
  return hasLevel;
}

void DailyEventsManager::PlayDay(int day) {
  if (!HasLevel(day)) return;
  _currentPlayDay = day;
  _saveData->LastActiveDailyEventsDate = _nowDate;
  if (day == _nowDate.Day()) _saveData->LastActiveDateLevelPlayed = true;
  _saveData->CurrentSelectedDayIndex = -1;
  LevelsManager::Instance().GetProvider<LocalLevelProvider>()->StartDailyEventsLevel(_config->GetLevel(day));
}

void DailyEventsManager::CompleteLevel() {
  if (const int day = std::exchange(_currentPlayDay, -1); day > 0) {
    _saveData->CompletedDaysList.push_back(day);
    OnCompleatedDaysListChanged();
  }
}

}  // namespace game
