#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/values/ChangeableValueObject.h"
#include "engine/loop/Task.h"
#include "engine/maths/Color.h"
#include "levels/model/CommonLevel.h"
#include "levels/provider/LevelsSaveData.h"

namespace game {

class CommonLocationsSettings;

/// Makes, starts and ends the one level that there is at a time of one list of locations, keeps the player's way
/// through them and reports it. Modes derive from it.
class LevelProvider : public Object, public IAnalyticsGlobalExt {
 public:
  static constexpr const char* DefaultFinishType = CommonLevelFinishInfo::DefaultFinishType;
  static constexpr const char* DestroyFinishType = CommonLevelFinishInfo::DestroyFinishType;

  Event<> OnDataRefreshed;
  Event<CommonLevel*> OnLevelCreated;
  Event<CommonLevel*> OnLevelDisposed;
  /// From the start until the end has been dealt with. Only the provider writes it, and the next one.
  ChangeableValue<bool> IsLevelStarted;
  ChangeableValueObject<CommonLevel> CurrentLevelListener;

  CommonLevel* CurrentLevel() const { return _currentLevel; }
  template <class T>
  T* GetCurrentLevel() const {
    return dynamic_cast<T*>(CurrentLevel());
  }
  LevelProviderSave& Save() const { return *_save; }
  CommonLocationsSettings& Config() const { return *_config; }
  /// Of the current level, or of the next one.
  CommonLevelInfo* CurrentLevelInfo() const { return _currentLevelInfo; }
  CommonLocationInfo* CurrentLocationInfo() const { return _currentLocationInfo; }
  const std::shared_ptr<CommonCreateLevelInfo>& CreateLevelInfo() const { return _createLevelInfo; }
  bool IsReplayLevel() const { return _createLevelInfo && _createLevelInfo->IsLevelReplay; }
  int CompleteLevelTime() const { return _completeLevelTime; }  // seconds of the last finished attempt

  /// None as info means the player's current level. Fails when its template cannot be loaded; the old level is then
  /// gone.
  virtual Task<> CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info = nullptr);
  Task<> CreateLevelAsync(std::shared_ptr<CommonCreateLevelInfo> info = nullptr);
  virtual void StartLevel();
  void FinishLevel(bool isWin, const std::string& finishType = {});
  /// The attempt counts as given up, and the player's current level begins anew.
  virtual void RestartLevel();
  virtual void DestroyCurrentLevel();

  CommonLevelSaveInfo ProgressForLevel(const std::string& levelName) const;
  bool IsLevelComplete(const std::string& levelName) const { return ProgressForLevel(levelName).IsCompleted; }
  /// A worse one than the one that is kept changes nothing.
  void SaveLevelProgress(const std::string& levelName, const CommonLevelSaveInfo& progress);
  void ResetAttempts(const std::string& levelName);
  void ResetLevelProgress(const std::string& levelName);
  void ResetLevelsProgress();
  /// Where the player stands now, whatever level is there.
  void RefreshLevelInfo();

  void SetCameraColor(const Color& color);
  void SwitchCamera(bool isActive);
  void InvokeRefresh() { OnDataRefreshed(); }

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
  /// Of the current level; for the active provider.
  void FillCurrentLevelParameters(AnalyticsParameters& parameters) const;

  // By the levels manager.
  void Setup(CommonLocationsSettings& config, LevelProviderSave& save);
  void Initialize();
  void Dispose();
  /// Remembers the attempt under way, since the program may end now.
  void TryExitSave();
  /// Without an end: the program is over, or begins anew.
  void ReleaseCurrentLevel();

 protected:
  virtual void ProviderInitializeImpl() {}
  virtual void ProviderDisposeImpl() {}
  virtual void PreSetupLevelImpl() {}
  virtual void SetupLevelImpl() {}
  virtual void PostInitializeLevel() {}
  /// Before counters change and anything is reported.
  virtual void PreLevelFinishImpl(const CommonLevelFinishInfo&) {}
  virtual void PostLevelFinishImpl(const CommonLevelFinishInfo&) {}
  virtual void DisposeCurrentLevelImpl() {}
  virtual void EditStartEventData(AnalyticsParameters&) {}
  virtual void EditFinishEventData(AnalyticsParameters&) {}
  virtual CurrentLevelAnalyticsInfo EditFinishAnalyticsProgress(const CurrentLevelAnalyticsInfo& info) { return info; }
  virtual void PostLevelCreated() { OnLevelCreated(_currentLevel); }

 private:
  Task<> CreateNewLevel(std::shared_ptr<CommonCreateLevelInfo> info);
  void FillLevelAnalytics();
  void ReportLeftAttempt();
  void DisposeCurrentLevel();
  void GoOnWithNewLocations();
  void CurrentLevelOnOnLevelFinished(const CommonLevelFinishInfo& finishInfo);
  void InvokeFinishEvent(CurrentLevelAnalyticsInfo info);
  void IntValueChangedEvent(int32_t) { OnDataRefreshed(); }

  Ref<CommonLocationsSettings> _config;
  Ref<LevelProviderSave> _save;
  Ref<CommonLevel> _currentLevel;
  Ref<CommonLevelInfo> _currentLevelInfo;
  Ref<CommonLocationInfo> _currentLocationInfo;
  std::shared_ptr<CommonCreateLevelInfo> _createLevelInfo;
  CurrentLevelAnalyticsInfo _currentLevelAnalytics;
  int _completeLevelTime = 0;
  Listeners _heard;
};

}  // namespace game
