/*
 * Keeps one provider per key, made on demand and owned by the map, and passes on the events of the
 * active one. Initialize hooks into saving and analytics; PostInitialize then makes the main
 * provider active if there is a locations config. Until a provider is active, those hooks do
 * nothing.
 */
#include "levels/provider/LevelsManager.h"

#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "profile/StatisticsData.h"

namespace game {

namespace {

/// What older versions counted, which is forgotten there.
void Migrate(LevelProviderSave& save) {
  if (const auto* old = CorvanelSave::Instance().GetData<CommonLevelsManagerSaveData>())
    save.CurrentLevelProgressInfo = old->CurrentLevelProgressInfo;
  auto* old = CorvanelSave::Instance().GetData<CommonStatisticsManagerData>();
  if (!old) return;
  // Each std::exchange takes the value out and leaves the default behind, so a count lives in one
  // record only.
  save.LevelsProgress = std::exchange(old->LevelsProgress, {});
  save.CompletedLevelsCount.SetValue(old->CompletedLevelsCount.Value());
  old->CompletedLevelsCount.RemoveValue();
  save.BattlesCount.SetValue(old->BattlesCount.Value());
  old->BattlesCount.RemoveValue();
  save.CompletedUntrackLevelsCount = std::exchange(old->CompletedBonusLevelsCount, 0);
  save.StartedLevelsCount = std::exchange(old->StartedLevelsCount, 0);
  save.IsFirstLocationStarted = std::exchange(old->IsFirstLocationStarted, false);
  save.CurrentLocationIndex = std::exchange(old->CurrentLocationIndex, 0);
  save.CompletedLocationCount = std::exchange(old->CompletedLocationCount, 0);
  save.CurrentLocationLevelIndex = std::exchange(old->CurrentLocationLevelIndex, 0);
  save.LastLevelAnalyticsInfo = std::exchange(old->LastLevelAnalyticsInfo, {});
}

}  // namespace

void LevelsManager::Initialize() {
  CorvanelSave::Instance().OnExitSavingEvent.Add(this, &LevelsManager::InstanceOnOnExitSavingEvent);
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

// Providers read this manager, so it has to be there.
void LevelsManager::PostInitialize() {
  auto* settings = GameConfigsProvider::Instance().GetConfig<CommonLocationsSettings>();
  if (!settings) return;
  _mainProvider = &ProviderByConfig(*settings);
  SetupMainProvider();
}

void LevelsManager::DestroyImpl() {
  if (_provider) _provider->ReleaseCurrentLevel();
}

LevelProvider& LevelsManager::ProviderByConfig(CommonLocationsSettings& settings) {
  // For a new key operator[] inserts an empty pointer, so the null test below tells a first
  // request from a later one. Settings that share a key get the provider that was set up with the
  // first of them.
  std::unique_ptr<LevelProvider>& provider = _providers[settings.ProviderKey()];
  if (!provider) {
    provider = settings.ProviderCreator().CreateProvider();
    provider->Setup(settings, GetProviderSave(settings.ProviderKey()));
  }
  return *provider;
}

void LevelsManager::SetupProvider(LevelProvider& provider) {
  if (_provider == &provider) return;
  if (_provider) {
    // Disposed while its events are still heard, so whatever it raises on the way out is passed
    // on.
    _provider->Dispose();
    _heard.End();
  }
  _provider = &provider;
  ProviderListener.SetValue(&provider);
  // Runs after the new provider is set, so code it calls finds that one here, but before listening
  // begins, so events raised inside it are not passed on.
  provider.Initialize();
  _heard.Hear(provider.OnDataRefreshed, this, &LevelsManager::InvokeRefreshCondition);
  _heard.Hear(provider.OnLevelCreated, this, &LevelsManager::TellLevelCreated);
  _heard.Hear(provider.OnLevelDisposed, this, &LevelsManager::TellLevelDisposed);
}

LevelProviderSave& LevelsManager::GetProviderSave(const std::string& key) {
  auto* data = CorvanelSave::Instance().GetData<LevelsSaveDataMain>();
  if (!data) {
    if (!_unsavedData) _unsavedData = std::make_unique<LevelsSaveDataMain>();
    data = _unsavedData.get();
  }
  const auto [record, isNew] = data->Datas.try_emplace(key);
  // A record that was loaded is found, not inserted, so the old counts are taken over once and
  // never overwrite later progress.
  if (isNew && key == LevelsSaveDataMain::DefaultLevelKey) Migrate(record->second);
  // A std::map does not move its entries, so this reference stays valid while other keys are
  // added.
  return record->second;
}

void LevelsManager::InstanceOnOnExitSavingEvent() {
  if (_provider) _provider->TryExitSave();
}

void LevelsManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  if (_provider) _provider->FillCurrentLevelParameters(parameters);
}

}  // namespace game
