#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "resources/currencies/Currencies.h"
#include "resources/rewards/RewardSortContainer.h"
#include "resources/views/RewardSpawner.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// Notes what its view goes through, and may take its time to hand over.
class NotingRewardUiExt : public RewardUiExt {
  FIELDS(NotingRewardUiExt, RewardUiExt)
 public:
  static inline std::string notes;
  static inline Signal handedOver;

  void PreInitialize() override { notes += "pre "; }
  void Refresh() override { notes += "refresh "; }
  void FinishShow() override { notes += "shown "; }
  Task<> Collect() override {
    notes += "collect ";
    co_await handedOver;
  }

 protected:
  void InitializeImpl() override { notes += "bound "; }
  void DisposeImpl() override { notes += "free "; }
};
REGISTER(NotingRewardUiExt)

class RewardViewsTest : public ServicesTest {
 protected:
  RewardViewsTest() {
    Write("View.json", R"({ "name": "View", "rect": { "size": [50, 60] },
      "RewardView": { "rewardText": "#Text", "rewardImage": "#Icon", "valueRoundType": "RoundDown", "collectSwitcher": [["#Icon"]], "exts": ["Noting"] },
      "children": [
        { "name": "Text", "rect": {}, "Text": {}, "TextUniversal": {} },
        { "name": "Icon", "rect": {}, "Image": { "sprite": "icons/question" } } ] })");
    Write("Plain.json", R"({ "class": "DummyReward", "rewardId": "plain" })");
    Write("Heavy.json", R"({ "class": "CharacterSkinReward", "rewardId": "heavy", "weight": 5 })");
    Write("Shelves.json", R"({ "name": "Shelves", "rect": {},
      "TestShelf": { "spawner": { "class": "ComplexRewardViewSpawnInfo", "complexInfos": [
        { "impl": "SkinComplexSpawnImpl", "spawner": { "class": "RewardViewSpawnInfo", "root": "#Skins" } },
        { "spawner": { "class": "RewardViewSpawnInfo", "root": "#Others", "sorter": "configs/RewardsOrder" } } ] } },
      "children": [{ "name": "Skins", "rect": {} }, { "name": "Others", "rect": {} }] })");
    Start();
    NotingRewardUiExt::notes.clear();
    NotingRewardUiExt::handedOver = {};
  }
  RewardView& Make() { return *Instantiate(Assets::Load<SceneObject>("View")).Get<RewardView>(); }
  static RewardSO& Reward(const std::string& name) { return Assets::Load<RewardSO>(name); }
  static std::string TextOf(const RewardView& view) {
    return view.Owner().FindChild("Text")->Get<engine::Text>()->GetText();
  }
  const ResourceChangeInfo info = ResourceChangeInfo::At("test");
};

TEST_F(RewardViewsTest, OneGetsWhatIsShown) {
  CommonRewardEntity coins(&Reward("rewards/Coins"), 12.7);
  RewardView& view = Make();
  view.Initialize(coins, nullptr);
  EXPECT_EQ(coins.Value(), 12);
  EXPECT_EQ(TextOf(view), "12");
  coins.SetValue(30);
  EXPECT_EQ(TextOf(view), "30");
  view.Collect(info);
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 130);
  EXPECT_FALSE(view.Owner().FindChild("Icon")->IsActive()) << "there is nothing more to take";
}

TEST_F(RewardViewsTest, AViewFromThePoolHasNothingOfTheLastReward) {
  CommonRewardEntity coins(&Reward("rewards/Coins"), 1), plain(&Reward("Plain"), 1);
  RewardView& view = Make();
  view.Initialize(coins, nullptr);
  EXPECT_EQ(view.Sprite(), &Assets::Load<Sprite>("icons/coin"));
  view.Dispose();
  view.Initialize(plain, nullptr);
  EXPECT_EQ(view.Sprite(), &Assets::Load<Sprite>("icons/question"));
  EXPECT_EQ(view.Root().SizeDelta(), glm::vec2(50, 60));
  NotingRewardUiExt::notes.clear();
  coins.SetValue(5);
  EXPECT_EQ(NotingRewardUiExt::notes, "");
}

TEST_F(RewardViewsTest, PartsLiveWithTheReward) {
  CommonRewardEntity keys(&Reward("rewards/Keys"), 2);
  RewardView& view = Make();
  view.Initialize(keys, nullptr);
  std::string& notes = NotingRewardUiExt::notes;
  EXPECT_EQ(std::exchange(notes, ""), "refresh pre bound ");
  int calls = 0;
  view.AnimateShow(0, {&owner, [&] { ++calls; }});
  EXPECT_TRUE(view.IsComplete()) << "it has no animation";
  view.CompleteShow();
  EXPECT_EQ(calls, 1);

  notes.clear();
  const Task<> taken = view.CollectAwait(info);
  EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 2) << "it is the player's before anything has flown";
  RunFrames(3);
  EXPECT_FALSE(taken.IsDone());
  NotingRewardUiExt::handedOver.Set();
  RunFrames(2);
  EXPECT_TRUE(taken.IsDone());
  EXPECT_EQ(std::exchange(notes, ""), "collect ");
  view.Initialize(keys, nullptr);
  EXPECT_EQ(notes, "free refresh pre bound ") << "bound anew without a word";
}

TEST_F(RewardViewsTest, ATagHoldsForOneReward) {
  CommonRewardEntity bar(&Reward("rewards/StealthBar"), 1);
  RewardView& view = Make();
  view.ApplyUiInfoTag("StealthBarOverrideReward");
  view.Initialize(bar, nullptr);
  EXPECT_EQ(view.Sprite(), &Assets::Load<Sprite>("icons/crown"));
  view.Initialize(bar, nullptr);
  EXPECT_EQ(view.Sprite(), &Assets::Load<Sprite>("icons/medal"));
}

/// A spawner as screens hold it.
class TestShelf : public Component {
  FIELDS(TestShelf, Component, _spawner)
 public:
  RewardSpawner& Spawner() { return *_spawner; }

 private:
  std::unique_ptr<RewardSpawner> _spawner;
};
REGISTER(TestShelf)

TEST_F(RewardViewsTest, EachRewardComesToItsPlaceInOrder) {
  SceneObject& shelves = Instantiate(Assets::Load<SceneObject>("Shelves"));
  RewardSpawner& spawner = shelves.Get<TestShelf>()->Spawner();
  std::vector<CommonRewardEntity> rewards{{&Reward("rewards/Coins"), 5},
                                          {&Reward("skins/characters/Chef"), 1},
                                          {&Reward("Plain"), 1},
                                          {&Reward("rewards/Premium"), 2}};
  spawner.Spawn(rewards, nullptr);
  const auto shown = [&](const char* root) {
    std::string names;
    shelves.FindChild(root)->EachChild([&](SceneObject& view) {
      if (view.IsActive()) names += view.Get<RewardView>()->Reward()->FileName() + " ";
    });
    return names;
  };
  EXPECT_EQ(shown("Skins"), "Chef ");
  EXPECT_EQ(shown("Others"), "Premium Coins ") << "nothing shows a reward without a view";
  EXPECT_EQ(spawner.RewardViewBySO(Reward("rewards/Coins"))->RewardEntity(), &rewards[0]);
  spawner.DeSpawn(rewards[3]);
  EXPECT_EQ(shown("Others"), "Coins ");
  spawner.DeSpawn();
  EXPECT_EQ(shown("Skins") + shown("Others"), "");
}

TEST_F(RewardViewsTest, HeavierSkinsComeFirstAndUnknownRewardsLast) {
  CommonRewardsList list;
  for (const char* name : {"Plain", "rewards/Coins", "skins/characters/Chef", "Heavy", "rewards/NoAds"})
    list.AddReward(CommonRewardEntity(&Reward(name), 1));
  list.SortByContainer();
  std::string order;
  for (const CommonRewardEntity* one : list.Rewards()) order += one->Reward()->FileName() + " ";
  EXPECT_EQ(order, "Heavy Chef NoAds Coins Plain ");
}

}  // namespace
