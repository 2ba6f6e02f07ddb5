#include "modes/rewards/RewardPopup.h"

#include "analytics/AnalyticsKeys.h"
#include "core/pools/PoolUtils.h"
#include "engine/ui/RectTransform.h"
#include "modes/rewards/RewardChestUiController.h"

namespace game {

REGISTER(RewardPopup)
REGISTER(ChestRewardPopup)

void RewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _showInfo = std::dynamic_pointer_cast<RewardPopupShowInfo>(ShowData());
}
void RewardPopup::HideImpl() {
  PopupBase::HideImpl();
  _showInfo = nullptr;
}

void ChestRewardPopup::ShowImpl() {
  RewardPopup::ShowImpl();
  const auto info = std::dynamic_pointer_cast<ChestRewardPopupShowInfo>(ShowData());
  if (!info || !info->ChestTemplate) return;
  _chest = &PoolUtils::GetFromPool(*info->ChestTemplate, &_chestRoot->Owner());
  _shown.Hear(_chest->OnFinishCollect, this, &ChestRewardPopup::FinishCollect);
  _shown.Hear(_chest->OnStartOpening, this, &ChestRewardPopup::StartCollect);
  _shown.Hear(_chest->OnCloseEvent, this, &ChestRewardPopup::CloseInteract);
  _chest->Initialize(info->Rewards, info->CanClose, *this);
}

void ChestRewardPopup::HideFinishImpl() {
  RewardPopup::HideFinishImpl();
  if (!_chest) return;
  _chest->Dispose();
  PoolUtils::ReturnObject(*_chest);
  _chest = nullptr;
}

void ChestRewardPopup::StartCollect() {
  const auto info = Info();
  for (CommonRewardEntity& reward : info->Rewards)
    reward.CollectSilent({Placement(), info->PopupShowPurpose, AnalyticsKeys::PurchaseType::Free});
  info->StartCollectCallback();
}

void ChestRewardPopup::FinishCollect() {
  const auto info = Info();
  if (!info) return;
  info->FullCallback();
  if (info->FullCoroutine) info->FullCoroutine->Complete();
  ClosePopup();
  info->FinishCallback();
}

}  // namespace game
