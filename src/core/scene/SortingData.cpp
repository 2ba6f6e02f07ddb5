#include "core/scene/SortingData.h"

#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"

namespace game {

SortingData SortingData::From(const SortingGroup& group) {
  return {group.GetSorting().layer, group.GetSorting().order, !group.SortsAtRoot()};
}
SortingData SortingData::From(const Canvas& canvas) {
  return {canvas.GetSorting().layer, canvas.GetSorting().order, false};
}

void SortingData::Apply(SortingGroup& group) const {
  group.SetSorting({Layer, Order});
  group.SetSortsAtRoot(!IsChild);
}
void SortingData::Apply(Canvas& canvas) const {
  canvas.SetOverridesSorting(true);
  canvas.SetSorting({Layer, Order});
}
void SortingData::Apply(Renderer& renderer) const { renderer.SetSorting({Layer, Order}); }

}  // namespace game
