/*
 * Keeps one combined result for conditions owned elsewhere. Adding a condition subscribes to its
 * controller and then refreshes; later signals run the same Refresh, which asks in the order of
 * adding and stops at the first failure.
 */
#include "screens/conditions/ConditionsContainer.h"

namespace game {

void ConditionsContainer::AddConditions(const Conditions& conditions) {
  for (const auto& condition : conditions) AddConditionImpl(*condition);
  Refresh();
}

void ConditionsContainer::AddCondition(CommonConditionBase& condition) {
  AddConditionImpl(condition);
  Refresh();
}

void ConditionsContainer::AddConditionImpl(CommonConditionBase& condition) {
  IConditionController* controller = condition.ConditionController();
  // Three conditions sharing a controller would otherwise cause three refreshes per signal.
  if (controller && std::find(_listeners.begin(), _listeners.end(), controller) == _listeners.end()) {
    controller->OnConditionRefresh.Add({this, &ConditionsContainer::Refresh});
    _listeners.emplace_back(controller);
  }
  _conditions.emplace_back(&condition);
}

void ConditionsContainer::Refresh() {
  const CommonConditionBase* last = nullptr;
  const bool isSuccess = std::all_of(_conditions.begin(), _conditions.end(),
                                     [&](const auto& one) { return !one || one->IsSuccess(last); });
  // Conditions that hold set last, too, so it must be dropped on success.
  _failCondition = isSuccess ? nullptr : last;
  IsSuccess.SetValue(isSuccess);
}

}  // namespace game
