#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace gallery {
namespace {

using namespace game;

/// A chest that gives its reward whenever it is tapped.
class RewardsChest : public Component {
  FIELDS(RewardsChest, Component, _reward)
 public:
  void Open() { _reward.CollectAnimated(ResourceChangeInfo::At("chest"), GetTransform().Position()); }

 private:
  CommonRewardEntity _reward;
};
REGISTER(RewardsChest)
METHOD(RewardsChest, Open)

}  // namespace
}  // namespace gallery
