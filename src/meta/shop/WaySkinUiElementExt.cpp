#include "meta/shop/WaySkinUiElementExt.h"

#include "core/config/GameConfigsProvider.h"
#include "engine/ui/controls/Button.h"
#include "meta/chests/ChestRoomManager.h"
#include "modes/daily/DailyEventsConfigs.h"
#include "resources/rewards/BundleRewards.h"
#include "screens/toasts/ToastManager.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(WaySkinUiElementExt)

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

}  // namespace game
