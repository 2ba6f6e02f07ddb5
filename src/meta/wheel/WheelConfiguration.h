#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Curve.h"

namespace game {

/// What one slice holds; a wheel's own kind says more.
class BaseWheelSliceConfiguration : public Object {
  FIELDS(BaseWheelSliceConfiguration, Object, exceptionalReward)
 public:
  bool exceptionalReward = false;  // may have to wait
};

class BaseWheelConfiguration : public Asset {
  FIELDS(BaseWheelConfiguration, Asset, slicesCount, sliceConfigurations, rotationStartSpeed, timesToRotate, curve,
         useMinLoseStreakForExceptional, minLoseStreak)
 public:
  int32_t slicesCount = 8;
  std::vector<std::unique_ptr<BaseWheelSliceConfiguration>> sliceConfigurations;  // one for each
  float rotationStartSpeed = 10;                                                  // degrees a frame
  float timesToRotate = 4;
  Curve curve;  // by the part of the way: at 1 the wheel nearly stands
  bool useMinLoseStreakForExceptional = false;
  int32_t minLoseStreak = 0;  // spins without an exceptional reward before there can be one

  void OnLoaded() override;
  bool IsExceptional(int slice) const { return sliceConfigurations[size_t(slice)]->exceptionalReward; }
};

}  // namespace game
