#pragma once
#include "core/Engine.h"

namespace game {

/// Announces that conditions which depend on the object must be evaluated again.
struct IConditionController {
  virtual ~IConditionController() = default;
  Event<> OnConditionRefresh;
};

}  // namespace game
