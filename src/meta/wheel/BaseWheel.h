#pragma once
#include "core/Engine.h"
#include "meta/wheel/WheelConfiguration.h"

namespace game {

/// Shows what one slice holds.
class BaseWheelSlice : public Component {
  FIELDS(BaseWheelSlice, Component)
 public:
  virtual void Initialize(BaseWheelSliceConfiguration& sliceConfiguration, int index) = 0;
};

/// A wheel of fortune. Where it stops is drawn before it turns; what that means is up to the class that derives from
/// it.
class BaseWheel : public Component {
  FIELDS(BaseWheel, Component, _wheelSliceTemplate, _wheelConfiguration)
 public:
  static constexpr float MAX_SINGLE_SLICE_ANGLE = 180, FULL_ROTATION = 360;
  static constexpr const char* LOSE_STREAK_COUNTER = "LoseStreakCounter";

  float StartAngle() const { return _startAngle; }
  float SliceAngle() const { return _sliceAngle; }
  int CurrentSliceIndex() const { return _currentSliceIndex; }
  const std::vector<Ref<BaseWheelSlice>>& WheelSlices() const { return _wheelSlices; }
  bool IsSpinning() const { return bool(_spin); }

  /// Below 0: on any slice.
  void Initialize(int startIndex);
  /// Below 0: to a slice that is drawn. Ignored while it turns.
  void StartSpin(int spinToIndex);
  int GetRandomSliceIndex() const;
  /// Keeps exceptional slices away until the player has waited for them, and counts his spins.
  int GetRandomStopIndex() const;
  /// Degrees forwards from where it stands.
  float GetAdditionalRotation(int targetIndex) const;

 protected:
  virtual void OnStoppedOnIndex(int index) = 0;
  const BaseWheelConfiguration& Configuration() const { return *_wheelConfiguration; }

 private:
  Task<> Spin(int target);

  Ref<BaseWheelSlice> _wheelSliceTemplate;
  Ref<BaseWheelConfiguration> _wheelConfiguration;
  float _startAngle = 0;
  float _sliceAngle = 0;
  int _currentSliceIndex = 0;
  std::vector<Ref<BaseWheelSlice>> _wheelSlices;
  Task<> _spin;
};

}  // namespace game
