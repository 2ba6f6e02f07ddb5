#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"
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

}  // namespace
}  // namespace gallery
