#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"

namespace game {

class SessionManagerSaveData : public CorvanelSaveData {
  FIELDS(SessionManagerSaveData, CorvanelSaveData, IngameTime, AllTime)
 public:
  float IngameTime = 0;  // seconds of the unscaled game clock
  float AllTime = 0;     // of the real one, pauses included
  bool ChangesByItself() const override { return true; }

  int32_t CurrentVersion() const override { return 1; }
  void SaveMigrate() override;

 protected:
  void ProcessLocalUpdate(int32_t, int32_t) override { AllTime = IngameTime; }
};

/// Counts how long the player has played, over all runs of the game.
class SessionManager : public Singleton<SessionManager>, public IAnalyticsGlobalExt {
 public:
  static constexpr const char* AllPlaytimeAnalytics = "playtime";
  static constexpr const char* IngamePlaytimeAnalytics = "playtime_ingame";

  float IngameTimeSeconds() const { return _saveData ? _saveData->IngameTime : 0; }
  float AllTimeSeconds() const { return _saveData ? _saveData->AllTime : 0; }
  float AllTimeMinutes() const { return AllTimeSeconds() / 60; }

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
  void Initialize() override;

 private:
  void Update();

  // Up to here this run is counted. A restart inside the game goes on counting where the last manager stopped.
  static inline double _lastWroteAllTime = 0;
  static inline double _lastWroteIngameTime = 0;
  Ref<SessionManagerSaveData> _saveData;
};

}  // namespace game
