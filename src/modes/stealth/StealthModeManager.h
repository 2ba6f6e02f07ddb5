#pragma once
#include "core/events/Listeners.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/time/TimeSpan.h"
#include "core/values/ChangeableValueObject.h"
#include "modes/stealth/ItemEntity.h"
#include "screens/toasts/ToastInfos.h"

namespace game {

class PopupBase;

/// An event in which the player sneaks through a few levels. Events and pauses take turns as long as the game is
/// installed, and each event has other levels. While one of its popups is open, or a level is played, the clock waits.
class StealthModeManager : public Singleton<StealthModeManager>, public IConditionController {
 public:
  static constexpr const char* CollectPlacement = "StealthModePopup";

  Event<> OnStartLevel;
  /// Of the event or the pause.
  ChangeableValue<bool> HasEventTime;
  ChangeableValue<bool> IsNotification;  // there is something new to play
  ChangeableValue<TimeSpan> EventTime;   // what is left
  TimeInfo FullEventTime;
  ChangeableValueObject<game::StealthConfig> StealthConfig;
  ChangeableValue<int32_t> WinLevelsCount;  // in this event
  /// The player was shown the way here and played on: he is asked again when he next starts the game.
  bool IsInvitationDeclined = false;

  bool IsActiveEvent() const { return SaveData().IsActiveEvent.Value(); }
  const std::vector<std::unique_ptr<ItemEntity>>& Entities() const { return _entities; }
  /// Whose level is played.
  ItemEntity* CurrentEntity() const { return _currentEntity; }
  ManagerConfig& Config() const { return *_config; }
  StealthModeManagerSaveData& SaveData() const { return *_saveData; }
  /// The last chest was taken.
  bool IsFinishAllMissions() const;

  void ShowPopup();
  /// The player has closed it.
  void HidePopup();
  PopupBase* ShowInfoPopup();

  void PlayDay(ItemEntity& item, bool isRevive);
  void RestartDay();
  /// The level is won, whatever becomes of the screen that tells of it.
  void BookWin();
  /// The result was shown, and the player is back in the menu.
  void CompleteLevel(bool isWin);
  /// The player has left the level before it was decided.
  void LeaveLevel();

  void RefreshEventTime();
  void SetEvent(bool isActive, const DateTime& eventTime, bool isForce, bool isNext);

  void Initialize() override;

 protected:
  void PostInitialize() override;

 private:
  void TryStartEvent();
  void InitEvent();
  void InitEventTime();
  void InitStealthConfig(bool isNext);
  void CreateSaveInfos();
  void CreateEntities();
  void DisposeEntities();
  void CollectLeftRewards();
  Task<> TellOf(std::vector<CommonRewardEntity> leftRewards);
  void ResetBar();
  void BarChanged();
  void RefreshNotification();
  game::StealthConfig* SavedConfig() const;

  Ref<ManagerConfig> _config;
  Saved<StealthModeManagerSaveData> _saveData;
  std::vector<std::unique_ptr<ItemEntity>> _entities;
  Ref<ItemEntity> _currentEntity;
  TextualToastInfo _leftRewardsToast;
  Task<> _telling;
  bool _canChangeEvent = true;
  bool _isPopupShowed = true;  // not yet in this run of the game
  Listeners _awaited;          // heard until events begin
};

}  // namespace game
