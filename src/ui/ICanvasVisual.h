#pragma once
#include "ui/CanvasVisualInfos.h"

namespace game {

class ScreenComponentCaller;

/// The name under which actions that start here are reported.
struct IPlacement {
  virtual ~IPlacement() = default;
  virtual std::string Placement() const = 0;
  virtual void SetPlacement(const std::string& placement) = 0;
};

/// What analytics tell of a shown visual.
struct CanvasVisualAnalyticsData {
  std::string Id;
  std::string OpenReason;
};

/// Hosts screen components: a visual, or the screens manager for those outside any visual.
struct ICanvasVisual : IPlacement {
  virtual const CanvasVisualAnalyticsData& CanvasAnalyticsData() const = 0;
  virtual Component& CanvasBehaviour() = 0;
  virtual ScreenComponentCaller* ComponentCaller() = 0;
  virtual const ShowInfo& ShowData() const = 0;
};

}  // namespace game
