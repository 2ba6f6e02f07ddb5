#pragma once
#include "core/time/Waits.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/PopupBase.h"

namespace engine {
class RectTransform;
}

namespace game {

class RewardChestUiController;

/// What is handed out, and who wants to know of it.
struct RewardPopupShowInfo : PopupShowInfo {
  std::vector<CommonRewardEntity> Rewards;
  Callback<> StartCollectCallback;  // the player has them from now on
  Callback<> FullCallback;          // all is shown; the popup is still there
  Callback<> FinishCallback;        // after its end
  std::shared_ptr<WaitForComplete> FullCoroutine;
  std::string PopupShowPurpose;  // under which analytics know the gift
};
struct ChestRewardPopupShowInfo : RewardPopupShowInfo {
  Ref<RewardChestUiController> ChestTemplate;
  bool CanClose = false;  // before the chest was opened
};

/// Hands out rewards.
class RewardPopup : public PopupBase {
  FIELDS(RewardPopup, PopupBase)
 protected:
  void ShowImpl() override;
  void HideImpl() override;
  const std::shared_ptr<RewardPopupShowInfo>& Info() const { return _showInfo; }

 private:
  std::shared_ptr<RewardPopupShowInfo> _showInfo;
};

/// Out of a chest that the player opens. He has them when it begins to open: all that follows is show.
class ChestRewardPopup : public RewardPopup {
  FIELDS(ChestRewardPopup, RewardPopup, _chestRoot)
 protected:
  void ShowImpl() override;
  void HideFinishImpl() override;

 private:
  void StartCollect();
  void FinishCollect();

  Ref<RectTransform> _chestRoot;
  Ref<RewardChestUiController> _chest;
};

}  // namespace game
