#include "modes/stealth/popup/StealthRewardPopup.h"

#include "core/pools/PoolUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(StealthRewardPopup)

void StealthRewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _isTaken = false;
  _shown.Hear(_button->onClick, this, &StealthRewardPopup::Take);
  const auto info = std::dynamic_pointer_cast<StealthRewardPopupShowInfo>(ShowData());
  if (!info) return;
  const RewardUiInfo& look = info->Reward.UiInfo(_rewardTag);
  _reward = &PoolUtils::GetFromPool(*look.UIElement(), &_rewardRoot->Owner());
  _reward->Initialize(info->Reward, this, &look);
}
void StealthRewardPopup::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  if (!_reward) return;
  _reward->Dispose();
  PoolUtils::ReturnObject(*_reward);
  _reward = nullptr;
}

// It closes when all has arrived.
Task<> StealthRewardPopup::Take() {
  if (!_reward || std::exchange(_isTaken, true)) co_return;
  co_await _reward->CollectAwait(ResourceChangeInfo::At(Placement()));
  const auto info = std::dynamic_pointer_cast<StealthRewardPopupShowInfo>(ShowData());
  if (info) std::exchange(info->Callback, {})();
  ClosePopup();
}

}  // namespace game
