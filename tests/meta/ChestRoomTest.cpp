#include "engine/ui/graphics/Image.h"
#include "meta/chests/ChestRoomManager.h"
#include "meta/chests/ChestRoomScreen.h"
#include "resources/currencies/Currencies.h"
#include "skins/kinds/CharacterSkins.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class ChestRoomTest : public ServicesTest {
 protected:
  static ChestRoomManager& Room() { return ChestRoomManager::Instance(); }
  static KeysCurrencyHandler& Keys() { return KeysCurrencyHandler::Instance(); }
  void StartAgain() {
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    Restart();
    Start();
  }
};

TEST_F(ChestRoomTest, EachVisitHoldsOneBestPrizeAmongNineChests) {
  Start();
  std::vector<const CommonRewardEntity*> opened;
  int offers = 0, ends = 0;
  Room().OnOpenSlotEvent.Add(&owner, [&](CommonRewardEntity& reward) { opened.push_back(&reward); });
  Room().OnBaseSlotsIsOver.Add(&owner, [&] { ++offers; });
  Room().OnAdditionalSlotsIsOver.Add(&owner, [&] { ++ends; });
  constexpr int kVisits = 400;
  std::array<int, 3> bestInRound{};
  for (int visit = 0; visit < kVisits; ++visit) {
    opened.clear();
    Room().OpenChestRoom();
    for (int round = 0; round < 3; ++round) {
      if (round > 0) Room().AddSlots();
      for (int i = 0; i < 4; ++i) Room().TryOpenSlot();  // the fourth has no key
    }
    Room().AddSlots();  // there is no fourth round
    Room().TryOpenSlot();
    ASSERT_EQ(opened.size(), 9u);
    ASSERT_EQ(std::count(opened.begin(), opened.end(), Room().BestReward()), 1);
    const auto best = std::find(opened.begin(), opened.end(), Room().BestReward());
    ++bestInRound[size_t(best - opened.begin()) / 3];
    Room().FinishChestRoom();
  }
  EXPECT_EQ(offers, 2 * kVisits);
  EXPECT_EQ(ends, kVisits);
  EXPECT_NEAR(bestInRound[0], kVisits / 2, 60);
  EXPECT_NEAR(bestInRound[1], kVisits / 4, 55);
}

TEST_F(ChestRoomTest, KeysOfAVisitThatWasCutOffComeBack) {
  Start();
  Keys().AddResource(2, {});
  EXPECT_FALSE(Room().CanShowScreen());
  Keys().AddResource(3, {});
  EXPECT_TRUE(Room().CanShowScreen());
  Room().OpenChestRoom();
  EXPECT_EQ(Keys().Balance(), 2) << "what is too much for one visit is kept for the next";
  Room().TryOpenSlot();
  StartAgain();
  Room();
  EXPECT_EQ(Keys().Balance(), 4);
  StartAgain();
  Room();
  EXPECT_EQ(Keys().Balance(), 4) << "once";
}

TEST_F(ChestRoomTest, EveryVisitBeginsWithNineChestsThatStandStraight) {
  Start();
  for (int visit = 0; visit < 3; ++visit) {
    Keys().SetResource(3, {});
    auto* screen = ScreensManager::Instance().ShowPopup<ChestRoomScreen>();
    RunFrames(60);
    int chests = 0;
    for (const Image* image : screen->Owner().GetAllInTree<Image>(false)) {
      if (image->Owner().Name() != "Chest") continue;
      ++chests;
      EXPECT_EQ(glm::angle(image->GetTransform().LocalRotation()), 0) << "visit " << visit;
    }
    EXPECT_EQ(chests, 9);
    for (const char* chest : {"Chest 1", "Chest 5", "Chest 9"}) Click(chest);
    RunFrames(60);
    screen->ClosePopup();
    RunFrames(60);
  }
}

TEST_F(ChestRoomTest, AWonSkinIsWornAndNotWonAgain) {
  Start();
  const ISkinReward* won = nullptr;
  Room().OnOpenSlotEvent.Add(&owner, [&](CommonRewardEntity& reward) {
    reward.Collect({});
    Room().RewardCollected(reward);
    if (const auto* skin = dynamic_cast<const ISkinReward*>(reward.Reward())) {
      EXPECT_EQ(skin->SkinHandler().UsedSkinEntity()->Id(), skin->Id());
      won = skin;
    }
  });
  for (int visit = 0; visit < 6; ++visit) {
    Room().OpenChestRoom();
    const auto* best = dynamic_cast<const ISkinReward*>(Room().BestReward()->Reward());
    EXPECT_EQ(best != nullptr, visit < 5) << "there are five of them; after that it is money";
    for (int round = 0; round < 3; ++round) {
      if (round > 0) Room().AddSlots();
      for (int i = 0; i < 3; ++i) Room().TryOpenSlot();
    }
    if (best) EXPECT_EQ(won, best);
  }
}

}  // namespace
