/*
 * Declares conditions that let configs depend on adverts being off, on the time since a rewarded
 * video and on the number of interstitials shown. Each pairs a check with the controller that
 * stands for its source of change.
 */
#pragma once
#include "core/loop/MainGameBehaviour.h"
#include "core/time/TimeInfo.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

class AdsDisabledCondition : public OneCommonConditionBase {
  FIELDS(AdsDisabledCondition, OneCommonConditionBase)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
};

/// So much time has gone by since the last rewarded video.
class LastVidoeAdShowCondition : public OneCommonConditionBase {
  FIELDS(LastVidoeAdShowCondition, OneCommonConditionBase, _minTime)
 public:
  // Time alone makes this one true, with no change in the advertisement manager, so its controller
  // is the main loop's behaviour.
  IConditionController* ConditionController() const override { return &MainGameBehaviour::Instance(); }

 private:
  bool IsSuccessImpl() const override;
  TimeInfo _minTime;
};

class TotalInterShowCount : public OneCommonConditionBase {
  FIELDS(TotalInterShowCount, OneCommonConditionBase, _minCount)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  // The saved count starts at 0, so the default holds from the first run.
  int32_t _minCount = 0;
};

}  // namespace game
