#pragma once
#include "core/loading/SequentialExecutor.h"
#include "screens/PopupBase.h"
#include "services/purchases/subscriptions/SubscriptionInappConfig.h"

namespace game {

class CustomContentSizeFitter;
class RewardView;

struct SubscriptionRewardPopupShowInfo : PopupShowInfo {
  std::shared_ptr<CommonRewardsList> Rewards;
  Callback<> ClaimCallback;
};

/// Hands out what the cycles of a subscription have brought. Only its close button does: closed otherwise, it comes
/// again.
class SubscriptionRewardPopup : public PopupBase {
  FIELDS(SubscriptionRewardPopup, PopupBase, _rewardsRoot, _rewardTag, _sizeFitters)
 protected:
  void ShowImpl() override;
  void HideFinishImpl() override;
  void CloseButtonClicked() override;

 private:
  Ref<SceneObject> _rewardsRoot;
  std::string _rewardTag;  // how they look here
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;

  std::vector<Ref<RewardView>> _elements;
  bool _isCollected = false;
  std::shared_ptr<SubscriptionRewardPopupShowInfo> _showInfo;
};

/// Shows what is due among other popups that wait for their turn.
class SubscriptionRewardSequentialExecutorImpl : public SequentialExecutorImpl {
  FIELDS(SubscriptionRewardSequentialExecutorImpl, SequentialExecutorImpl, _subscriptionConfig)
 public:
  [[clang::coro_wrapper]] Task<> ProcessRoutine() override;

 private:
  Ref<SubscriptionInappConfig> _subscriptionConfig;
};

}  // namespace game
