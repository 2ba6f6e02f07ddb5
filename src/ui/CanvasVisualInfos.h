#pragma once
#include "core/Engine.h"

namespace game {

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

}  // namespace game
