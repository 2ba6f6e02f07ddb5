/*
 * Plays effects from pools and takes them back. `PlayEffect` fetches a particle system, wraps it
 * in a `SpawnedEffect` that the manager owns, gives it its look and scale, and starts it. The way
 * back goes through `FinishDestroy`, at once or after a delay, which returns the particles and
 * then has the manager forget the effect.
 */
#include "feedback/Effects.h"

#include "core/time/DelayManager.h"

namespace game {

REGISTER(ParticleContainer)

const std::vector<Ref<ParticleSystem>>& ParticleContainer::Particles() {
  // Gathered at the first call and then kept; systems added below the object later are not in the
  // list.
  if (_particles.empty())
    for (ParticleSystem* particles : Owner().GetAllInTree<ParticleSystem>(true)) _particles.emplace_back(particles);
  return _particles;
}

// ---- One effect

void SpawnedEffect::DestroyEffect(float delay, bool shouldStopEffect) {
  if (shouldStopEffect && Effect) Effect->Stop();
  DestroyWithDelay(delay);
}

void SpawnedEffect::DestroyWithDelay(float delay) {
  // The latest call counts: a delay of 5 followed by one of 2 ends the effect 2 seconds after the
  // second call.
  CancelDestroy();
  // `DestroyEffectImmediate` passes -1 and so ends here without a timer.
  if (delay <= 0) return FinishDestroy();
  const auto clock = _spawnInfo.IsUnscaled ? TimeUpdateType::Unscaled : TimeUpdateType::Default;
  _destroyRoutine = DelayManager::Instance().ExecuteInTime(clock, delay, {this, &SpawnedEffect::FinishDestroy});
}

void SpawnedEffect::FinishDestroy() {
  // A second end must not return the particles again, as they may already serve another effect.
  if (IsRetired()) return;
  CancelDestroy();
  if (Effect && Effect == _spawnInfo.SourceEffect)
    Effect->Owner().SetActive(false);  // it plays again where it stands
  else if (Effect)
    PoolUtils::ReturnObject(*Effect, _spawnInfo.PoolType);
  EffectsManager::Instance().Forget(*this);
}

// ---- All of them

namespace {

/// Whoever had the copy before may have given it a colour, and another place in the order of drawing.
void TakeLook(const SpawnedEffect& effect, const ParticleSystem& source) {
  effect.Effect->TakeStartColors(source);
  effect.Effect->SetSorting(source.GetSorting());
  auto* parts = source.Owner().Get<ParticleContainer>();
  if (!parts || !effect.ParticleContainer()) return;
  const auto& from = parts->Particles();
  const auto& to = effect.ParticleContainer()->Particles();
  // Systems are paired by their index, so both lists need the same order. With 3 in the source and
  // 2 in the copy, the third is left out.
  for (size_t i = 0; i < std::min(from.size(), to.size()); ++i) to[i]->SetSorting(from[i]->GetSorting());
}

}  // namespace

SceneObject& EffectsManager::DefaultTransform() const {
  SceneObject* root = PoolUtils::DefaultSpawnRoot();
  return root ? *root : DefaultPoolManager::Instance().Owner();
}

SpawnedEffect* EffectsManager::PlayEffect(const EffectSpawnInfo& info, const Transform& spawnTransform) {
  if (!info.SourceEffect) return nullptr;
  ParticleSystem& source = *info.SourceEffect;
  SceneObject* sceneParent = source.Owner().Parent();
  // A model that has a parent in the scene shows its effect where it stands itself; a template
  // without one takes the place of the caller.
  const Transform& place = sceneParent ? source.GetTransform() : spawnTransform;
  const bool isOptimized = info.PoolType == PoolType::Optimized;
  ParticleSystem* particles = isOptimized
                                  ? OptimizedPoolUtils::GetFromOptimizedPool(source, place.Position(), place.Rotation(),
                                                                             info.OptimizedPoolTargetType)
                                  : &PoolUtils::GetFromPool(source, place.Position(), place.Rotation(),
                                                            sceneParent ? sceneParent : &spawnTransform.Owner());
  if (!particles) return nullptr;

  // Those whose objects went with their scene can never come back; one that stands in it begins anew.
  std::erase_if(_effects, [&](const auto& one) { return !one->Effect || one->Effect == particles; });
  // The effect keeps its own copy of `info`, so later changes to the spawner's settings do not
  // reach it.
  SpawnedEffect& effect = *_effects.emplace_back(std::make_unique<SpawnedEffect>(*particles, info));
  if (particles != &source) TakeLook(effect, source);
  particles->Owner().SetActive(true);
  particles->Clear();
  // After `TakeLook`, which would undo a new colour, and before `Play`, so that the first
  // particles already have it.
  info.OnSpawned(effect);
  particles->Play();

  Transform& transform = particles->GetTransform();
  if (particles == &source) {
    // Has the scale that it was given in its scene.
  } else if (info.UseSourceTransform || isOptimized) {
    // A source scale of 2 with a multiplier of 1.5 gives 3.
    transform.SetLocalScale(source.GetTransform().LocalScale() * info.ScaleMultiplier);
  } else {
    // Away from its parents the copy no longer gets their scale, so the source's world scale is
    // taken: 2 below a parent of 3 counts as 6.
    transform.SetLocalScale(source.GetTransform().WorldScale() * info.ScaleMultiplier);
    particles->Owner().SetParent(&DefaultTransform());
  }
  if (info.HasSortingData) info.SortingData.Apply(effect);
  if (info.ShouldAutoDestroy) effect.DestroyEffect(false);  // perhaps at once
  return &effect;
}

void EffectsManager::Forget(SpawnedEffect& effect) {
  const auto found =
      std::find_if(_effects.begin(), _effects.end(), [&](const auto& one) { return one.get() == &effect; });
  if (found == _effects.end()) return;
  // Moved out first, because `FinishDestroy` of this very effect is still running and erasing the
  // entry would delete it underneath. `End` takes it over.
  std::unique_ptr<SpawnedEffect> ended = std::move(*found);
  _effects.erase(found);
  End(std::move(ended));
}

}  // namespace game
