#include "skins/shop/elements/GetMoney.h"

#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/actions/MultiStateUiController.h"
#include "skins/shop/ShopManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(GetMoneyInfo)
REGISTER(ShopGetMoney)

void GetMoneyInfo::FillExts(EntityExts& extensions) const {
  extensions.push_back(std::make_unique<GetMoneySectionEntityExt>(*this));
  extensions.push_back(std::make_unique<NotificationEntityExt>());
}

int64_t& GetMoneySectionEntityExt::SavedCollects() const {
  const int count = GetMoneyInfo->AvailableCollectsCount;
  return Entity().Manager().SaveData().GetMoneyRemainingCollects.GetValueSave(GetMoneyInfo->ElementId,
                                                                              count > 0 ? count : Unlimited);
}

void GetMoneySectionEntityExt::Collect(const ResourceChangeInfo& changeInfo, const CurrencyAnimationSpawnInfo& flight) {
  GetMoneyInfo->Reward.TryPlayAnimation({RewardCollectType::Immediate, changeInfo}, flight);
  if (_leftCollects != Unlimited) SavedCollects() = --_leftCollects;
}

void ShopGetMoney::InitializeImpl() {
  _getMoneyEntityExt = View().Entity().Exts().GetExt<GetMoneySectionEntityExt>();
  if (!_getMoneyEntityExt) return;
  _heard.Hear(_collectButton->OnSuccessEvent, this, &ShopGetMoney::Collect);
  if (_rewardSpawner) _rewardSpawner->Spawn(_getMoneyEntityExt->GetMoneyInfo->Reward, View().CanvasVisual());
  Refresh();
}

void ShopGetMoney::DisposeImpl() {
  if (_rewardSpawner) _rewardSpawner->DeSpawn();
}

void ShopGetMoney::Collect() {
  _getMoneyEntityExt->Collect(_collectButton->ChangeInfo(), {_collectButton->GetTransform().Position(), {}});
  Refresh();
}

void ShopGetMoney::Refresh() {
  if (_availableSwitcher) _availableSwitcher->SwitchActivity(_getMoneyEntityExt->LeftCollects() > 0);
}

}  // namespace game
