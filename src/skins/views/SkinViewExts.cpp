#include "skins/views/SkinViewExts.h"

#include "core/config/GameConfigsProvider.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "meta/chests/ChestRoomManager.h"
#include "modes/daily/DailyEventsConfigs.h"
#include "resources/rewards/BundleRewards.h"
#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "screens/actions/MultiStateUiController.h"
#include "screens/toasts/ToastManager.h"
#include "skins/SkinRewardSO.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "ui/switchables/Switchables.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ImageSkinUiElementExt)
REGISTER(SkinUiNameElementExt)
REGISTER(SkinFilenameViewExt)
REGISTER(NewSkinUiElementExt)
REGISTER(UnlockedSkinUiElementExt)
REGISTER(WaySkinUiElementExt)
REGISTER(SelectionSkinUiElementExt)
REGISTER(OpenImpactSkinUiElementExt)
REGISTER(PurchaseSpendSkinUiElementImpl)
REGISTER(ActionSkinUiElementExt)
REGISTER(UnlockSkinUiElementExt)
REGISTER(AnimationSkinUiExt)
REGISTER(FindAnimationSkinUiElementExt)

void ImageSkinUiElementExt::SetNewEntity(SkinRewardEntity& entity) {
  const auto* reward = dynamic_cast<const RewardSO*>(&entity.Reward());
  Sprite* sprite = reward ? reward->UiInfo(_infoTag).Sprite() : entity.Reward().Sprite();
  _skinImage->SetSprite(sprite);
  if (_skinImageActivitySwitcher)
    _skinImageActivitySwitcher->SetupCustomSprites(sprite, entity.Reward().InactiveSprite());
}

void SkinUiNameElementExt::SetNewEntity(SkinRewardEntity& entity) { _nameText->SetText(entity.Reward().ValueText()); }
void SkinFilenameViewExt::SetNewEntity(SkinRewardEntity& entity) { _nameText->SetText(entity.Reward().FileName()); }

void NewSkinUiElementExt::SetNewEntity(SkinRewardEntity& entity) {
  entity.SaveData().IsNewSkin.OnValueChangedEvent += {this, &NewSkinUiElementExt::Changed};
}
void NewSkinUiElementExt::ClearOldEntity(SkinRewardEntity& entity) {
  entity.SaveData().IsNewSkin.OnValueChangedEvent -= {this, &NewSkinUiElementExt::Changed};
}
void NewSkinUiElementExt::Refresh() {
  if (SkinElement().Entity()) _newSwitcher->SwitchActivity(SkinElement().Entity()->IsNewSkin());
}

void UnlockedSkinUiElementExt::Refresh() {
  if (SkinElement().Entity()) _unlockedSwitcher->SwitchActivity(SkinElement().CurrentState() != SkinState::Locked);
}

namespace {

bool IsGiftOfMission(const std::string& skinId) {
  const auto* daily = GameConfigsProvider::Instance().GetConfig<DailyEventsManagerConfig>();
  const MissionsDailyEventsConfig* config = daily ? daily->MissionsConfig() : nullptr;
  if (!config) return false;
  const auto isDrawnFrom = [&](const CommonRewardEntity& reward) {
    const auto* gifts = dynamic_cast<const ListRewardSO*>(reward.Reward());
    return gifts && gifts->GetRewardForId(skinId);
  };
  const auto gives = [&](const MissionDailyEventsInfo& mission) {
    return std::ranges::any_of(mission.Rewards, isDrawnFrom);
  };
  return std::ranges::any_of(config->Missions(), gives) || gives(config->LastDayMission());
}

}  // namespace

void WaySkinUiElementExt::Initialize() { _heard.Hear(_button->onClick, this, &WaySkinUiElementExt::Explain); }
void WaySkinUiElementExt::Explain() {
  if (_way) ToastManager::Instance().ShowToast(_way->Toast);
}

const WaySkinUiElementExt::Way& WaySkinUiElementExt::WayTo(SkinRewardEntity& skin) const {
  if (skin.Exts().Contains<OneProgressSkinExt>()) return _progressWay;
  if (skin.Exts().Contains<ChestRoomSkinEntityExt>()) return _chestWay;
  const bool isSold = skin.Reward().PurchaseSpendInfo().Settings;
  return !isSold && IsGiftOfMission(skin.Id()) ? _missionWay : _chanceWay;
}

void WaySkinUiElementExt::Refresh() {
  SkinRewardEntity* entity = SkinElement().Entity();
  if (!entity) return;
  _way = SkinElement().CurrentState() == SkinState::Locked ? &WayTo(*entity) : nullptr;
  for (const Way* way : {&_progressWay, &_chestWay, &_missionWay, &_chanceWay})
    way->Switcher->SwitchActivity(way == _way);
}

void SelectionSkinUiElementExt::Initialize() { _heard.Hear(_selectButton->onClick, this, &SelectionSkinUiElementExt::Select); }
void SelectionSkinUiElementExt::Select() {
  SkinRewardEntity* entity = SkinElement().Entity();
  if (!entity || SkinElement().CurrentState() == SkinState::Locked) return;
  entity->Use();
  entity->SetNew(false);
}

bool PurchaseSpendSkinUiElementImpl::CanNotify() const {
  const SkinRewardEntity* entity = SkinElement().Entity();
  return entity && SkinElement().CurrentState() == SkinState::Locked && entity->Reward().PurchaseSpendInfo().CanSpend();
}
void PurchaseSpendSkinUiElementImpl::SetNewEntity(SkinRewardEntity& entity) {
  if (auto* spend = _purchaseButton->SpendImpl()) spend->SetSpendInfo(entity.Reward().PurchaseSpendInfo(), false);
}
void PurchaseSpendSkinUiElementImpl::Initialize() {
  if (auto* spend = _purchaseButton->SpendImpl())
    _heard.Hear(spend->OnStateRefreshed, this, &PurchaseSpendSkinUiElementImpl::PriceRefreshed);
  _heard.Hear(_purchaseButton->OnSuccessEvent, this, &PurchaseSpendSkinUiElementImpl::Bought);
}

// A refresh of the view sets the button's state again, which refreshes the price.
void PurchaseSpendSkinUiElementImpl::PriceRefreshed() {
  if (std::exchange(_isRefreshing, true)) return;
  SkinElement().RefreshButton();
  _isRefreshing = false;
}

void PurchaseSpendSkinUiElementImpl::Bought() {
  SkinRewardEntity& entity = *SkinElement().Entity();
  // Another part of the same button may have handed it over.
  if (!entity.Handler().HasResource(entity.Reward())) entity.Collect(_purchaseButton->ChangeInfo());
  SkinElement().UnlockUse();
}

void ActionSkinUiElementExt::Initialize() {
  if (_actionButton) _heard.Hear(_actionButton->onClick, this, &ActionSkinUiElementExt::OnActionButtonClicked);
}

}  // namespace game
