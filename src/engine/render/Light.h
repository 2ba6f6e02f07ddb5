#pragma once
#include "engine/maths/Color.h"
#include "engine/objects/Component.h"

namespace engine {

/// What was painted into the scene's lightmaps of a light; the numbers of the types are the baking tool's.
struct LightBakingOutput {
  static constexpr int32_t kFullyBaked = 2;
  int32_t probeOcclusionLightIndex = 0;
  int32_t occlusionMaskChannel = 0;
  int32_t bakeType = 0;
  int32_t mixedLightingMode = 0;
  bool isBaked = false;
};

/// The sun: shines along its object's forward axis on everything. The brightest running one counts; without any, the
/// light of a clear morning falls from the upper left.
class Light : public Component {
  FIELDS(Light, Component, _color, _strength, _shadow)
 public:
  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color) { _color = color; }
  float Strength() const { return _strength; }
  void SetStrength(float strength) { _strength = strength; }
  /// How dark shadows are, 0 to 1.
  float Shadow() const { return _shadow; }

  void SetBakingOutput(const LightBakingOutput& output) { _bakingOutput = output; }
  /// It is in the lightmaps already, so what they light gets nothing more from it.
  bool IsFullyBaked() const {
    return _bakingOutput.isBaked && _bakingOutput.bakeType == LightBakingOutput::kFullyBaked;
  }

  void OnEnabled() override;
  void OnDisabled() override;

  /// None when no light runs.
  static const Light* Main();

 private:
  Color _color{1, 0.9f, 0.74f};
  float _strength = 1;
  float _shadow = 1;

  LightBakingOutput _bakingOutput;
};

}  // namespace engine
