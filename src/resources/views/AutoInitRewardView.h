#pragma once
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/IScreenComponent.h"

namespace game {

class RewardView;

/// Shows one reward whenever its screen is shown.
class AutoInitRewardView : public Component, public IScreenComponent {
  FIELDS(AutoInitRewardView, Component, _view, _reward, _rewardTag)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<RewardView> _view;
  CommonRewardEntity _reward;
  std::string _rewardTag;
};

}  // namespace game
