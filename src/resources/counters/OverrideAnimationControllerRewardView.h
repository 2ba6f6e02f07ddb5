#pragma once
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "resources/looks/RewardUiInfo.h"
#include "resources/views/RewardUiExt.h"

namespace game {

/// How rewards of this look fly.
class AnimationSettingsRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(AnimationSettingsRewardUiInfoExt, RewardUiInfoExt, AnimationInfo)
 public:
  Ref<ResourceAnimationSettingsBase> AnimationInfo;
};

/// How many icons fly for an amount.
class CountSetupRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(CountSetupRewardUiInfoExt, RewardUiInfoExt, CountSetup)
 public:
  Ref<ResourceAnimationCountSetupBase> CountSetup;
};

/// Lets the reward's look have a say in how rewards fly to the view.
class OverrideAnimationControllerRewardView : public RewardUiExt {
  FIELDS(OverrideAnimationControllerRewardView, RewardUiExt, _animationController, _tag)
 protected:
  void InitializeImpl() override;
  virtual void ApplyController(ResourceAnimationControllerBase& controller, const RewardUiInfo& info) = 0;

 private:
  Ref<ResourceAnimationControllerBase> _animationController;
  std::string _tag;  // of another look than the view's
};

class AnimationInfoRewardView : public OverrideAnimationControllerRewardView {
  FIELDS(AnimationInfoRewardView, OverrideAnimationControllerRewardView)
 protected:
  void ApplyController(ResourceAnimationControllerBase& controller, const RewardUiInfo& info) override;
};

class CountSetupRewardView : public OverrideAnimationControllerRewardView {
  FIELDS(CountSetupRewardView, OverrideAnimationControllerRewardView)
 protected:
  void ApplyController(ResourceAnimationControllerBase& controller, const RewardUiInfo& info) override;
};

}  // namespace game
