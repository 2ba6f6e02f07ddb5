#pragma once
#include "ui/ICanvasVisual.h"

namespace game {

/// Tells analytics what happens in windows.
struct CanvasVisualUtils {
  static void SendOpen(const ICanvasVisual& visual);
  static void SendClose(const ICanvasVisual& visual);
  static void SendAction(const ICanvasVisual& visual, const std::string& action);
};

}  // namespace game
