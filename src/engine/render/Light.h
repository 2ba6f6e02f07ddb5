#pragma once
#include "engine/maths/Color.h"
#include "engine/objects/Component.h"

namespace engine {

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

  void OnEnabled() override;
  void OnDisabled() override;

  /// None when no light runs.
  static const Light* Main();

 private:
  Color _color{1, 0.9f, 0.74f};
  float _strength = 1;
  float _shadow = 1;
};

}  // namespace engine
