/*
 * Gathers the hits of all shown canvases, topmost first: overlays before the rest, and within each
 * pass from the last sorted canvas to the first. Nested canvases without a place of their own are
 * reached through their parent's content.
 */
#include "engine/ui/GraphicRaycaster.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasContent.h"

namespace engine {

REGISTER(GraphicRaycaster)

void GraphicRaycaster::RaycastAll(const glm::vec2& screenPosition, std::vector<PointerHit>& hits) {
  const std::vector<Canvas*>& canvases = Canvas::Sorted();
  // Overlays lie over everything that cameras see.
  for (const bool overlay : {true, false})
    for (size_t i = canvases.size(); i-- > 0;) {
      Canvas& canvas = *canvases[i];
      if (canvas.Root().IsOverlay() != overlay || !canvas.IsShown()) continue;
      PointerHit common;
      common.sorting = canvas.GetSorting();
      common.screenPosition = screenPosition;
      common.worldPosition = canvas.ScreenToWorld(screenPosition);
      // Hit compares in the space of the outermost canvas, where clips and placements are kept.
      const glm::vec2 point = canvas.Root().GetTransform().PointToLocal(common.worldPosition);
      canvas.Content().Hit(point, common, IsHittable(canvas), hits);
    }
}

bool GraphicRaycaster::IsHittable(const Canvas& canvas) {
  const auto* nearest = canvas.Owner().GetInParents<GraphicRaycaster>();
  // The nearest raycaster decides alone: if it is off, one further up doesn't count.
  return nearest && nearest->IsRunning();
}

}  // namespace engine
