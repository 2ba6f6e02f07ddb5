#pragma once
#include "core/Engine.h"

namespace game {

/// Announces that conditions which depend on the object must be evaluated again.
struct IConditionController {
  virtual ~IConditionController() = default;
  virtual void AddConditionRefresh(const Callback<>& handler) = 0;
  virtual void RemoveConditionRefresh(const Callback<>& handler) = 0;
};

}  // namespace game
