#pragma once
#include "analytics/IAnalyticsImplementation.h"

namespace game {

/// An SDK's provider that brings such a service.
struct IAnalyticsProvider {
  virtual ~IAnalyticsProvider() = default;
  virtual IAnalyticsImplementation* AnalyticsImpl() const = 0;
};

}  // namespace game
