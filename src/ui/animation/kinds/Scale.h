#pragma once
#include "ui/animation/kinds/Axes.h"

namespace game {

class ScaleUiTweenSettings : public UiTweenSettings {
  FIELDS(ScaleUiTweenSettings, UiTweenSettings, StartValue, EndValue, AxisConstraint)
 public:
  float StartValue = 0;
  float EndValue = 1;
  engine::AxisConstraint AxisConstraint = kAllAxes;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

}  // namespace game
