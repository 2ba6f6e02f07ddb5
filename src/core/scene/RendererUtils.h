#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"
#include "engine/render/Surroundings.h"

namespace game {

using FogConfiguration = Fog;

class FogConfigurationConfig : public Asset {
  FIELDS(FogConfigurationConfig, Asset, _configuration)
 public:
  const FogConfiguration& Configuration() const { return _configuration; }

 private:
  FogConfiguration _configuration;
};

/// The light that a state of the game brings along. What a mode does not use stays as it is.
struct AmbientConfiguration {
  VALUE(AmbientConfiguration, AmbientMode, EnvironmentColor, EquatorColor, GroundColor, AmbientIntensity)
  engine::AmbientMode AmbientMode = engine::AmbientMode::Flat;
  Color EnvironmentColor{0, 0, 0, 0}, EquatorColor{0, 0, 0, 0}, GroundColor{0, 0, 0, 0};
  float AmbientIntensity = 1;

  void Apply() const;
};

/// The fog around everything.
struct RendererUtils {
  static const FogConfiguration& CurrentFogConfiguration() { return Surroundings::Current().fog; }
  static void Apply(const FogConfiguration& configuration, float time = -1) { ApplyFog(configuration, time); }
  static void Apply(const FogConfigurationConfig& config, float time = -1) { ApplyFog(config.Configuration(), time); }
  /// At once, and without a word about a fog that is off.
  static void ApplyFog(const FogConfiguration& configuration);
  /// Blends in real time. Fog comes and goes at once; a new change takes over where the last one stands.
  static void ApplyFog(const FogConfiguration& configuration, float time);
};

}  // namespace game
