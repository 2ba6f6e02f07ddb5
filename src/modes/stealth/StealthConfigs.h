#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/save/CorvanelSaveData.h"
#include "core/time/DateTime.h"
#include "core/time/TimeInfo.h"
#include "core/values/ChangeableValue.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

class BarItemView;
class CommonLocationsSettings;
class RewardChestUiController;

/// Of a level of the event.
enum class ItemState : int32_t {
  None = 0,
  Locked = 1,
  Current = 2,    // open, and never won in this event
  Available = 3,  // all are won, and it can be played once more
  Completed = 4,
};
ENUM(ItemState, None, Locked, Current, Available, Completed)

/// A chest on the bar. It opens when so many levels are won, a number that also stands for it in saves.
struct BarStageInfo {
  VALUE(BarStageInfo, WinLevelsCount, Icon, CompleteIcon, Rewards, ItemTemplate, UiChestTemplate)
  int32_t WinLevelsCount = 0;
  Ref<Sprite> Icon, CompleteIcon;
  std::vector<CommonRewardEntity> Rewards;
  Ref<BarItemView> ItemTemplate;
  Ref<RewardChestUiController> UiChestTemplate;
};
struct BarInfo {
  VALUE(BarInfo, StageInfos)
  std::vector<BarStageInfo> StageInfos;  // by rising numbers
  int MaxWinCount() const { return StageInfos.back().WinLevelsCount; }
};

/// A level of the event: its boss, and what he brings.
class ItemInfo : public Object {
  FIELDS(ItemInfo, Object, BossName, OverrideBossName, Icon, Reward, AdReward, OverrideReward, BarReward,
         OpenItemConditions)
 public:
  std::string BossName, OverrideBossName;  // terms; the second one once all are won
  Ref<Sprite> Icon;
  CommonRewardEntity Reward;
  CommonRewardEntity AdReward;  // when he was beaten before
  CommonRewardEntity OverrideReward;
  CommonRewardEntity BarReward;
  Conditions OpenItemConditions;
};

/// One event.
class StealthConfig : public Object {
  FIELDS(StealthConfig, Object, ItemInfos, Location, EnemiesReward, BarInfo)
 public:
  std::vector<std::unique_ptr<ItemInfo>> ItemInfos;
  Ref<CommonLocationsSettings> Location;  // whose levels belong to the items, in this order
  CommonRewardEntity EnemiesReward;       // for each
  game::BarInfo BarInfo;
};

class ManagerConfig : public Asset {
  FIELDS(ManagerConfig, Asset, EventDelay, EventDuration, Configs, Conditions, TutorialsConditions, InfoPopup)
 public:
  TimeInfo EventDelay, EventDuration;  // events and pauses take turns
  std::vector<std::unique_ptr<StealthConfig>> Configs;
  game::Conditions Conditions;           // while the mode is open
  game::Conditions TutorialsConditions;  // until they hold, levels are lessons
  ResourceAssetLink InfoPopup;

  void OnLoaded() override;
};

struct ItemSaveInfo {
  VALUE(ItemSaveInfo, State, IsPlayed, IsCollectedBarReward, ShouldCollectBarReward)
  ChangeableValue<ItemState> State{ItemState::Locked};
  bool IsPlayed = false;
  bool IsCollectedBarReward = false;
  bool ShouldCollectBarReward = false;  // a win that the bar does not know yet
};

class StealthModeManagerSaveData : public CorvanelSaveData {
  FIELDS(StealthModeManagerSaveData, CorvanelSaveData, CurrentStealthConfigIndex, AllWinLevelsCount, StartEventDate,
         SaveInfos, IsActiveEvent, CollectedBarStages, IsOverrideEvent)
 public:
  int32_t CurrentStealthConfigIndex = -1;  // there was none yet
  ChangeableValue<int32_t> AllWinLevelsCount;
  DateTime StartEventDate;  // of the event, or of the pause
  std::vector<ItemSaveInfo> SaveInfos;
  ChangeableValue<bool> IsActiveEvent;
  std::vector<int32_t> CollectedBarStages;
  ChangeableValue<bool> IsOverrideEvent;  // all levels are won, and each can be played once more
  /// Events come and go by the date, and the levels know what was won in them.
  bool ChangesByItself() const override { return true; }
};

/// So many levels of this event are won.
class StealthCompletedLevelsCondition : public OneCommonConditionBase {
  FIELDS(StealthCompletedLevelsCondition, OneCommonConditionBase, _minValue)
 public:
  IConditionController* ConditionController() const override;

 protected:
  std::string FailTextValue(const ConditionFailInfo& info) const override;

 private:
  bool IsSuccessImpl() const override;
  int32_t _minValue = 0;
};

}  // namespace game
