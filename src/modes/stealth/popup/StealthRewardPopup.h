#pragma once
#include "engine/loop/Task.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/PopupBase.h"

namespace engine {
class RectTransform;
}

namespace game {

class RewardView;

struct StealthRewardPopupShowInfo : PopupShowInfo {
  CommonRewardEntity Reward;
  game::Callback<> Callback;  // when the player has it
};

/// One reward of the event.
class StealthRewardPopup : public PopupBase {
  FIELDS(StealthRewardPopup, PopupBase, _button, _rewardRoot, _rewardTag)
 protected:
  void ShowImpl() override;
  void HideFinishImpl() override;

 private:
  Task<> Take();

  Ref<Button> _button;
  Ref<RectTransform> _rewardRoot;
  std::string _rewardTag = "RewardPopup";
  Ref<RewardView> _reward;
  bool _isTaken = false;
};

}  // namespace game
