#include "engine/objects/Method.h"
#include "resources/views/RewardSpawner.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Rewards as a spawner shows them. All that there is to see comes from the asset.
class RewardShelf : public Component {
  FIELDS(RewardShelf, Component, _spawner, _rewards, _otherTag)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    _spawner->Spawn(_rewards, nullptr);
    float delay = 0;
    for (RewardView* view : _spawner->RewardsUis()) view->AnimateShow(delay += 0.08f);
  }
  void Take() { _spawner->Collect(ResourceChangeInfo::At("gallery")); }
  /// As in another place of the game, and back.
  void ChangePlace() { _spawner->ApplyInfoTag((_isElsewhere = !_isElsewhere) ? _otherTag : ""); }

 private:
  std::unique_ptr<RewardSpawner> _spawner;
  std::vector<CommonRewardEntity> _rewards;
  std::string _otherTag;
  bool _isElsewhere = false;
};
REGISTER(RewardShelf)
METHOD(RewardShelf, Take)
METHOD(RewardShelf, ChangePlace)

}  // namespace
}  // namespace gallery
