/*
 * Defines conditions that test one thing each, about screens, popups, game state or elapsed time.
 * Each pairs a test, IsSuccessImpl, with a controller that says when to ask again. The base
 * classes name the condition itself as the deciding one and apply the inversion, so the tests
 * return the plain answer.
 */
#pragma once
#include "core/config/ClassReference.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/states/GameStateManager.h"
#include "core/time/DateTime.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

// Holds while the current screen is one that _screenType includes; with no current screen it does
// not hold.
class CurrentScreenCondition : public OneCommonConditionBase {
  FIELDS(CurrentScreenCondition, OneCommonConditionBase, _screenType)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  ClassReference _screenType;
};

/// Holds in any of the states.
class GameStateCondition : public OneCommonConditionBase {
  FIELDS(GameStateCondition, OneCommonConditionBase, _states)
 public:
  IConditionController* ConditionController() const override { return &GameStateManager::Instance(); }

 private:
  bool IsSuccessImpl() const override;
  std::vector<GameState> _states;
};

class NestingIndexCondition : public OneCommonConditionBase {
  FIELDS(NestingIndexCondition, OneCommonConditionBase, _targetIndex)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  int32_t _targetIndex = 0;
};

class NoPopupsCondition : public OneCommonConditionBase {
  FIELDS(NoPopupsCondition, OneCommonConditionBase)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
};

// Shares its controller with NoPopupsCondition, so a signal may concern a different popup than the
// one asked about here.
class PopupShowCondition : public OneCommonConditionBase {
  FIELDS(PopupShowCondition, OneCommonConditionBase, _popupType)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  ClassReference _popupType;
};

/// Holds when so much of the game clock's time has gone by since it was made.
class CustomTimerCondition : public OneCommonConditionBase {
 public:
  explicit CustomTimerCondition(TimeSpan targetDuration);
  IConditionController* ConditionController() const override { return &MainGameBehaviour::Instance(); }

 private:
  bool IsSuccessImpl() const override;
  TimeSpan _targetDuration;
  // Taken once in the constructor; asking never restarts the timer.
  DateTime _startTime;
};

}  // namespace game
