#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "core/values/ConditionListener.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// Speaks up whenever one of the controllers behind some conditions does.
class GroupConditionController : public ConditionListener {
 public:
  explicit GroupConditionController(const Conditions& conditions);
};

class GroupCondition : public CommonConditionBase {
  FIELDS(GroupCondition, CommonConditionBase, _conditions)
 public:
  IConditionController* ConditionController() const override;

 protected:
  Conditions _conditions;

 private:
  void OnRestart(GameRestartState stage);
  mutable std::unique_ptr<GroupConditionController> _resultCondition;  // for one run of the game
};

class AndCondition : public GroupCondition {
  FIELDS(AndCondition, GroupCondition)
 public:
  bool IsSuccessWithLast(const CommonConditionBase*& last) const override;
};

/// An empty one holds.
class OrCondition : public GroupCondition {
  FIELDS(OrCondition, GroupCondition)
 public:
  bool IsSuccessWithLast(const CommonConditionBase*& last) const override;
};

}  // namespace game
