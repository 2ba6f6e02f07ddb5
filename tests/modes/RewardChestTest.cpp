#include "modes/rewards/RewardChestUiController.h"

#include "tests/ui/WidgetsTest.h"

using namespace game;

namespace {

TEST_F(WidgetsTest, AChestIsEmptiedOnceHoweverOftenItIsTapped) {
  AddScreensManager();
  SceneObject& object = Make(R"({ "rect": {}, "RewardChestUiController": {
      "openChestDuration": 0.1, "impl": "DefaultRewardChestUiImpl",
      "rewardsImpl": { "class": "AnimatedChestRewardsImpl",
                       "rewardsLayout": "#Rewards", "showRewardsPoint": "#Rewards", "rewardsRoot": "#Rewards" } },
    "children": [{ "name": "Rewards", "rect": {}, "HorizontalLayoutGroup": {} }] })");
  auto& chest = *object.Get<RewardChestUiController>();
  int emptied = 0;
  chest.OnFinishCollect.Add(&owner, [&] { ++emptied; });
  std::vector<CommonRewardEntity> rewards;
  for (int use = 1; use <= 2; ++use) {
    chest.Initialize(rewards, true, ScreensManager::Instance());
    RunFrames(20);
    EXPECT_EQ(emptied, use);
    chest.Complete();
    EXPECT_EQ(emptied, use);
    chest.Dispose();
  }
}

}  // namespace
