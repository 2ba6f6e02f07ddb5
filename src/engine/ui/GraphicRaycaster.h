#pragma once
#include "engine/ui/events/PointerEvent.h"

namespace engine {

/// Lets the pointer hit the graphics of its object's canvas, and of canvases further down that have none of their own.
class GraphicRaycaster : public Component {
  FIELDS(GraphicRaycaster, Component)
 public:
  /// Adds everything that stops the pointer at a point of the screen, the topmost first.
  static void RaycastAll(const glm::vec2& screenPosition, std::vector<PointerHit>& hits);

 private:
  static bool IsHittable(const Canvas& canvas);
};

}  // namespace engine
