#pragma once
#include "core/values/IConditionController.h"

namespace game {

/// Tells conditions that an answer may have changed, whenever somebody refreshes it.
class ConditionListener : public Object, public IConditionController {
 public:
  void Refresh() { OnConditionRefresh(); }
};

}  // namespace game
