/*
 * Decides when the player may be asked for a rating, opens the prompt and saves what came of it. A
 * request goes through CanShow and opens the popup unless one is open already. _openPrompt exists
 * from the opening until the popup hides, so it is both the mark of an open prompt and the object
 * that callers wait on. The popup reports back through RememberShow, RememberRate, TryRateApp and
 * InvokeRateEvent. Initialize has to come first, since it loads the config and the save.
 */
#include "services/rate/RateManager.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "profile/SessionManager.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "services/SocialManager.h"
#include "services/rate/RatePopup.h"

namespace game {

REGISTER(RatePopupShowSequential)
REGISTER(RateManagerConfig)
REGISTER(RateManagerSaveData)

Task<> RatePopupShowSequential::ProcessRoutine() {
  // The empty reason lets InvokeRateEvent choose one by the number of shows.
  co_await WaitFor(RateManager::Instance().TryShowRatePopupCoroutine(""));
}

void RateManagerSaveData::SaveMigrate() {
  // The fallbacks describe a player who was never asked, so a missing key leads to the rule for
  // the first show.
  LastShowedRateDate = EarlierStorage::Get("LastShowedRateDate", DateTime());
  ShowsCount = EarlierStorage::Get("RateShowsCount", 0);
  IsGameRated = EarlierStorage::Get("is_game_rated", false);
}

void RateManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<RateManagerConfig>();
  _saveData.Load();
  // Asked while the clock was ahead: the pause begins now.
  _saveData->LastShowedRateDate = std::min(_saveData->LastShowedRateDate, CommonDateManager::Instance().Now());
}

bool RateManager::CanShow() const {
  if (!_config) return false;
  // Skips the pause, the conditions and an earlier rating, but TryShowRatePopup still opens no
  // second prompt.
  if (_config->TestShow) return true;
  // Asked at every request: a condition may count them.
  const bool areConditionsMet = CommonConditionsUtils::IsConditionsSuccess(_config->Conditions);
  return IsTime() && areConditionsMet;
}

bool RateManager::IsTime() const {
  // Before the first show there is no date to count from, so play time decides: 10 minutes by
  // default. Later the date does: with 24 hours between shows, 23.5 hours are too few and 24 are
  // enough.
  if (_saveData->ShowsCount == 0)
    return SessionManager::Instance().AllTimeMinutes() >= float(_config->MinutesIngameBeforeFirstShow);
  return !_saveData->IsGameRated && HoursSinceShow() >= _config->HoursBetweenShows;
}

double RateManager::HoursSinceShow() const {
  return (CommonDateManager::Instance().Now() - _saveData->LastShowedRateDate).TotalHours();
}

std::shared_ptr<WaitForComplete> RateManager::TryShowRatePopupCoroutine(const std::string& showReason) {
  TryShowRatePopup(showReason);
  // This may be the wait of a prompt that an earlier call opened; it is null when none is open.
  return _openPrompt;
}

void RateManager::TryShowRatePopup(const std::string& showReason) {
  const bool canShow = CanShow();
  if (_config && _config->IsDebug)
    log::Info("TryShowRatePopup CanShow:{}\nShowsCount:{} IsGameRated:{} AllTimeMinutes:{}\nTotalHours:{}",
              ToText(canShow), _saveData->ShowsCount, ToText(_saveData->IsGameRated),
              ToText(SessionManager::Instance().AllTimeMinutes()), ToText(HoursSinceShow()));
  // CanShow is false without a config, so _config can be used below this line.
  if (!canShow || _openPrompt) return;
  const auto info = std::make_shared<RatePopupShowInfo>();
  info->ShowReason = showReason;
  PopupBase* popup = ScreensManager::Instance().ShowPopup(_config->Popup, info);
  if (!popup) return;
  _openPrompt = std::make_shared<WaitForComplete>();
  // The member is emptied before Complete runs, so whoever is woken by it already finds no open
  // prompt.
  popup->OnHide.Add(this, [this] { std::exchange(_openPrompt, nullptr)->Complete(); });
}

void RateManager::TryRateApp(bool force) {
  if (_saveData->IsGameRated && !force) return;
  if (_config) UrlConfig::Open(_config->AppLink());
  // Set as soon as the page is asked for; what the player does there is not reported back here.
  RememberRate();
}

void RateManager::RememberShow() {
  // The date starts the next pause, and the count ends the rule for the first show.
  _saveData->LastShowedRateDate = CommonDateManager::Instance().Now();
  ++_saveData->ShowsCount;
}

void RateManager::InvokeRateEvent(int mark, const std::string& showReason) const {
  using Keys = AnalyticsKeys::RateUs;
  // RatePopup calls RememberShow while it opens, so the count is already 1 during the first
  // prompt; only from 2 on is it a repeat.
  const char* usual = _saveData->ShowsCount > 1 ? Keys::IdleShowRepeatReason : Keys::IdleShowReason;
  AnalyticsManager::Instance().SendEvent(
      Keys::EventName,
      {{Keys::ReasonParam, showReason.empty() ? usual : showReason}, {Keys::ResultParam, ToText(mark)}},
      AnalyticsType::CustomEvents);
}

}  // namespace game
