#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/save/CorvanelSaveData.h"
#include "core/time/TimeUtils.h"
#include "engine/assets/Asset.h"
#include "feedback/GameImpactInfo.h"

namespace game {

class FeverModeSettingsSaveData : public CorvanelSaveData {
  FIELDS(FeverModeSettingsSaveData, CorvanelSaveData, ActivationCount)
 public:
  SafeDictionary<std::string, int32_t> ActivationCount;  // left, by the settings' key
};

class FeverModeSettings : public Asset {
  FIELDS(FeverModeSettings, Asset, IsAutoActive, MaxActivationCount, MaxValue, DefaultAddValue, ValueDecreasePerSecond,
         CanDecreaseOnMax, FeverDuration, DurationUpdateType, ReadyActivateImpact, ActivateImpact, FinishImpact,
         SaveKey)
 public:
  bool IsAutoActive = false;  // as soon as the meter is full
  int32_t MaxActivationCount = 1;
  float MaxValue = 1;
  float DefaultAddValue = 0;
  float ValueDecreasePerSecond = 0;
  bool CanDecreaseOnMax = false;
  float FeverDuration = 5;  // seconds
  TimeUpdateType DurationUpdateType = TimeUpdateType::Default;
  GameImpactInfo ReadyActivateImpact;
  GameImpactInfo ActivateImpact;
  GameImpactInfo FinishImpact;
  std::string SaveKey;  // empty: every meter begins with all activations

  bool IsCorrectActivationKey() const { return !SaveKey.empty(); }
  int InitializeActivationCount() const;
  void TrySaveActivationCount(int count) const;
  void ResetActivationCount() const { TrySaveActivationCount(MaxActivationCount); }
};

}  // namespace game
