/*
 * Combines child conditions into one, by "and" or by "or". Callers get one controller per group,
 * made on first request, which passes on the children's signals; it lives until the Clear stage of
 * a restart, after which the next request makes a new one.
 */
#include "screens/conditions/GroupConditions.h"

#include "screens/conditions/CommonConditionsUtils.h"

namespace game {

REGISTER(GroupCondition)
REGISTER(AndCondition)
REGISTER(OrCondition)

GroupConditionController::GroupConditionController(const Conditions& conditions) {
  CommonConditionsUtils::AddListener(conditions, {this, &GroupConditionController::Refresh});
}

IConditionController* GroupCondition::ConditionController() const {
  if (!_resultCondition) {
    _resultCondition = std::make_unique<GroupConditionController>(_conditions);
    // Its controllers are managers, which a restart makes anew.
    RestartEvent::OnGameRestart().Add(const_cast<GroupCondition*>(this), &GroupCondition::OnRestart);
  }
  return _resultCondition.get();
}

void GroupCondition::OnRestart(GameRestartState stage) {
  if (stage != GameRestartState::Clear) return;
  RestartEvent::OnGameRestart().Remove(this, &GroupCondition::OnRestart);
  _resultCondition.reset();
}

bool AndCondition::IsSuccessWithLast(const CommonConditionBase*& last) const {
  // Stays null for an empty group, which holds; if inverted, it fails with no condition to name.
  last = nullptr;
  return std::all_of(_conditions.begin(), _conditions.end(), [&](const auto& one) { return one->IsSuccess(last); });
}

bool OrCondition::IsSuccessWithLast(const CommonConditionBase*& last) const {
  last = nullptr;
  // Stops at the first child that holds: with false, true, false the third is not asked.
  return _conditions.empty() ||
         std::any_of(_conditions.begin(), _conditions.end(), [&](const auto& one) { return one->IsSuccess(last); });
}

}  // namespace game
