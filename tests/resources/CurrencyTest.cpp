#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/currencies/Currencies.h"
#include "resources/rewards/BundleRewards.h"
#include "resources/rewards/CommonRewardsList.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "resources/spends/SpendSettings.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class CurrencyTest : public ServicesTest {
 protected:
  CurrencyTest() {
    Write("Bundle.json", R"({ "class": "GroupRewardSO", "rewards": [["rewards/Coins", 20], ["rewards/Keys", 2]] })");
    Write("Both.json",
          R"({ "class": "GroupSpendValueSettings", "spends": ["configs/spends/Coins", "configs/spends/Keys"] })");
    Write("Host.json", R"({ "name": "Host", "rect": {}, "Canvas": {},
      "ScreenBase": { "screenCanvas": "#Host", "hasUniversalScreen": true, "canSendAnalytics": false } })");
    Start();
  }
  static CoinsCurrencyHandler& Coins() { return CoinsCurrencyHandler::Instance(); }
  static void ShowCounters() {
    ScreensManager::Instance().ShowScreen(Assets::Load<SceneObject>("Host").Get<ScreenBase>());
    RunFrames(30);  // the bar slides in
  }
  const ResourceChangeInfo info = ResourceChangeInfo::At("test");
};

TEST_F(CurrencyTest, EveryChangeIsReportedAndKept) {
  EXPECT_EQ(Coins().Balance(), 100) << "of a new player";
  Coins().AddResource(50, info);
  EXPECT_FALSE(Coins().TrySpend({{}, 151, info}));
  EXPECT_TRUE(Coins().TrySpend({{}, 150, info}));
  EXPECT_EQ(Sent("value"), (Words{"coins_change 50", "coins_change -150"}));
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();
  EXPECT_EQ(Coins().Balance(), 0) << "0 is a balance, too";
}

TEST_F(CurrencyTest, ViewsWaitForTheCoinsThatFly) {
  std::string told;
  Coins().UpdateBalance().Add(
      &owner, [&](const CurrencyUpdateData& data) { told += fmt::format("{}>{} ", data.oldBalance, data.newBalance); });
  Coins().DisableHandlerRefresh();
  for (int i = 0; i < 3; ++i) Coins().AddResource(10, info);
  EXPECT_EQ(told, "");
  Coins().EnableHandlerRefresh();
  EXPECT_EQ(told, "100>130 ");
}

TEST_F(CurrencyTest, NobodyWaitsForIconsThatDoNotArrive) {
  std::string told;
  Coins().UpdateBalance().Add(&owner, [&](const CurrencyUpdateData& data) { told += ToText(data.newBalance); });
  CommonRewardEntity reward(&Assets::Load<RewardSO>("rewards/Coins"), 30);
  CurrencyAnimationSpawnInfo flight({}, reward);
  flight.AnimationCallback = {&owner, [&told] { told += " finished "; }};
  reward.TryPlayAnimation({RewardCollectType::Callback, info}, flight);
  EXPECT_EQ(std::exchange(told, ""), "130 finished ") << "there is no counter";

  ShowCounters();
  reward.TryPlayAnimation({RewardCollectType::Callback, info}, flight);
  RunFrames(5);
  EXPECT_EQ(told, "");
  ScreensManager::Instance().HideCurrentScreen({}, ScreenBaseHideInfo::Force());
  EXPECT_EQ(told, "160 finished ");
}

TEST_F(CurrencyTest, WhateverEndsTheGameDuringAFlightTheRewardIsThereOnce) {
  double expected = Coins().Balance();
  for (const auto type : {RewardCollectType::Callback, RewardCollectType::Immediate, RewardCollectType::None}) {
    for (const char* way : {"default", "stealth_win", "stream"}) {
      for (int frames = 0; frames < 150; frames += 13) {
        ShowCounters();
        CommonRewardEntity reward(&Assets::Load<RewardSO>("rewards/Coins"), 30);
        CurrencyAnimationSpawnInfo flight({270, 300, 0}, reward);
        flight.ControllerKey = way;
        reward.TryPlayAnimation({type, info}, flight);
        RunFrames(frames);
        CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
        Restart();
        Start();
        if (type != RewardCollectType::None) expected += 30;
        ASSERT_EQ(Coins().Balance(), expected) << way << " after " << frames << " frames";
      }
    }
  }
}

TEST_F(CurrencyTest, ListsHandOutCopies) {
  auto& bundle = Assets::Load<GroupRewardSO>("Bundle");
  CommonRewardsList list(bundle.Rewards());
  list.AddMultiplier(2);
  list.AddMultiplier(2);
  list.CollectAll(info);
  EXPECT_EQ(Coins().Balance(), 180);
  EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 8);
  list.SetMultiplier(1);
  list.UnCollectAll(info);
  bundle.Collect(info);
  EXPECT_EQ(Coins().Balance(), 180);
  EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 8);
}

TEST_F(CurrencyTest, AGroupPaysAllOrNothing) {
  auto& both = Assets::Load<SpendSettingsBase>("Both");
  std::string answers;
  const Callback<bool> answer(&owner, [&](bool isPaid) { answers += isPaid ? '1' : '0'; });
  both.TrySpendValue({answer, 10, info});
  EXPECT_EQ(Coins().Balance(), 100);
  KeysCurrencyHandler::Instance().AddResource(10, info);
  both.TrySpendValue({answer, 10, info});
  EXPECT_EQ(Coins().Balance(), 90);
  EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 0);
  EXPECT_EQ(answers, "01");
}

}  // namespace
