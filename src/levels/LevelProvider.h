#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "levels/CommonLevel.h"

namespace game {

/// The player's way through the levels.
class LevelsSaveDataMain : public CorvanelSaveData {
  FIELDS(LevelsSaveDataMain, CorvanelSaveData, StartedLevelsCount, CurrentLocationIndex, CurrentLocationLevelIndex)
 public:
  int32_t StartedLevelsCount = 0;
  int32_t CurrentLocationIndex = 0;
  int32_t CurrentLocationLevelIndex = 0;
};

/// Makes, starts and ends the one level that there is at a time.
class LevelProvider : public Object {
 public:
  Event<CommonLevel*> OnLevelCreated;
  Event<CommonLevel*> OnLevelDisposed;

  void Setup(CommonLocationsSettings* config, LevelsSaveDataMain* save);

  CommonLevel* CurrentLevel() const { return _currentLevel; }
  /// None as info means the player's current level. Fails when its template cannot be loaded; the old level is then
  /// gone.
  virtual Task<> CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info = nullptr);
  virtual void StartLevel();
  virtual void DestroyCurrentLevel();
  bool IsLevelStarted() const { return _isLevelStarted; }

 private:
  void FillMissing(CommonCreateLevelInfo& info) const;

  Ref<CommonLocationsSettings> _config;
  Ref<LevelsSaveDataMain> _save;
  Ref<CommonLevel> _currentLevel;
  bool _isLevelStarted = false;
};

/// Where the rest of the game finds the levels.
class LevelsManager : public Singleton<LevelsManager> {
 public:
  game::LevelProvider& LevelProvider() { return _levelProvider; }
  template <class T = CommonLevel>
  T* GetCurrentLevel() const {
    return dynamic_cast<T*>(_levelProvider.CurrentLevel());
  }

  void Initialize() override;

 protected:
  void DestroyImpl() override { _levelProvider.DestroyCurrentLevel(); }

 private:
  game::LevelProvider _levelProvider;
};

}  // namespace game
