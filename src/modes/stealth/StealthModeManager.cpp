#include "modes/stealth/StealthModeManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/states/GameStateManager.h"
#include "core/time/CommonDateManager.h"
#include "engine/text/Localization.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "modes/LocalLevelProvider.h"
#include "modes/stealth/level/StealthCreateLevelInfo.h"
#include "modes/stealth/popup/StealthModePopup.h"
#include "resources/ResourceUtils.h"
#include "resources/currencies/StealthBarCurrencyHandler.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "screens/toasts/ToastManager.h"

namespace game {

namespace {

DateTime Now() { return CommonDateManager::Instance().Now(); }
StealthBarCurrencyHandler& Bar() { return StealthBarCurrencyHandler::Instance(); }

}  // namespace

void StealthModeManager::Initialize() {
  _saveData.Load();
  _config = GameConfigsProvider::Instance().GetConfig<ManagerConfig>();
  if (!_config) throw std::runtime_error("the stealth mode has no settings");
}

void StealthModeManager::PostInitialize() {
  CommonConditionsUtils::AddListener(_config->Conditions, _awaited.Listener(this, &StealthModeManager::TryStartEvent));
  TryStartEvent();
  Bar().UpdateBalance().Add({this, [this](const CurrencyUpdateData&) { BarChanged(); }});
  BarChanged();
}

// ---- Events and pauses

void StealthModeManager::TryStartEvent() {
  if (CommonConditionsUtils::IsConditionsSuccess(_config->Conditions)) {
    _awaited.End();
    InitEvent();
    MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &StealthModeManager::RefreshEventTime);
    RefreshNotification();
    return;
  }
  _saveData->IsActiveEvent.SetValue(false);
  _saveData->CurrentStealthConfigIndex = -1;
  WinLevelsCount.SetValue(0);
  _saveData->AllWinLevelsCount.SetValue(0);
  ResetBar();
}

void StealthModeManager::InitEvent() {
  if (_saveData->CurrentStealthConfigIndex < 0) {
    SetEvent(true, Now(), false, true);
  } else {
    InitEventTime();
    RefreshEventTime();
  }
  if (IsActiveEvent() && IsFinishAllMissions()) SetEvent(false, Now(), true, true);
}

// However long the game was closed, the turns went on, counted from the one that was saved.
void StealthModeManager::InitEventTime() {
  const TimeSpan event = _config->EventDuration.Time(), pause = _config->EventDelay.Time();
  const TimeSpan elapsed = Now() - _saveData->StartEventDate;
  const TimeSpan phase = IsActiveEvent() ? event : pause;
  if (elapsed < phase) return InitStealthConfig(false);
  const TimeSpan rest =
      TimeSpan::FromSeconds(std::fmod(elapsed.TotalSeconds(), event.TotalSeconds() + pause.TotalSeconds()));
  if (rest < phase) return SetEvent(IsActiveEvent(), Now() - rest, false, false);
  SetEvent(!IsActiveEvent(), Now() - (rest - phase), false, true);
}

void StealthModeManager::SetEvent(bool isActive, const DateTime& eventTime, bool isForce, bool isNext) {
  if (!_canChangeEvent && !isForce) return;
  if (isNext) CollectLeftRewards();
  _saveData->StartEventDate = eventTime;
  if (isActive || !StealthConfig.Value()) InitStealthConfig(isActive && isNext);
  _saveData->IsActiveEvent.SetValue(isActive);
  RefreshEventTime();
  IsNotification.SetValue(isActive);
  HasEventTime.SetValue(true);
}

void StealthModeManager::RefreshEventTime() {
  FullEventTime = IsActiveEvent() ? _config->EventDuration : _config->EventDelay;
  const TimeSpan full = FullEventTime.Time();
  // The clock was set far ahead and back: nobody shall wait that long.
  if (_saveData->StartEventDate - Now() > full) _saveData->StartEventDate = Now();
  const TimeSpan left = full - (Now() - _saveData->StartEventDate);
  EventTime.SetValue(left);
  HasEventTime.SetValue(left > TimeSpan());
  if (left <= TimeSpan()) SetEvent(!IsActiveEvent(), Now(), false, true);
}

// ---- The levels of an event

StealthConfig* StealthModeManager::SavedConfig() const {
  const int index = _saveData->CurrentStealthConfigIndex;
  return index < 0 ? nullptr : _config->Configs[size_t(index) % _config->Configs.size()].get();
}

void StealthModeManager::InitStealthConfig(bool isNext) {
  DisposeEntities();
  if (isNext)
    _saveData->CurrentStealthConfigIndex = (_saveData->CurrentStealthConfigIndex + 1) % int(_config->Configs.size());
  StealthConfig.SetValue(SavedConfig());
  if (isNext) CreateSaveInfos();
  CreateEntities();
}

void StealthModeManager::CreateSaveInfos() {
  _saveData->CollectedBarStages.clear();
  _saveData->AllWinLevelsCount.SetValue(0);
  _saveData->IsOverrideEvent.SetValue(false);
  WinLevelsCount.SetValue(0);
  ResetBar();
  _saveData->SaveInfos = std::vector<ItemSaveInfo>(StealthConfig.Value()->ItemInfos.size());
  for (ItemSaveInfo& info : _saveData->SaveInfos) info.State.SetValue(ItemState::Locked);
}

// An empty one stays as it is: each change is reported.
void StealthModeManager::ResetBar() {
  if (Bar().Balance() != 0) Bar().SetResource(0, ResourceChangeInfo::At(CollectPlacement));
}

void StealthModeManager::CreateEntities() {
  const auto& infos = StealthConfig.Value()->ItemInfos;
  if (_saveData->SaveInfos.size() < infos.size()) _saveData->SaveInfos.resize(infos.size());
  int wins = _saveData->IsOverrideEvent.Value() ? int(infos.size()) : 0;
  for (size_t i = 0; i < infos.size(); ++i)
    if (_saveData->SaveInfos[i].State.Value() == ItemState::Completed) ++wins;
  WinLevelsCount.SetValue(wins);
  for (size_t i = 0; i < infos.size(); ++i) {
    ItemEntity& entity = *_entities.emplace_back(
        std::make_unique<ItemEntity>(ItemEntitySetupInfo{this, int(i), infos[i].get(), &_saveData->SaveInfos[i]}));
    entity.Initialize();
    entity.State().OnValueChangedEvent.Add({this, [this](ItemState) { RefreshNotification(); }});
  }
  OnConditionRefresh();
}

void StealthModeManager::DisposeEntities() {
  for (const auto& entity : _entities) entity->Dispose();
  _entities.clear();
}

/// What was earned in an event, but is not taken when it ends, comes without a chest.
void StealthModeManager::CollectLeftRewards() {
  const game::StealthConfig* config = SavedConfig();
  if (!config) return;
  const ResourceChangeInfo change = ResourceChangeInfo::At(CollectPlacement);
  for (size_t i = 0; i < std::min(config->ItemInfos.size(), _saveData->SaveInfos.size()); ++i) {
    ItemSaveInfo& info = _saveData->SaveInfos[i];
    if (std::exchange(info.ShouldCollectBarReward, false) && !std::exchange(info.IsCollectedBarReward, true))
      config->ItemInfos[i]->BarReward.Collect(change);
  }
  std::vector<CommonRewardEntity> rewards;
  for (const BarStageInfo& stage : config->BarInfo.StageInfos) {
    std::vector<int32_t>& taken = _saveData->CollectedBarStages;
    if (Bar().Balance() < stage.WinLevelsCount || std::ranges::count(taken, stage.WinLevelsCount) > 0) continue;
    taken.push_back(stage.WinLevelsCount);
    for (CommonRewardEntity reward : stage.Rewards) {
      reward.Collect(change);
      rewards.push_back(reward);
    }
  }
  if (!rewards.empty()) _telling = TellOf(std::move(rewards));
}

Task<> StealthModeManager::TellOf(std::vector<CommonRewardEntity> leftRewards) {
  co_await Until([] {
    return GameStateManager::Instance().State() == GameState::Menu && ScreensManager::Instance().IsPlayerFree();
  });
  co_await UnscaledSeconds(1);  // the menu is there, and its counters
  _leftRewardsToast.Text = Localization::Translate("Your chest from the event:") + ResourceUtils::ToMarkup(leftRewards);
  _leftRewardsToast.DelayToHide = 4;
  ToastManager::Instance().ShowToast(&_leftRewardsToast);
}

// With all levels won, all can be played once more.
void StealthModeManager::BarChanged() {
  if (!IsActiveEvent() || _saveData->IsOverrideEvent.Value() || _entities.empty()) return;
  if (Bar().Balance() != double(_entities.size())) return;
  _saveData->IsOverrideEvent.SetValue(true);
  for (ItemSaveInfo& info : _saveData->SaveInfos) {
    info.IsCollectedBarReward = info.ShouldCollectBarReward = false;
    info.State.SetValue(ItemState::Available);
  }
}

bool StealthModeManager::IsFinishAllMissions() const {
  const game::StealthConfig* config = SavedConfig();
  const std::vector<int32_t>& taken = _saveData->CollectedBarStages;
  return config && !taken.empty() && taken.back() == config->BarInfo.MaxWinCount();
}

void StealthModeManager::RefreshNotification() {
  const auto current =
      std::ranges::find_if(_entities, [](const auto& entity) { return entity->State().Value() == ItemState::Current; });
  const bool isOverride = _saveData->IsOverrideEvent.Value();
  const bool hasNew = current != _entities.end() && !isOverride && !(*current)->SaveInfo().IsPlayed;
  const bool hasMore =
      _isPopupShowed && isOverride && _saveData->AllWinLevelsCount.Value() <= SavedConfig()->BarInfo.MaxWinCount();
  IsNotification.SetValue(IsActiveEvent() && (hasNew || hasMore));
}

// ---- The player's way

void StealthModeManager::ShowPopup() {
  _canChangeEvent = false;
  if (!IsActiveEvent()) {
    ScreensManager::Instance().ShowPopup<InactiveStealthPopup>();
    return;
  }
  _isPopupShowed = false;
  auto info = std::make_shared<StealthModePopupShowInfo>();
  for (const auto& entity : _entities) info->Items.emplace_back(entity.get());
  ScreensManager::Instance().ShowPopup<StealthModePopup>(info);
}

void StealthModeManager::HidePopup() {
  _canChangeEvent = true;
  if (IsActiveEvent() && IsFinishAllMissions())
    SetEvent(false, Now(), true, true);
  else
    RefreshEventTime();
  RefreshNotification();
}

PopupBase* StealthModeManager::ShowInfoPopup() { return ScreensManager::Instance().ShowPopup(_config->InfoPopup); }

void StealthModeManager::PlayDay(ItemEntity& item, bool isRevive) {
  if (GameStateManager::Instance().IsInTransition()) return;  // another one was chosen just before
  _currentEntity = &item;
  const CommonLocationsSettings::Found found = StealthConfig.Value()->Location->LevelInfoByNumber(item.Index() + 1);
  auto info = std::make_shared<StealthCreateLevelInfo>();
  info->LocationInfo = found.Location;
  info->LevelInfo = found.Level;
  info->IsLevelReplay = true;
  info->IsRevive = isRevive;
  info->IsTutorial = !CommonConditionsUtils::IsConditionsSuccess(_config->TutorialsConditions);
  LevelsManager::Instance().GetProvider<LocalLevelProvider>()->StartStealthLevel(info);
  OnStartLevel();
}

void StealthModeManager::RestartDay() {
  if (_currentEntity) PlayDay(*_currentEntity, true);
}

void StealthModeManager::BookWin() {
  if (!_currentEntity) return;
  const bool wasCompleted = _currentEntity->State().Value() == ItemState::Completed;
  _currentEntity->FinishLevel(true);
  ChangeableValue<int32_t>& all = _saveData->AllWinLevelsCount;
  if (!wasCompleted) WinLevelsCount.SetValue(WinLevelsCount.Value() + 1);
  if (!wasCompleted || WinLevelsCount.Value() == int(_entities.size())) all.SetValue(all.Value() + 1);
}

void StealthModeManager::CompleteLevel(bool isWin) {
  if (!_currentEntity) return;
  if (!isWin) _currentEntity->FinishLevel(false);
  RefreshEventTime();
  RefreshNotification();
  OnConditionRefresh();
  ShowPopup();
  _currentEntity = nullptr;
}

void StealthModeManager::LeaveLevel() {
  if (!_currentEntity) return;
  _currentEntity->FinishLevel(false);
  _currentEntity = nullptr;
  HidePopup();
}

}  // namespace game
