#pragma once
#include "core/values/ChangeableValue.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// A list of conditions that keeps its own result up to date. The conditions belong to somebody else.
class ConditionsContainer : public Object {
 public:
  ConditionsContainer() { Refresh(); }
  explicit ConditionsContainer(const Conditions& conditions) : ConditionsContainer() { AddConditions(conditions); }

  ChangeableValue<bool> IsSuccess;
  /// None while all hold.
  const CommonConditionBase* FailCondition() const { return _failCondition; }

  void AddConditions(const Conditions& conditions);
  void AddCondition(CommonConditionBase& condition);
  void Refresh();

 private:
  void AddConditionImpl(CommonConditionBase& condition);

  std::vector<Ref<IConditionController>> _listeners;
  std::vector<Ref<CommonConditionBase>> _conditions;
  Ref<const CommonConditionBase> _failCondition;
};

}  // namespace game
