#include "ScreenExamples.h"

#include "accounts/AuthService.h"
#include "accounts/IAuthProvider.h"
#include "engine/assets/Assets.h"
#include "modes/daily/DailyEventsConfigs.h"
#include "modes/daily/DailyEventsPopup.h"
#include "modes/daily/DailyResultScreens.h"
#include "modes/daily/MissionPopups.h"
#include "modes/results/ResultShowInfos.h"
#include "modes/rewards/RewardPopup.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/popup/StealthModePopup.h"
#include "modes/stealth/popup/StealthRewardPopup.h"
#include "modes/stealth/screens/StealthResultScreens.h"
#include "screens/toasts/ToastInfos.h"
#include "screens/toasts/ToastNotificationPopup.h"
#include "services/purchases/subscriptions/SubscriptionRewardPopup.h"
#include "skins/SkinRewardSO.h"
#include "skins/progress/CommonProgressSkinScreen.h"

namespace gallery {
namespace {

using namespace game;

CommonRewardEntity Reward(std::string_view path, double value) { return {&Assets::Load<RewardSO>(path), value}; }
std::vector<CommonRewardEntity> Rewards() { return {Reward("rewards/Coins", 250), Reward("rewards/Keys", 2)}; }
StealthModeManager& Stealth() { return StealthModeManager::Instance(); }
const BarStageInfo& Stage() { return Stealth().StealthConfig.Value()->BarInfo.StageInfos.front(); }

template <class Info>
std::shared_ptr<Info> Result() {
  auto info = std::make_shared<Info>();
  info->RewardAmount = 120;
  info->KilledEnemiesCount = 3;
  return info;
}

template <class Info>
std::shared_ptr<Info> Gift() {
  auto info = std::make_shared<Info>();
  info->Rewards = Rewards();
  return info;
}

std::shared_ptr<ScreenShowInfo> StealthWin() {
  auto info = std::make_shared<StealthWinScreenShowInfo>();
  info->TargetText = Stealth().Entities().front()->NameText();
  info->EnemiesCount = 3;
  info->EnemiesReward = Reward("rewards/Coins", 30);
  info->BossCount = 1;
  info->BossReward = Reward("rewards/Coins", 60);
  return info;
}

std::shared_ptr<PopupShowInfo> Month() {
  auto info = std::make_shared<DailyEventsShowInfo>();
  info->MissionsConfig = &Assets::Load<MissionsDailyEventsConfig>("configs/DailyMissions");
  return info;
}

std::shared_ptr<PopupShowInfo> Event() {
  auto info = std::make_shared<StealthModePopupShowInfo>();
  for (const auto& entity : Stealth().Entities()) info->Items.emplace_back(entity.get());
  return info;
}

std::shared_ptr<PopupShowInfo> StealthGift() {
  auto info = std::make_shared<StealthRewardPopupShowInfo>();
  info->Reward = Rewards().front();
  return info;
}

std::shared_ptr<PopupShowInfo> Chest() {
  auto info = Gift<ChestRewardPopupShowInfo>();
  info->ChestTemplate = Stage().UiChestTemplate;
  return info;
}

std::shared_ptr<PopupShowInfo> ClubGift() {
  auto info = std::make_shared<SubscriptionRewardPopupShowInfo>();
  info->Rewards = std::make_shared<CommonRewardsList>(Rewards());
  info->Rewards->Initialize();
  return info;
}

std::shared_ptr<PopupShowInfo> NewSkin() {
  auto info = std::make_shared<CommonProgressSkinScreenInfo>();
  info->Reward = &Assets::Load<SkinRewardSO>("skins/characters/Pirate");
  return info;
}

std::shared_ptr<PopupShowInfo> SkinGift() {
  auto info = std::make_shared<MissionSkinPopupInfo>();
  info->Reward = {&Assets::Load<SkinRewardSO>("skins/weapons/GoldenAxe"), 1};
  return info;
}

std::shared_ptr<PopupShowInfo> LogIn() {
  auto info = std::make_shared<AuthResultPopupShowInfo>();
  info->Provider = AuthService::Instance().AuthProviders().front();
  return info;
}

std::shared_ptr<PopupShowInfo> Message() {
  auto info = std::make_shared<ToastNotificationPopupInfo>();
  info->Info = &Assets::Load<ToastPopupInfo>("configs/toasts/NoNetwork");
  return info;
}

std::shared_ptr<ScreenShowInfo> StealthLoss() {
  auto info = std::make_shared<StealthLoseScreenShowInfo>();
  info->TargetText = Stealth().Entities().front()->NameText();
  info->IsRevive = true;
  return info;
}

template <class Info>
using Examples = std::map<std::string_view, std::function<std::shared_ptr<Info>()>>;

template <class Info>
std::shared_ptr<Info> Find(const Examples<Info>& examples, const Object& screen) {
  const auto found = examples.find(screen.Class().name);
  return found == examples.end() ? nullptr : found->second();
}

}  // namespace

std::shared_ptr<ScreenShowInfo> ExampleFor(const ScreenBase& screen) {
  static const Examples<ScreenShowInfo> examples{
      {"WinScreen", Result<WinScreenShowInfo>},   {"DailyEventsWinScreen", Result<WinScreenShowInfo>},
      {"LoseScreen", Result<LoseScreenShowInfo>}, {"DailyLoseScreen", Result<DailyLoseScreenShowInfo>},
      {"StealthLoseScreen", StealthLoss},         {"StealthWinScreen", StealthWin}};
  return Find(examples, screen);
}

std::shared_ptr<PopupShowInfo> ExampleFor(const PopupBase& popup) {
  static const Examples<PopupShowInfo> examples{
      {"DailyEventsPopup", Month},         {"StealthModePopup", Event},
      {"StealthRewardPopup", StealthGift}, {"ChestRewardPopup", Chest},
      {"ProgressSkinScreen", NewSkin},     {"MissionRewardPopup", Gift<MissionRewardPopupShowInfo>},
      {"MissionSkinPopup", SkinGift},      {"SubscriptionRewardPopup", ClubGift},
      {"AuthSuccessPopup", LogIn},         {"AuthFailedPopup", LogIn},
      {"ToastNotificationPopup", Message}};
  return Find(examples, popup);
}

}  // namespace gallery
