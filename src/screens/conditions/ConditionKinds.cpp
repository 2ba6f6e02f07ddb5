/*
 * Answers single questions about the game's present state by reading the managers at the moment of
 * asking. Nothing is kept between calls but the timer's start, so holders must ask again when the
 * controllers returned here signal a change.
 */
#include "screens/conditions/ConditionKinds.h"

#include "core/time/CommonDateManager.h"
#include "screens/ScreensManager.h"

namespace game {

// CustomTimerCondition is absent here: it has no FIELDS and cannot be made without a duration.
REGISTER(CurrentScreenCondition)
REGISTER(GameStateCondition)
REGISTER(NestingIndexCondition)
REGISTER(NoPopupsCondition)
REGISTER(PopupShowCondition)

IConditionController* CurrentScreenCondition::ConditionController() const {
  return &ScreensManager::Instance().ScreenListener;
}
bool CurrentScreenCondition::IsSuccessImpl() const {
  const ScreenBase* screen = ScreensManager::Instance().CurrentScreen.Value();
  return screen && _screenType.Includes(*screen);
}

bool GameStateCondition::IsSuccessImpl() const {
  // With no states listed this is false in every state.
  return std::find(_states.begin(), _states.end(), GameStateManager::Instance().State()) != _states.end();
}

IConditionController* NestingIndexCondition::ConditionController() const {
  return &ScreensManager::Instance().NestingListener;
}
bool NestingIndexCondition::IsSuccessImpl() const {
  return ScreensManager::Instance().NestingIndex.Value() == _targetIndex;
}

IConditionController* NoPopupsCondition::ConditionController() const {
  return &ScreensManager::Instance().PopupsListener;
}
bool NoPopupsCondition::IsSuccessImpl() const { return ScreensManager::Instance().ShowedPopupsCount() == 0; }

IConditionController* PopupShowCondition::ConditionController() const {
  return &ScreensManager::Instance().PopupsListener;
}
bool PopupShowCondition::IsSuccessImpl() const {
  return _popupType.Info() && ScreensManager::Instance().IsPopupShowed(*_popupType.Info());
}

CustomTimerCondition::CustomTimerCondition(TimeSpan targetDuration)
    : _targetDuration(targetDuration), _startTime(CommonDateManager::Instance().Now()) {}
bool CustomTimerCondition::IsSuccessImpl() const {
  // The limit itself counts: made at 10:00:00 with 30 seconds, it first holds at 10:00:30.
  return CommonDateManager::Instance().Now() - _startTime >= _targetDuration;
}

}  // namespace game
