#pragma once
#include "core/Engine.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Ease.h"

namespace game {

/// How one factor of the time scale moves to a new value, in real time.
struct TimeChangeInfo {
  VALUE(TimeChangeInfo, TimeScale, SwitchDuration, Ease, SwitchCurve)
  float TimeScale = 0;
  float SwitchDuration = 0;
  engine::Ease Ease = engine::Ease::OutQuad;
  Curve SwitchCurve;  // for the ease `Custom`

  static TimeChangeInfo To(float timeScale, float seconds) {
    TimeChangeInfo info;
    info.TimeScale = timeScale;
    info.SwitchDuration = seconds;
    return info;
  }
  static TimeChangeInfo Default() { return To(1, 0.5f); }
  static TimeChangeInfo DefaultForce() { return To(1, 0); }
  static TimeChangeInfo DefaultSlowMo() { return To(0.05f, 0.5f); }
  static TimeChangeInfo DefaultSlowMoForce() { return To(0.05f, 0); }
};

}  // namespace game
