#include "engine/objects/Method.h"
#include "modes/rewards/RewardChestUiController.h"
#include "modes/rewards/RewardPopup.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Shows a screen, which has the player's money above it.
class RewardsBoard : public Component {
  FIELDS(RewardsBoard, Component, _screen)
 public:
  void OnFirstFrame() override { ScreensManager::Instance().ShowScreen(_screen); }

 private:
  Ref<ScreenBase> _screen;
};
REGISTER(RewardsBoard)

/// Gives its reward whenever it is tapped. The key says which way that flies.
class RewardsChest : public Component {
  FIELDS(RewardsChest, Component, _reward, _controllerKey)
 public:
  void Open() {
    CurrencyAnimationSpawnInfo flight(GetTransform().Position(), _reward);
    flight.ControllerKey = _controllerKey;
    _reward.TryPlayAnimation({RewardCollectType::Callback, ResourceChangeInfo::At("chest")}, flight);
  }

 private:
  CommonRewardEntity _reward;
  std::string _controllerKey;
};
REGISTER(RewardsChest)
METHOD(RewardsChest, Open)

class WindowOpener : public Component {
  FIELDS(WindowOpener, Component, _popup)
 public:
  void Open() { ScreensManager::Instance().ShowPopup(_popup); }

 private:
  Ref<PopupBase> _popup;
};
REGISTER(WindowOpener)
METHOD(WindowOpener, Open)

/// Opens one of so many gifts, as the game opens its chests; whoever does not want it closes it.
class GiftOpener : public Component {
  FIELDS(GiftOpener, Component, _chest, _rewards, _count)
 public:
  void Open() {
    auto info = std::make_shared<ChestRewardPopupShowInfo>();
    info->ChestTemplate = _chest;
    info->Rewards = _rewards;
    info->CanClose = true;
    info->StartCollectCallback = {this, [this] { --_count; }};
    auto* popup = ScreensManager::Instance().ShowPopup<ChestRewardPopup>(info);
    popup->Owner().GetInTree<RewardChestUiController>()->TryGetExt<RewardCountChestUiExt>()->SetCount(_count);
  }

 private:
  Ref<RewardChestUiController> _chest;
  std::vector<CommonRewardEntity> _rewards;
  int32_t _count = 3;
};
REGISTER(GiftOpener)
METHOD(GiftOpener, Open)

}  // namespace
}  // namespace gallery
