#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"

namespace gallery {
namespace {

using namespace game;

/// A chest that gives its reward whenever it is tapped.
class RewardsChest : public Component {
  FIELDS(RewardsChest, Component, _reward)
 public:
  void Open() {
    _reward.TryPlayAnimation({RewardCollectType::Callback, ResourceChangeInfo::At("chest")},
                             {GetTransform().Position(), _reward});
  }

 private:
  CommonRewardEntity _reward;
};
REGISTER(RewardsChest)
METHOD(RewardsChest, Open)

}  // namespace
}  // namespace gallery
