/*
 * Reads layer and order from a sorting group or canvas and writes them to groups, canvases,
 * renderers and effects. The overloads for containers and effects hand their parts on to the
 * others.
 */
#include "core/scene/SortingData.h"

#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "feedback/Effects.h"

namespace game {

// IsChild is the opposite of SortsAtRoot; Apply turns it back, so a group copied to another keeps
// its setting.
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
void SortingData::Apply(ParticleContainer& particles) const {
  for (const auto& one : particles.Particles()) Apply(*one);
}
// The container goes first; with neither a container nor a single effect, nothing happens.
void SortingData::Apply(SpawnedEffect& effect) const {
  if (ParticleContainer* container = effect.ParticleContainer())
    Apply(*container);
  else if (effect.Effect)
    Apply(*effect.Effect);
}

}  // namespace game
