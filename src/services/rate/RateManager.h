#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "core/loading/SequentialExecutor.h"
#include "core/save/Saved.h"
#include "core/time/Waits.h"
#include "engine/assets/Asset.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// A step of a sequence that lasts until the player has dealt with the rate prompt; when none may come, one frame.
class RatePopupShowSequential : public SequentialExecutorImpl {
  FIELDS(RatePopupShowSequential, SequentialExecutorImpl)
 public:
  Task<> ProcessRoutine() override;
};

class RateManagerConfig : public Asset {
  FIELDS(RateManagerConfig, Asset, TestShow, HoursBetweenShows, MinutesIngameBeforeFirstShow, androidAppLink, IsDebug,
         Popup, ShowRateSequential, Conditions)
 public:
  bool TestShow = false;  // at every request
  int32_t HoursBetweenShows = 24;
  int32_t MinutesIngameBeforeFirstShow = 10;
  bool IsDebug = false;
  ResourceAssetLink Popup;
  std::unique_ptr<SequentialExecutorImpl> ShowRateSequential = std::make_unique<RatePopupShowSequential>();
  game::Conditions Conditions;

  /// The game's page in the store.
  const std::string& AppLink() const { return androidAppLink; }

 private:
  std::string androidAppLink;
};

class RateManagerSaveData : public CorvanelSaveData {
  FIELDS(RateManagerSaveData, CorvanelSaveData, LastShowedRateDate, ShowsCount, IsGameRated)
 public:
  DateTime LastShowedRateDate;
  int32_t ShowsCount = 0;
  bool IsGameRated = false;

  void SaveMigrate() override;
};

/// Asks the player for a rating: first after some time of play, then every now and then until there is one.
class RateManager : public Singleton<RateManager> {
 public:
  bool CanShow() const;
  /// Shows the prompt if it may come and is not open.
  void TryShowRatePopup(const std::string& showReason);
  /// The same; gives the wait for the open prompt's end, or none.
  std::shared_ptr<WaitForComplete> TryShowRatePopupCoroutine(const std::string& showReason);
  SequentialExecutorImpl* ShowRateSequential() const { return _config ? _config->ShowRateSequential.get() : nullptr; }

  // For the prompt.
  /// Opens the store's page; unless forced, only for a game without a rating.
  void TryRateApp(bool force);
  void RememberRate() { _saveData->IsGameRated = true; }
  void RememberShow();
  /// 0 stars: closed without an answer.
  void InvokeRateEvent(int mark, const std::string& showReason) const;

  void Initialize() override;

 private:
  bool IsTime() const;
  double HoursSinceShow() const;

  Ref<RateManagerConfig> _config;
  Saved<RateManagerSaveData> _saveData;
  std::shared_ptr<WaitForComplete> _openPrompt;
};

}  // namespace game
