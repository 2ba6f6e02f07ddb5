#include "services/purchases/subscriptions/SubscriptionRewardPopup.h"

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/purchases/subscriptions/SubscriptionEntity.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

REGISTER(SubscriptionRewardView)
REGISTER(SubscriptionRewardPopup)
REGISTER(SubscriptionRewardSequentialExecutorImpl)

void SubscriptionRewardView::Apply(CommonRewardEntity& reward) {
  _reward = &reward;
  _picture->SetSprite(reward.Reward()->Icon());
  _amount->SetText(reward.ValueText());
}

void SubscriptionRewardView::Collect(const ResourceChangeInfo& changeInfo) {
  _reward->CollectAnimated(changeInfo, GetTransform().Position());
}

void SubscriptionRewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _isCollected = false;
  _showInfo = std::dynamic_pointer_cast<SubscriptionRewardPopupShowInfo>(ShowData());
  if (!_showInfo) return;
  for (const CommonRewardsList::Entity& entity : _showInfo->Rewards->Entities())
    _elements.emplace_back(&Instantiate(*_rewardTemplate, _rewardsRoot))->Apply(*entity.Reward);
  for (const auto& fitter : _sizeFitters) fitter->ForceRefresh();
}

void SubscriptionRewardPopup::CloseButtonClicked() {
  if (!_showInfo || std::exchange(_isCollected, true)) return;
  for (const auto& element : _elements) element->Collect(ResourceChangeInfo::At(Placement()));
  _showInfo->ClaimCallback();
}

void SubscriptionRewardPopup::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  for (const auto& element : std::exchange(_elements, {})) Destroy(element->Owner());
  _showInfo.reset();
}

Task<> SubscriptionRewardSequentialExecutorImpl::ProcessRoutine() {
  return _subscriptionConfig->Entity().TryShowRewardCoroutine();
}

}  // namespace game
