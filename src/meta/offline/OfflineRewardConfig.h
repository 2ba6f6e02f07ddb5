#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/save/CorvanelSaveData.h"
#include "core/utils/MinMax.h"
#include "resources/rewards/RewardSO.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

struct OfflineSaveData {
  VALUE(OfflineSaveData, GoOfflineTime)
  DateTime GoOfflineTime;
};
class OfflineSaves : public CorvanelSaveData {
  FIELDS(OfflineSaves, CorvanelSaveData, Datas)
 public:
  std::map<std::string, OfflineSaveData> Datas;  // by the configuration's id
};

/// What the player gets for the time that he was away.
class OfflineRewardConfig : public Asset {
  FIELDS(OfflineRewardConfig, Asset, Id, OfflineReward, OfflineMinutesRange, IncomeMultiplier, RewardPopupMultiplier,
         AvailableConditions, RewardPopup, TestMinutes, IsDebugLog, CanMigrateOldSaveData)
 public:
  std::string Id;
  Ref<RewardSO> OfflineReward;
  MinMaxInt OfflineMinutesRange{5, 120};  // less is not worth a popup, more does not count
  double IncomeMultiplier = 1;
  double RewardPopupMultiplier = 2;  // for a video
  Conditions AvailableConditions;
  ResourceAssetLink RewardPopup;
  int32_t TestMinutes = -1;  // above 0 they count instead of the real ones
  bool IsDebugLog = false;
  bool CanMigrateOldSaveData = false;  // new data begins with the last exit from the game

  /// New where there is none yet.
  OfflineSaveData& GetSaveData(OfflineSaves& saves) const;
};

}  // namespace game
