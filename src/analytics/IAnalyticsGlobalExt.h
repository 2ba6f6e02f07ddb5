#pragma once
#include "analytics/AnalyticsParameters.h"

namespace game {

/// Adds its parameters to every event.
struct IAnalyticsGlobalExt {
  virtual ~IAnalyticsGlobalExt() = default;
  virtual void FillGlobalParameters(AnalyticsParameters& parameters) = 0;
};

}  // namespace game
