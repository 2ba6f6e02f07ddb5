#pragma once
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// The player has played so many levels of a list of locations to an end.
class BattlesCountCondition : public OneCommonConditionBase {
  FIELDS(BattlesCountCondition, OneCommonConditionBase, _config, _minValue)
 public:
  IConditionController* ConditionController() const override { return &LevelsManager::Instance(); }

 protected:
  std::string FailTextValue(const ConditionFailInfo& info) const override;

 private:
  bool IsSuccessImpl() const override;
  Ref<CommonLocationsSettings> _config;
  int32_t _minValue = 0;
};

/// He has won so many.
class CompletedLevelsCondition : public OneCommonConditionBase {
  FIELDS(CompletedLevelsCondition, OneCommonConditionBase, _config, _minValue)
 public:
  int MinValue() const { return _minValue; }
  IConditionController* ConditionController() const override { return &LevelsManager::Instance(); }

 protected:
  /// The level to reach: its number or its name.
  std::string FailTextValue(const ConditionFailInfo& info) const override;

 private:
  bool IsSuccessImpl() const override;
  Ref<CommonLocationsSettings> _config;
  int32_t _minValue = 0;
};

class LevelStartedCondition : public OneCommonConditionBase {
  FIELDS(LevelStartedCondition, OneCommonConditionBase)
 public:
  IConditionController* ConditionController() const override { return &LevelsManager::Instance(); }

 private:
  bool IsSuccessImpl() const override;
};

}  // namespace game
