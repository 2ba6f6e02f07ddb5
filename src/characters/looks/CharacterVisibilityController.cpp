#include "characters/looks/CharacterVisibilityController.h"

#include "core/scene/RendererOverrides.h"
#include "engine/render/TrailRenderer.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(CharacterVisibilityController)

void CharacterVisibilityController::Initialize() {
  Refresh();
  RefreshShine();
}

void CharacterVisibilityController::Refresh() {
  std::vector<Part> parts;
  for (Renderer* renderer : Owner().GetAllInTree<Renderer>()) {
    if (dynamic_cast<ParticleSystem*>(renderer) || dynamic_cast<TrailRenderer*>(renderer)) continue;
    const auto known =
        std::find_if(_parts.begin(), _parts.end(), [&](const Part& one) { return one.renderer == renderer; });
    parts.push_back({renderer, known != _parts.end() && !_isVisible ? known->wasOn : renderer->IsEnabled()});
  }
  _parts = std::move(parts);
}

void CharacterVisibilityController::SwitchVisibility(bool isVisible) {
  if (std::exchange(_isVisible, isVisible) == isVisible) return;
  for (Part& part : _parts) {
    if (!part.renderer) continue;
    if (!isVisible) part.wasOn = part.renderer->IsEnabled();
    part.renderer->SetEnabled(isVisible && part.wasOn);
  }
}

void CharacterVisibilityController::SetMaterial(Material& material) {
  for (const Part& part : _parts)
    if (part.renderer) part.renderer->SetMaterial(&material);
}

void CharacterVisibilityController::SwitchShine(bool isOn) {
  _shine.Stop();
  _tween.Kill();
  if (isOn)
    _shine = PlayShineRoutine();
  else
    RefreshShine();
}

Task<> CharacterVisibilityController::PlayShineRoutine() {
  while (true) {
    _tween.Kill();
    _tween = Tween::Between(this, _defaultEmission, _endEmission, double(_switchShineDuration),
                            &CharacterVisibilityController::SetEmission)
                 .Unscaled();
    if (!_switchShineCurve.Keys().empty()) _tween.Ease(_switchShineCurve);
    co_await RealSeconds(_switchShineDuration);
  }
}

void CharacterVisibilityController::SetEmission(float emission) {
  static const int kEmission = PropertyId(EmissionProperty);
  for (const Part& part : _parts)
    if (part.renderer) RendererOverrides(*part.renderer).SetFloat(kEmission, emission);
}

SpawnedEffect* CharacterVisibilityController::PlayHeadEffect(const EffectSpawnInfo& info) {
  if (!_headEffect) return nullptr;
  return EffectsUtils::Spawn(info, _headEffect->GetTransform());
}

}  // namespace game
