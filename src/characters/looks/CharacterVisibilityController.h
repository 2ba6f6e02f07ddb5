#pragma once
#include "core/Engine.h"
#include "engine/loop/Task.h"
#include "engine/maths/Curve.h"
#include "engine/render/Renderer.h"
#include "engine/tween/Tween.h"

namespace game {

class EffectSpawner;
class SpawnedEffect;
struct EffectSpawnInfo;

/// Shows and hides a figure, lets it shine while it is stunned, and gives it another material in death.
class CharacterVisibilityController : public Component {
  FIELDS(CharacterVisibilityController, Component, _switchShineDuration, _defaultEmission, _endEmission,
         _switchShineCurve, _headEffect)
 public:
  static constexpr const char* EmissionProperty = "_EmissionRange";

  void Initialize();
  void Dispose() { SwitchShine(false); }
  /// Finds the renderers anew: a new skin has others.
  void Refresh();
  void SwitchVisibility(bool isVisible);
  void SetMaterial(Material& material);
  void SwitchShine(bool isOn);
  void PlayShine() { SwitchShine(true); }
  void StopShine() { SwitchShine(false); }
  void RefreshShine() { SetEmission(_defaultEmission); }
  SpawnedEffect* PlayHeadEffect(const EffectSpawnInfo& info);

 private:
  Task<> PlayShineRoutine();
  void SetEmission(float emission);

  float _switchShineDuration = 0.1f;
  float _defaultEmission = 0;
  float _endEmission = 1;
  Curve _switchShineCurve;
  Ref<EffectSpawner> _headEffect;

  struct Part {
    Ref<Renderer> renderer;
    bool wasOn;  // what a skin hides stays hidden
  };
  std::vector<Part> _parts;
  bool _isVisible = true;
  Tween _tween;
  Task<> _shine;
};

}  // namespace game
