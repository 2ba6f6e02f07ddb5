#pragma once
#include "ui/animation/kinds/Axes.h"

namespace game {

/// The size of any object; with a composite transform, what the key contributes to it.
class ScaleUiTweenSettings : public UiTweenSettings {
  FIELDS(ScaleUiTweenSettings, UiTweenSettings, StartValue, EndValue, AxisConstraint, ComplexKey)
 public:
  float StartValue = 0;
  float EndValue = 1;
  engine::AxisConstraint AxisConstraint = kAllAxes;
  std::string ComplexKey;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

}  // namespace game
