/*
 * Writes ambient light and fog into the current surroundings, at once or, for fog, over time. A
 * timed change is a tween that calls the immediate version at each step, so the fog in the
 * surroundings is both its result and the start of the next change. One shared tween keeps two
 * blends from writing there together.
 */
#include "core/scene/RendererUtils.h"

#include "engine/tween/Tween.h"

namespace game {

REGISTER(FogConfigurationConfig)

namespace {

struct FogChange : Object {
  Tween tween;
};
FogChange& Change() {
  static FogChange& change = Object::Lasting(*new FogChange);
  return change;
}

}  // namespace

void AmbientConfiguration::Apply() const {
  Ambient& ambient = Surroundings::Current().ambient;
  ambient.mode = AmbientMode;
  switch (AmbientMode) {
    case engine::AmbientMode::Sky:
      ambient.intensity = AmbientIntensity;
      break;
    case engine::AmbientMode::Trilight:
      ambient.equator = EquatorColor;
      ambient.ground = GroundColor;
      [[fallthrough]];
    // Trilight arrives here too, since the sky colour is its third.
    case engine::AmbientMode::Flat:
      ambient.sky = EnvironmentColor;
      break;
    case engine::AmbientMode::Custom:
      break;
  }
}

void RendererUtils::ApplyFog(const FogConfiguration& configuration) {
  Fog& fog = Surroundings::Current().fog;
  if (configuration.isOn)
    fog = configuration;
  else
    fog.isOn = false;
}

void RendererUtils::ApplyFog(const FogConfiguration& configuration, float time) {
  FogChange& change = Change();
  change.tween.Kill();
  // A copy, because the steps overwrite the fog that the reference shows. The old tween is killed
  // first, or it would undo a change made at once below.
  const FogConfiguration start = CurrentFogConfiguration();
  if (time <= 0 || start.isOn != configuration.isOn) return ApplyFog(configuration);
  change.tween = Tween::Between(&change, 0, 1, time,
                                [start, configuration](float ratio) {
                                  // Fields that are not mixed have the target's value from the
                                  // first step. A density going from 0.02 to 0.06 is 0.03 at ratio
                                  // 0.25.
                                  FogConfiguration fog = configuration;
                                  fog.color = Mix(start.color, configuration.color, ratio);
                                  fog.density = std::lerp(start.density, configuration.density, ratio);
                                  fog.start = std::lerp(start.start, configuration.start, ratio);
                                  fog.end = std::lerp(start.end, configuration.end, ratio);
                                  ApplyFog(fog);
                                })
                     .Ease(Ease::Linear)
                     .Unscaled();
}

}  // namespace game
