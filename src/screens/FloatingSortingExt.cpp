#include "screens/FloatingSortingExt.h"

#include "engine/ui/Canvas.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(FloatingSortingExt)
REGISTER(CanvasFloatingSortingExt)
REGISTER(RendererFloatingSortingExt)
REGISTER(ParticleContainerFloatingSortingExt)
REGISTER(EffectSpawnerFloatingSortingExt)
REGISTER(SortingGroupFloatingSortingExt)
REGISTER(GroupFloatingSortingExt)

void CanvasFloatingSortingExt::CreateImpl() { _targetCanvas->SetOverridesSorting(false); }
void CanvasFloatingSortingExt::DisposeImpl() { _targetCanvas->SetOverridesSorting(false); }
void CanvasFloatingSortingExt::ApplySortingImpl(const SortingData& data) { data.Apply(*_targetCanvas); }

void RendererFloatingSortingExt::ApplySortingImpl(const SortingData& data) { data.Apply(*_renderer); }
void ParticleContainerFloatingSortingExt::ApplySortingImpl(const SortingData& data) { data.Apply(*_particleContainer); }
void EffectSpawnerFloatingSortingExt::ApplySortingImpl(const SortingData& data) {
  _effectSpawner->Info().SetSortingData(data);
}
void SortingGroupFloatingSortingExt::ApplySortingImpl(const SortingData& data) { data.Apply(*_sortingGroup); }

void GroupFloatingSortingExt::CreateImpl() {
  for (const auto& ext : _exts) ext->Create();
}
void GroupFloatingSortingExt::InitializeImpl() {
  for (const auto& ext : _exts) ext->Initialize();
}
void GroupFloatingSortingExt::DisposeImpl() {
  for (const auto& ext : _exts) ext->Dispose();
}
void GroupFloatingSortingExt::ApplySortingImpl(const SortingData& data) {
  for (const auto& ext : _exts) ext->ApplySorting(data);
}

}  // namespace game
