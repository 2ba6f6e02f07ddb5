#include "services/purchases/subscriptions/SubscriptionRewardPopup.h"

#include "resources/ResourceUtils.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "services/purchases/subscriptions/SubscriptionEntity.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

REGISTER(SubscriptionRewardPopup)
REGISTER(SubscriptionRewardSequentialExecutorImpl)

void SubscriptionRewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _isCollected = false;
  _showInfo = std::dynamic_pointer_cast<SubscriptionRewardPopupShowInfo>(ShowData());
  if (!_showInfo) return;
  ResourceUtils::CreateUiElements(_elements, _showInfo->Rewards->Rewards(), *_rewardsRoot, _rewardTag, this,
                                  _sizeFitters);
}

void SubscriptionRewardPopup::CloseButtonClicked() {
  if (!_showInfo || std::exchange(_isCollected, true)) return;
  ResourceUtils::TryPlayAnimation(_elements, {RewardCollectType::Immediate, ResourceChangeInfo::At(Placement())});
  _showInfo->ClaimCallback();
}

void SubscriptionRewardPopup::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  ResourceUtils::DisposeUiElements(_elements);
  _showInfo.reset();
}

Task<> SubscriptionRewardSequentialExecutorImpl::ProcessRoutine() {
  return _subscriptionConfig->Entity().TryShowRewardCoroutine();
}

}  // namespace game
