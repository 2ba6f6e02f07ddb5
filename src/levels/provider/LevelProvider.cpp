#include "levels/provider/LevelProvider.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/save/CorvanelSave.h"
#include "core/utils/EnumUtils.h"
#include "core/utils/StringUtils.h"
#include "engine/render/Camera.h"
#include "levels/camera/CameraController.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/CommonLevelUtils.h"

namespace game {

namespace {

using enum CommonLevelCreateConfig;
using Keys = AnalyticsKeys::Levels;

bool Wants(const CommonCreateLevelInfo& info, CommonLevelCreateConfig what) {
  return EnumUtils::ContainsFlag(info.Config, what);
}

void SaveNow() { CorvanelSave::Instance().SaveInBackground(); }

void FillLevelParameters(AnalyticsParameters& parameters, const CurrentLevelAnalyticsInfo& info, int attempt,
                         float progress) {
  parameters.Set(Keys::NameParam, info.LevelName);
  parameters.Set(Keys::Parameters::Loop, info.LevelLoop);
  parameters.Set(Keys::Parameters::Type, info.LevelType);
  parameters.Set(Keys::NumberParam, info.LevelNumber);
  parameters.Set(Keys::StartNumParam, attempt);
  parameters.Set(Keys::ProgressParam, FormatNumber(progress * 100, "N0"));
}

}  // namespace

void LevelProvider::Setup(CommonLocationsSettings& config, LevelProviderSave& save) {
  _config = &config;
  _save = &save;
  GoOnWithNewLocations();
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

// Who began the story again before it grew goes on with the first location that is new to him.
void LevelProvider::GoOnWithNewLocations() {
  const auto isNew = [this](int location) {
    return std::ranges::none_of(_config->LocationByIndex(location)->LevelInfos,
                                [this](const auto& level) { return _save->LevelsProgress.contains(level->Name); });
  };
  const int count = int(_config->TutorialLocationInfos().size() + _config->LocationInfos().size());
  int next = count;
  while (next > 0 && isNew(next - 1)) --next;
  if (next == 0 || next == count || _save->CurrentLocationIndex < next) return;
  _save->CurrentLocationIndex = next;
  _save->CurrentLocationLevelIndex = 0;
}

void LevelProvider::Initialize() {
  _heard.Hear(Save().BattlesCount.OnValueChangedEvent, this, &LevelProvider::IntValueChangedEvent);
  _heard.Hear(Save().CompletedLevelsCount.OnValueChangedEvent, this, &LevelProvider::IntValueChangedEvent);
  ProviderInitializeImpl();
}

void LevelProvider::Dispose() {
  _heard.End();
  if (_currentLevel) DestroyCurrentLevel();
  ProviderDisposeImpl();
}

Task<> LevelProvider::CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info) {
  if (!info) info = CommonCreateLevelInfo::Default();
  if (!info->LocationInfo) info->LocationInfo = Config().CurrentLocation();
  if (!info->LevelInfo) info->LevelInfo = info->LocationInfo->LevelByIndex(Save().CurrentLocationLevelIndex);
  if (Wants(*info, DestroyOldLevel)) DestroyCurrentLevel();
  _createLevelInfo = info;
  if (Wants(*info, CommonLevelCreateConfig::CreateNewLevel)) co_await CreateNewLevel(info);
  if (_createLevelInfo == info) PostLevelCreated();
}

Task<> LevelProvider::CreateLevelAsync(std::shared_ptr<CommonCreateLevelInfo> info) {
  if (!info) info = CommonCreateLevelInfo::Default();
  info->ShouldLoadAsync = true;
  co_await CreateLevel(info);
}

Task<> LevelProvider::CreateNewLevel(std::shared_ptr<CommonCreateLevelInfo> info) {
  if (Save().CurrentLevelProgressInfo.Time >= 0) ReportLeftAttempt();
  CommonLevelUtils::ApplyLocationSettings(*info->LocationInfo, info->Config);
  _currentLevelInfo = info->LevelInfo;
  _currentLocationInfo = info->LocationInfo;
  if (!std::exchange(Save().IsFirstLocationStarted, true)) _currentLocationInfo->LocationStart();
  SaveNow();

  CommonLevel* original = info->ShouldLoadAsync ? co_await _currentLevelInfo->LoadAsync() : _currentLevelInfo->Load();
  if (_createLevelInfo != info) co_return;  // another one was asked for while this one was read
  if (!original) throw std::runtime_error("no level \"" + _currentLevelInfo->LevelTemplateAsset.Name() + "\"");
  if (original->LevelType() != _currentLevelInfo->Type)
    log::Error("{} is a level of the type \"{}\", but \"{}\" in its location",
               _currentLevelInfo->LevelTemplateAsset.ResourcePath(), original->LevelType(), _currentLevelInfo->Type);
  _currentLevel = &Instantiate(*original);
  CommonLevel& level = *_currentLevel;
  level.SetName(_currentLevelInfo->Name);
  level.OnLevelFinished.Add(this, &LevelProvider::CurrentLevelOnOnLevelFinished);
  // A mode's levels are numbered in their own settings.
  level.SetLevelIndex(info->IsLevelReplay ? _currentLevelInfo->Number - 1 : Save().FullCompletedLevelsCount());
  level.CreateLevelInfo = info;
  level.Provider = this;
  level.LevelInfo = _currentLevelInfo;
  level.LocationInfo = _currentLocationInfo;

  level.LevelProgress = ProgressForLevel(level.Name());
  level.StartAttemptsTime = level.LevelProgress.AttemptsTime;
  if (Wants(*info, ApplyCameraColor)) SetCameraColor(_currentLocationInfo->CameraColor);

  PreSetupLevelImpl();
  level.Create();
  SetupLevelImpl();
  level.FinishSetup();
  CurrentLevelListener.SetValue(&level);
  if (Wants(*info, InitializeLevel)) level.Initialize();
  FillLevelAnalytics();
  if (Wants(*info, InitializeLevel)) PostInitializeLevel();
  Save().LastLevelAnalyticsInfo = _currentLevelAnalytics;
}

void LevelProvider::FillLevelAnalytics() {
  const CommonLevel& level = *_currentLevel;
  const int tutorialLevels = Config().TutorialLevelsCount();
  const float loops = float(std::max(0, Save().FullCompletedLevelsCount() - tutorialLevels)) /
                      float(Config().LevelsCount() - tutorialLevels);
  _currentLevelAnalytics = {.LevelNumber = level.LevelIndex() + 1,
                            .LevelName = level.Name(),
                            .LevelCount = Save().StartedLevelsCount + 1,
                            .LevelDiff = level.LevelDifficulty(),
                            .LevelLoop = 1 + int(loops),
                            .LevelRandom = false,
                            .LevelType = StringUtils::ToCase(level.LevelType(), StringCaseType::Lower),
                            .LevelGameMode = level.LevelGameMode(),
                            .ProgressInfo = level.LevelProgress,
                            .Result = {}};
}

// The program was left during the last attempt, which ended with that. What comes next may be another level.
void LevelProvider::ReportLeftAttempt() {
  const int seconds = std::exchange(Save().CurrentLevelProgressInfo, LastCommonLevelSavedProgressInfo::Empty()).Time;
  Save().BattlesCount.SetValue(Save().BattlesCount.Value() + 1);
  CurrentLevelAnalyticsInfo left = Save().LastLevelAnalyticsInfo;
  if (left.LevelName.empty()) return;  // the earlier game did not always note it
  CommonLevelSaveInfo& record = Save().LevelsProgress[left.LevelName];
  record.AttemptsTime += seconds;
  left.ProgressInfo = record;
  left.ProgressInfo.IsCompleted = false;
  left.ProgressInfo.Time = seconds;
  left.Result = Keys::Values::Leave;
  InvokeFinishEvent(left);
}

void LevelProvider::StartLevel() {
  if (!_currentLevel) return;
  CommonLevel& level = *_currentLevel;
  Save().CurrentLevelProgressInfo = LastCommonLevelSavedProgressInfo::Start();
  ++Save().StartedLevelsCount;
  ++level.LevelProgress.AttemptCount;
  Save().LevelsProgress[level.Name()] = level.LevelProgress;

  AnalyticsParameters parameters{{Keys::Parameters::Diff, _currentLevelAnalytics.LevelDiff},
                                 {Keys::Parameters::Random, _currentLevelAnalytics.LevelRandom},
                                 {Keys::Parameters::GameMode, _currentLevelAnalytics.LevelGameMode}};
  EditStartEventData(parameters);
  AnalyticsManager::Instance().SendEvent(Keys::StartEventName, parameters, AnalyticsType::CustomEvents);
  AnalyticsManager::Instance().ForceSendAllEvents();

  level.StartLevel();
  IsLevelStarted.SetValue(true);
  OnDataRefreshed();
}

void LevelProvider::FinishLevel(bool isWin, const std::string& finishType) {
  if (_currentLevel) _currentLevel->FinishLevel(isWin, finishType);
}

void LevelProvider::CurrentLevelOnOnLevelFinished(const CommonLevelFinishInfo& finishInfo) {
  // One that was taken down before its start was no attempt.
  if (!IsLevelStarted.Value() && finishInfo.FinishType == DestroyFinishType) return;
  LevelProviderSave& save = Save();
  _currentLevelAnalytics.ProgressInfo = _currentLevel->ActualLevelProgress();
  PreLevelFinishImpl(finishInfo);
  save.CurrentLevelProgressInfo = LastCommonLevelSavedProgressInfo::Empty();
  _currentLevelAnalytics.ProgressInfo.IsCompleted = finishInfo.IsWin;
  _currentLevelAnalytics.Result = finishInfo.IsWin ? Keys::Values::Win : Keys::Values::Lose;
  InvokeFinishEvent(_currentLevelAnalytics);
  _completeLevelTime = _currentLevelAnalytics.ProgressInfo.Time;
  save.BattlesCount.SetValue(save.BattlesCount.Value() + 1);
  if (finishInfo.IsWin) {
    if (!IsReplayLevel()) {
      if (Config().UseAnotherCounterForBonusLevel() && _currentLevel->IsBonusLevel())
        ++save.CompletedUntrackLevelsCount;
      else
        save.CompletedLevelsCount.SetValue(save.CompletedLevelsCount.Value() + 1);
      ++save.CurrentLocationLevelIndex;
    }
    ResetAttempts(_currentLevelAnalytics.LevelName);
  }
  IsLevelStarted.SetValue(false);
  OnDataRefreshed();
  SaveNow();
  PostLevelFinishImpl(finishInfo);
}

void LevelProvider::InvokeFinishEvent(CurrentLevelAnalyticsInfo info) {
  info.ProgressInfo.Progress = std::clamp(info.ProgressInfo.Progress, 0.0f, 1.0f);
  SaveLevelProgress(info.LevelName, info.ProgressInfo);
  info = EditFinishAnalyticsProgress(info);
  using Names = Keys::Parameters;
  AnalyticsParameters parameters{{Names::Diff, info.LevelDiff},         {Names::Loop, info.LevelLoop},
                                 {Names::Random, info.LevelRandom},     {Names::Type, info.LevelType},
                                 {Names::GameMode, info.LevelGameMode}, {Names::Time, info.ProgressInfo.Time},
                                 {Names::Result, info.Result}};
  FillLevelParameters(parameters, info, info.ProgressInfo.AttemptCount, info.ProgressInfo.Progress);
  EditFinishEventData(parameters);
  AnalyticsManager::Instance().SendEvent(Keys::FinishEventName, parameters, AnalyticsType::CustomEvents);
  AnalyticsManager::Instance().ForceSendAllEvents();
}

void LevelProvider::RestartLevel() {
  if (_currentLevel) {
    Save().CurrentLevelProgressInfo = LastCommonLevelSavedProgressInfo::Empty();
    _currentLevelAnalytics.ProgressInfo = _currentLevel->ActualLevelProgress();
    _currentLevelAnalytics.Result = Keys::Values::Reload;
    InvokeFinishEvent(_currentLevelAnalytics);
  }
  CreateLevel();
}

void LevelProvider::DestroyCurrentLevel() {
  if (!_currentLevel) return;
  DisposeCurrentLevel();
  DestroyNow(_currentLevel->Owner());
  _currentLevel = nullptr;
  CurrentLevelListener.SetValue(nullptr);
  if (_currentLevelInfo) _currentLevelInfo->Dispose();
}

void LevelProvider::DisposeCurrentLevel() {
  CommonLevel& level = *_currentLevel;
  if (!level.IsLevelFinished()) level.FinishLevel(false, DestroyFinishType);
  DisposeCurrentLevelImpl();
  level.Dispose();
  IsLevelStarted.SetValue(false);
  OnLevelDisposed(&level);
}

void LevelProvider::ReleaseCurrentLevel() {
  if (!_currentLevel) return;
  _currentLevel->Dispose();
  DestroyNow(_currentLevel->Owner());
}

void LevelProvider::TryExitSave() {
  if (!_currentLevel || _currentLevel->CurrentState.Value() != CommonLevelState::Started) return;
  const CommonLevelSaveInfo& progress = _currentLevel->ActualLevelProgress();
  Save().CurrentLevelProgressInfo = {progress.Time, progress.AttemptsTime, _currentLevel->Progress()};
}

CommonLevelSaveInfo LevelProvider::ProgressForLevel(const std::string& levelName) const {
  const auto found = Save().LevelsProgress.find(levelName);
  return found == Save().LevelsProgress.end() ? CommonLevelSaveInfo::Empty() : found->second;
}

void LevelProvider::SaveLevelProgress(const std::string& levelName, const CommonLevelSaveInfo& progress) {
  CommonLevelSaveInfo made = progress;
  if (made.IsCompleted) made.Reset();
  if (made.CompareTo(ProgressForLevel(levelName)) >= 0) Save().LevelsProgress[levelName] = made;
}

void LevelProvider::ResetAttempts(const std::string& levelName) {
  CommonLevelSaveInfo progress = ProgressForLevel(levelName);
  progress.Reset();
  Save().LevelsProgress[levelName] = progress;
}

void LevelProvider::ResetLevelProgress(const std::string& levelName) {
  Save().LevelsProgress[levelName] = CommonLevelSaveInfo::Empty();
}

void LevelProvider::ResetLevelsProgress() {
  Save().LevelsProgress.clear();
  Save().CurrentLocationIndex = 0;
  Save().CurrentLocationLevelIndex = 0;
}

void LevelProvider::RefreshLevelInfo() {
  _currentLocationInfo = Config().CurrentLocation();
  _currentLevelInfo = _currentLocationInfo->LevelByIndex(Save().CurrentLocationLevelIndex);
}

void LevelProvider::SetCameraColor(const Color& color) {
  const CameraController* rig = _currentLevel ? _currentLevel->CameraController() : nullptr;
  if (rig && rig->CurrentCamera()) rig->CurrentCamera()->SetBackground(color);
}

void LevelProvider::SwitchCamera(bool isActive) {
  if (_currentLevel && _currentLevel->CameraController())
    _currentLevel->CameraController()->Owner().SetActive(isActive);
}

void LevelProvider::FillGlobalParameters(AnalyticsParameters& parameters) {
  const std::string& name = Config().CountAnalyticsName();
  parameters.Set(name.empty() ? Keys::CountParam : name, Save().StartedLevelsCount);
}

void LevelProvider::FillCurrentLevelParameters(AnalyticsParameters& parameters) const {
  if (!_currentLevel || _currentLevelAnalytics.LevelName.empty()) return;
  FillLevelParameters(parameters, _currentLevelAnalytics, _currentLevel->LevelProgress.AttemptCount,
                      _currentLevel->Progress());
}

}  // namespace game
