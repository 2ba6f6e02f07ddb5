#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Curve.h"

namespace game {

/// How icons fly. Each kind of flight has settings of its own.
class ResourceAnimationSettingsBase : public Asset {
  FIELDS(ResourceAnimationSettingsBase, Asset, TargetInteractScale, TargetInteractDuration, TargetInteractCurve)
 public:
  float TargetInteractScale = 1;
  float TargetInteractDuration = 0;
  Curve TargetInteractCurve;
};

/// How many icons stand for an amount.
class ResourceAnimationCountSetupBase : public Asset {
  FIELDS(ResourceAnimationCountSetupBase, Asset)
 public:
  virtual int Count(double /*amount*/) const { return 0; }
};

class CurveResourceAnimationCountSetup : public ResourceAnimationCountSetupBase {
  FIELDS(CurveResourceAnimationCountSetup, ResourceAnimationCountSetupBase, _amount2Count)
 public:
  int Count(double amount) const override { return int(_amount2Count(float(amount))); }

 private:
  Curve _amount2Count;
};

}  // namespace game
