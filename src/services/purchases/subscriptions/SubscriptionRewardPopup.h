#pragma once
#include "core/loading/SequentialExecutor.h"
#include "screens/PopupBase.h"
#include "services/purchases/subscriptions/SubscriptionInappConfig.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class CustomContentSizeFitter;

struct SubscriptionRewardPopupShowInfo : PopupShowInfo {
  std::shared_ptr<CommonRewardsList> Rewards;
  Callback<> ClaimCallback;
};

/// One of the rewards that the popup hands out.
class SubscriptionRewardView : public Component {
  FIELDS(SubscriptionRewardView, Component, _picture, _amount)
 public:
  void Apply(CommonRewardEntity& reward);
  void Collect(const ResourceChangeInfo& changeInfo);

 private:
  Ref<Image> _picture;
  Ref<Text> _amount;
  CommonRewardEntity* _reward = nullptr;  // of the show info
};

/// Hands out what the cycles of a subscription have brought. Only its close button does: closed otherwise, it comes
/// again.
class SubscriptionRewardPopup : public PopupBase {
  FIELDS(SubscriptionRewardPopup, PopupBase, _rewardsRoot, _rewardTemplate, _sizeFitters)
 protected:
  void ShowImpl() override;
  void HideFinishImpl() override;
  void CloseButtonClicked() override;

 private:
  Ref<SceneObject> _rewardsRoot;
  Ref<SubscriptionRewardView> _rewardTemplate;
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;

  std::vector<Ref<SubscriptionRewardView>> _elements;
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
