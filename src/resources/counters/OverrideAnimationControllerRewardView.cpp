#include "resources/counters/OverrideAnimationControllerRewardView.h"

#include "resources/views/RewardView.h"

namespace game {

REGISTER(AnimationSettingsRewardUiInfoExt)
REGISTER(CountSetupRewardUiInfoExt)
REGISTER(OverrideAnimationControllerRewardView)
REGISTER(AnimationInfoRewardView)
REGISTER(CountSetupRewardView)

void OverrideAnimationControllerRewardView::InitializeImpl() {
  if (_animationController) ApplyController(*_animationController, *View().UIInfoByOverrideTag(_tag));
}

void AnimationInfoRewardView::ApplyController(ResourceAnimationControllerBase& controller, const RewardUiInfo& info) {
  if (const auto* ext = info.GetExt<AnimationSettingsRewardUiInfoExt>())
    controller.SetAnimationInfo(ext->AnimationInfo);
}

void CountSetupRewardView::ApplyController(ResourceAnimationControllerBase& controller, const RewardUiInfo& info) {
  if (const auto* ext = info.GetExt<CountSetupRewardUiInfoExt>()) controller.SetCountSetup(ext->CountSetup);
}

}  // namespace game
