/*
 * Lets game conditions ask whether a lesson was had, is being had, or has reached its moment. Each
 * condition hands out a listener kept by the manager, which tells when to ask again, and works out
 * its answer from the manager's present state.
 */
#include "tutorials/conditions/TutorialConditions.h"

#include "tutorials/TutorialExt.h"

namespace game {

REGISTER(CompleteTutorialCondition)
REGISTER(TutorialActiveOrCompleteCondition)
REGISTER(TutorialExtActiveCondition)

IConditionController* CompleteTutorialCondition::ConditionController() const {
  return &CommonTutorialManager::Instance().CompleteListener;
}
bool CompleteTutorialCondition::IsSuccessImpl() const {
  return !CommonTutorialManager::Instance().GetTutorialAvailable(*_config);
}

TutorialActivateOrCompleteListener& TutorialActiveOrCompleteCondition::Listener() const {
  return CommonTutorialManager::Instance().ActivateOrCompleteListener(*_config);
}
IConditionController* TutorialActiveOrCompleteCondition::ConditionController() const { return &Listener(); }
bool TutorialActiveOrCompleteCondition::IsSuccessImpl() const { return Listener().IsSuccess(); }

IConditionController* TutorialExtActiveCondition::ConditionController() const {
  return &CommonTutorialManager::Instance().ActivateListener;
}
bool TutorialExtActiveCondition::IsSuccessImpl() const {
  const TutorialExt* ext =
      _tutorialType.Info() ? CommonTutorialManager::Instance().TryGetExt(*_tutorialType.Info()) : nullptr;
  // A lesson that was already done at its Initialize counts as activated, but with no such lesson
  // in place the answer is false.
  return ext && ext->IsTutorialActivated();
}

}  // namespace game
