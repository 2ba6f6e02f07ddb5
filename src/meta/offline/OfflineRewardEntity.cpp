/*
 * Turns the time between a stored moment and the return of the player into a reward popup.
 * GoOnline measures the span and sets the state to WaitShow when there is something to give; the
 * showing methods move it to Popup, and PopupClosed back to None. _isUncollected runs beside the
 * state and outlives the popup: while it is set, GoOffline leaves the stored moment alone, so an
 * untaken reward keeps growing. Initialize starts the listening and the first measurement, Dispose
 * ends both.
 */
#include "meta/offline/OfflineRewardEntity.h"

#include "core/loop/GameExitManager.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/CommonDateManager.h"
#include "core/time/DelayManager.h"
#include "meta/offline/OfflineRewardPopup.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(OfflineSaves)
REGISTER(OfflineRewardConfig)

OfflineSaveData& OfflineRewardConfig::GetSaveData(OfflineSaves& saves) const {
  // An entry that exists is returned unchanged; the start time below is worked out for a new one
  // alone.
  const auto [known, isNew] = saves.Datas.try_emplace(Id);
  if (isNew) {
    known->second.GoOfflineTime = CommonDateManager::Instance().Now();
    // With migration on, now at 12:00 and 30 minutes offline, the new entry begins at 11:30.
    if (const TimeSpan away = GameExitManager::Instance().OfflineTime; CanMigrateOldSaveData && away > TimeSpan())
      known->second.GoOfflineTime = known->second.GoOfflineTime - away;
  }
  return known->second;
}

OfflineRewardEntity::OfflineRewardEntity(OfflineRewardConfig& config, IOfflineController& owner)
    : _config(&config),
      _owner(&owner),
      _minutesRange{float(config.OfflineMinutesRange.Min), float(config.OfflineMinutesRange.Max)} {
  _saves.Load();
  // Called for its effect: it creates the save entry if there is none, so GoOnline has a moment to
  // measure from.
  GoOfflineTime();
}

void OfflineRewardEntity::SetRangeMaxMultiplier(float multiplier) {
  // Multiplies the configured maximum, not the present one: 2 set twice on 120 stays 240. Minutes
  // already measured change with the next GoOnline.
  _minutesRange.Max = float(_config->OfflineMinutesRange.Max) * multiplier;
}

void OfflineRewardEntity::Initialize() {
  _heard.Hear(MainGameBehaviour::Instance().ApplicationPauseEvent, this, &OfflineRewardEntity::ApplicationPaused);
  _heard.Hear(MainGameBehaviour::Instance().ApplicationTryExitEvent, this, &OfflineRewardEntity::GoOffline);
  GoOnline();
}

void OfflineRewardEntity::Dispose() {
  _heard.End();
  GoOffline();
}

void OfflineRewardEntity::ApplicationPaused(bool isPaused) {
  // With the popup open, GoOnline would put the state back to WaitShow and a second popup could
  // follow.
  if (isPaused || _state == RewardState::Popup) return;  // the exit that comes with a pause counts
  GoOnline();
  TryShowRewardPopup(0);
}

// ---- Away and back

void OfflineRewardEntity::GoOnline() {
  const CommonDateManager& clock = CommonDateManager::Instance();
  const DateTime now = clock.Now(), left = clock.Past(GoOfflineTime());
  const TimeSpan span = now - left;
  // Whole minutes count. With the range 5 to 120, an absence of 4.9 minutes becomes 4 and gives
  // nothing, while 300 minutes are clamped to 120 below.
  const float minutes = _config->TestMinutes > 0 ? float(_config->TestMinutes) : float(std::floor(span.TotalMinutes()));
  _isUncollected = _minutesRange.Min <= minutes && _owner->OfflineIncomeInMinute() > 0;
  _state = _isUncollected ? RewardState::WaitShow : RewardState::None;
  _minutesOffline = _isUncollected ? _minutesRange.Clamp(minutes) : minutes;
  Debug("{}GoOnline. State:{} Minutes:{} Time:{} Offline:{}\nNow:{}\nID:{}", DebugTag, int(_state), _minutesOffline,
        span.ToText(), left.ToString(), now.ToString(), _config->Id);
}

// An uncollected reward keeps its old start. Left at 10:00, back at 10:30 without collecting, away
// again at 10:40 and back at 11:00 makes 60 minutes, not 20.
void OfflineRewardEntity::GoOffline() {
  // Never back: who turns the clock would be paid for the same time again.
  if (!_isUncollected) GoOfflineTime() = std::max(GoOfflineTime(), CommonDateManager::Instance().Now());
  Debug("{}GoOffline. State:{} Time:{}\nID:{}", DebugTag, int(_state), GoOfflineTime().ToString(), _config->Id);
  // What a video is watched for must still be there when it ends.
  if (_state == RewardState::Popup && _popup && !AdvertisementManager::Instance().IsShowing())
    ScreensManager::Instance().HidePopup(_popup, ScreenBaseHideInfo::Force());
}

// ---- The popup

bool OfflineRewardEntity::CanShowPopup() const {
  return _blockKeys.empty() && _state == RewardState::WaitShow &&
         CommonConditionsUtils::IsConditionsSuccess(_config->AvailableConditions);
}

bool OfflineRewardEntity::TryShowRewardPopup(float delay) {
  const bool canShow = CanShowPopup();
  Debug("{}TryShowRewardPopup. Can:{} Delay:{}\nID:{}", DebugTag, canShow, delay, _config->Id);
  if (canShow) StartShowPopup(delay);
  return canShow;
}

Task<> OfflineRewardEntity::TryShowRewardPopupRoutine(float delay) {
  if (!TryShowRewardPopup(delay)) co_return;
  // The signal is made in FinishShowPopup, so it can be read only after the delay has run. The
  // copy keeps it for this waiter when PopupCollected empties the field.
  co_await _showing;
  if (const std::optional<Signal> collected = _collected) co_await *collected;
}

void OfflineRewardEntity::StartShowPopup(float delay) {
  OnStartShow();
  if (std::abs(delay) <= MathUtils::kTolerance) return FinishShowPopup();
  // A new delay replaces the one still running.
  _showing.Stop();
  _showing = DelayManager::Instance().ExecuteInTime(delay, {this, &OfflineRewardEntity::FinishShowPopup});
}

void OfflineRewardEntity::FinishShowPopup() {
  if (_state != RewardState::WaitShow) return;  // it came by another way meanwhile
  _state = RewardState::Popup;
  // A signal left from a popup closed without collecting is used again, so those who wait on it
  // are served by a later popup.
  if (!_collected) _collected.emplace();
  auto info = std::make_shared<OfflineRewardScreenShowInfo>();
  info->Entity = this;
  // Income per minute times multiplier times minutes: 2 a minute, 1.5 and 60 minutes give 180.
  info->RewardEntity = CommonRewardEntity(
      _config->OfflineReward, _owner->OfflineIncomeInMinute() * _config->IncomeMultiplier * double(_minutesOffline));
  info->MinutesOffline = _minutesOffline;
  ResourceAssetLink link = _config->RewardPopup;
  _popup = dynamic_cast<OfflineRewardPopup*>(ScreensManager::Instance().ShowPopup(link, info));
  // Leaves the Popup state, in which a return to the game is ignored.
  if (!_popup) return PopupClosed();
  _popup->OnHide.Add(this, &OfflineRewardEntity::PopupClosed);
  _popup->OnCollected.Add(this, &OfflineRewardEntity::PopupCollected);
  OnShowed();
}

void OfflineRewardEntity::PopupCollected() {
  _isUncollected = false;
  GoOfflineTime() = CommonDateManager::Instance().Now();
  // The field is emptied before the signal is set, so the next popup makes a new one.
  if (const std::optional<Signal> collected = std::exchange(_collected, std::nullopt)) collected->Set();
  Debug("{}PopupCollected.\nID:{}", DebugTag, _config->Id);
}

void OfflineRewardEntity::PopupClosed() {
  // _isUncollected is left as it is: closed without collecting, the reward is offered again after
  // the next GoOnline.
  _state = RewardState::None;
  _popup = nullptr;
  Debug("{}PopupClosed.\nID:{}", DebugTag, _config->Id);
}

void OfflineRewardEntity::LockPopupShow(int key) {
  Debug("{}LockPopupShow. key:{} \nID:{}", DebugTag, key, _config->Id);
  // A key is held once, however often it is locked, so one unlock frees it.
  if (std::find(_blockKeys.begin(), _blockKeys.end(), key) == _blockKeys.end()) _blockKeys.push_back(key);
  // Ends a running delay but keeps WaitShow, so the unlock can still bring the popup.
  _showing.Stop();
}

void OfflineRewardEntity::UnlockPopupShow(int key, bool shouldTryShow) {
  std::erase(_blockKeys, key);
  Debug("{}UnlockPopupShow. key:{} show:{} can:{}\nID:{}", DebugTag, key, shouldTryShow, CanShowPopup(), _config->Id);
  // Shows at once, without a delay and without OnStartShow.
  if (shouldTryShow && CanShowPopup()) FinishShowPopup();
}

}  // namespace game
