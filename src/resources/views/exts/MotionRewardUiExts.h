#pragma once
#include "core/utils/MinMax.h"
#include "resources/views/RewardUiExt.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace game {

class AutoRotationComponent;

/// An animation of a view besides its own one.
struct IAnimationRewardView {
  virtual ~IAnimationRewardView() = default;
  virtual DynamicShowHideUiElementsSequence& Animation() = 0;
  void SetShowDelay(float delay);
};

/// Plays when the view gets its reward, and when somebody asks for it.
class AnimateManualRewardUiExt : public RewardUiExt, public IAnimationRewardView {
  FIELDS(AnimateManualRewardUiExt, RewardUiExt, _animation)
 public:
  using Played = Callback<AnimateManualRewardUiExt&>;

  DynamicShowHideUiElementsSequence& Animation() override { return _animation; }
  /// The callback takes the place of one that still waits.
  void PlayShowAnimation(const Played& callback = {});
  void PlayHideAnimation(const Played& callback = {});

 protected:
  void CreateImpl() override { _animation.Create(); }
  void InitializeImpl() override { _animation.Show(); }
  void DisposeImpl() override;

 private:
  void OnPlayed() { std::exchange(_callback, {})(*this); }

  DynamicShowHideUiElementsSequence _animation;
  Played _callback;
};

/// Plays when the view gets its reward.
class AnimationInitRewardUiExt : public RewardUiExt, public IAnimationRewardView {
  FIELDS(AnimationInitRewardUiExt, RewardUiExt, _animation)
 public:
  DynamicShowHideUiElementsSequence& Animation() override { return _animation; }

 protected:
  void CreateImpl() override { _animation.Create(); }
  void InitializeImpl() override { _animation.Show(); }
  void DisposeImpl() override { _animation.Close(); }

 private:
  DynamicShowHideUiElementsSequence _animation;
};

// What turns behind several views should not do so in step.

/// One of these speeds.
class RotationSpeedRandomListRewardUiExt : public RewardUiExt {
  FIELDS(RotationSpeedRandomListRewardUiExt, RewardUiExt, _rotationComponent, _speedsRandom)
 protected:
  void InitializeImpl() override;

 private:
  Ref<AutoRotationComponent> _rotationComponent;
  std::vector<float> _speedsRandom;
};

/// A speed out of one of these ranges.
class RotationSpeedRandomRangeRewardUiExt : public RewardUiExt {
  FIELDS(RotationSpeedRandomRangeRewardUiExt, RewardUiExt, _rotationComponent, _speedRandom)
 protected:
  void InitializeImpl() override;

 private:
  Ref<AutoRotationComponent> _rotationComponent;
  std::vector<MinMaxFloat> _speedRandom;
};

/// Turned by so many degrees from the beginning.
class RotationStartValueRandomRangeRewardUiExt : public RewardUiExt {
  FIELDS(RotationStartValueRandomRangeRewardUiExt, RewardUiExt, _rotationPoint, _randomStartValue, _isLocal)
 protected:
  void InitializeImpl() override;

 private:
  Ref<Transform> _rotationPoint;
  MinMaxVector3 _randomStartValue;
  bool _isLocal = false;
};

}  // namespace game
