#pragma once
#include "core/Engine.h"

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

/// Why and how a visual is shown. Visuals with more to say derive their own.
struct CanvasVisualShowInfo {
  virtual ~CanvasVisualShowInfo() = default;
  bool ShouldShowWithAnimation = true;
  Callback<> VisualShownCallback;
  std::string OpenReason = "click";
};
using ShowInfo = std::shared_ptr<CanvasVisualShowInfo>;

struct ScreenBaseHideInfo {
  /// The hide that follows creation: it only makes the visual invisible.
  bool IsCreationHide = false;
  bool ShouldHideWithAnimation = true;
  /// Lifts the screens manager's own block of all input.
  bool ShouldUnBlockUiOnHide = true;

  static ScreenBaseHideInfo Default() { return {}; }
  static ScreenBaseHideInfo Force() { return {.ShouldHideWithAnimation = false}; }
};

struct ScreenShowInfo : CanvasVisualShowInfo {
  /// How the screen goes that makes room.
  ScreenBaseHideInfo HideExistedScreenInfo = ScreenBaseHideInfo::Force();
};
struct PopupShowInfo : CanvasVisualShowInfo {};

/// Hosts screen components: a visual, or the screens manager for those outside any visual.
struct ICanvasVisual : IPlacement {
  virtual const CanvasVisualAnalyticsData& CanvasAnalyticsData() const = 0;
  virtual Component& CanvasBehaviour() = 0;
  virtual ScreenComponentCaller* ComponentCaller() = 0;
  virtual const ShowInfo& ShowData() const = 0;
};

}  // namespace game
