#pragma once
#include "core/Engine.h"
#include "engine/maths/Curve.h"

namespace game {

struct CurveUtils {
  /// From values back to times, sampled every `delta`; the source must rise all the way.
  static Curve Inverse(const Curve& sourceCurve, float delta = 0.01f);
  /// Each key turned about: its value as the time and its time as the value.
  static Curve InverseCurveLinear(const Curve& sourceCurve);
  static float LastTime(const Curve& curve) { return curve.Keys().back().time; }
  static int LastTimeInt(const Curve& curve);
};

}  // namespace game
