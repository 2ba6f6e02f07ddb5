/*
 * Gives the game its clock: the device's time plus a saved debug shift and, on request, a second
 * saved offset. A regular tick counts down to the next midnight and reports when it has passed.
 * The save data must be fetched before the first reading, or that reading would lack the shift.
 */
#include "core/time/CommonDateManager.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(CommonDateSaveData)

void CommonDateManager::Initialize() {
  _saveData = CorvanelSave::Instance().GetData<CommonDateSaveData>();
  _nextDayDate = NextDay();
  _launchDate = Now();
  MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &CommonDateManager::Tick);
  RefreshTimer();
}

DateTime CommonDateManager::Now() const {
  const DateTime now = DateTime::Now();
  return _saveData && _saveData->IsDebug ? now + _saveData->DebugOffset : now;
}

DateTime CommonDateManager::NowWithOffset() const {
  return _saveData && _saveData->HasOffset ? Now() + _saveData->Offset : Now();
}

DateTime CommonDateManager::NowRounded() const {
  const DateTime now = Now();
  return now - TimeSpan::FromTicks(now.Ticks() % TimeSpan::kSecond);
}

DateTime& CommonDateManager::Past(DateTime& date) const {
  // Changes the caller's date in place. A date 8 days ahead becomes now, one exactly 7 days ahead
  // stays.
  if ((date - Now()).TotalDays() > 7) date = Now();
  return date;
}

void CommonDateManager::AddDebugTime(TimeSpan duration) {
  if (!_saveData) return;
  _saveData->IsDebug = true;
  _saveData->DebugOffset += duration;
  RefreshDate();
}

void CommonDateManager::AddOffset(TimeSpan duration) {
  if (!_saveData) return;
  _saveData->HasOffset = true;
  _saveData->Offset += duration;
  RefreshDate();
}

void CommonDateManager::ClearDebug() {
  if (!_saveData) return;
  _saveData->IsDebug = false;
  _saveData->DebugOffset = {};
}

void CommonDateManager::RefreshDate() { MainGameBehaviour::Instance().UpdateAll(); }

void CommonDateManager::Tick() {
  OnTickEvent();
  RefreshTimer();
}

void CommonDateManager::RefreshTimer() {
  TimeSpan left = _nextDayDate - Now();
  // At midnight itself left is zero and the day has not passed yet. The next midnight is counted
  // from the present time, so three missed days give one event.
  const bool hasPassed = left < TimeSpan();
  if (hasPassed) {
    _nextDayDate = NextDay();
    left = _nextDayDate - Now();
  }
  // Set before the event, so its handlers find the new day's countdown.
  NextDayTimer.SetValue(left);
  if (hasPassed) OnDayChanged();
}

}  // namespace game
