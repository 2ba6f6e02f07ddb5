#pragma once
#include "core/Engine.h"

namespace engine {
struct PointerEvent;
}

namespace game {

/// Where a pointer is that has left the window, on a desktop of several displays. The third number is the display's: 0
/// has the game, and there all stays in pixels of the game's screen; on others they count from the lower left corner.
struct DisplayPointerUtils {
  /// False when the pointer is on another display than its event.
  static bool PointerPositionForDrag(const PointerEvent& event, glm::vec2& position);
  static glm::vec3 PointerPositionForRaycast(const PointerEvent& event);
  static glm::vec3 ScaledPointerPosition(const glm::vec2& position);
};

}  // namespace game
