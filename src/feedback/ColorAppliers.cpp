/*
 * Hands a colour on to graphics, particles and trails at once, but to the effects of a spawner as
 * they appear. For those, `InitializeImpl` starts to listen to the spawner and `DisposeImpl` ends
 * it.
 */
#include "feedback/ColorAppliers.h"

#include "engine/ui/Graphic.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(ColorApplier)
REGISTER(GraphicsColorApplier)
REGISTER(ParticleMainColorApplier)
REGISTER(ParticleTrailColorApplier)
REGISTER(EffectSpawnerColorApplier)
REGISTER(EffectSpawnerMainColorApplier)

void GraphicsColorApplier::ApplyColorImpl(const Color& color) {
  for (const auto& graphic : _graphics)
    if (graphic) graphic->SetColor(color);
}

void ParticleMainColorApplier::ApplyColorImpl(const Color& color) {
  for (const auto& particles : _particles)
    if (particles) particles->SetStartColor(color);
}

void ParticleTrailColorApplier::ApplyColorImpl(const Color& color) {
  for (const auto& particles : _particles) {
    // Trails that are switched on later keep their old colour until the next `ApplyColor`.
    if (!particles || !particles->Trails().isOn) continue;
    ParticleTrails& trails = particles->Trails();
    trails.takesColor = false;
    // A single key at 0 makes both gradients one plain colour, along the trail as well as over its
    // life.
    trails.overLife = trails.overTrail = Gradient({{0, color}});
  }
}

void EffectSpawnerColorApplier::InitializeImpl() {
  if (_effectSpawner) _heard.Hear(_effectSpawner->Info().OnSpawned, this, &EffectSpawnerColorApplier::OnSpawned);
}
void EffectSpawnerColorApplier::DisposeImpl() { _heard.End(); }

void EffectSpawnerMainColorApplier::SetupParticleColor(SpawnedEffect& effect, const Color& color) {
  if (effect.Effect) effect.Effect->SetStartColor(color);
}

}  // namespace game
