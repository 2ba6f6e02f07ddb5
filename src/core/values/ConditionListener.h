#pragma once
#include "core/values/IConditionController.h"

namespace game {

/// Tells conditions that an answer may have changed, whenever somebody refreshes it.
class ConditionListener : public Object, public IConditionController {
 public:
  void AddConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Remove(handler); }
  void Refresh() { _onConditionRefresh(); }

 private:
  Event<> _onConditionRefresh;
};

}  // namespace game
