#include "resources/currencies/Currencies.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "standins/store/StoreSdk.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// The club by the month: 10 gems at once and 50 coins each day.
class SubscriptionTest : public ServicesTest {
 protected:
  SubscriptionTest() {
    StoreSdk::ForgetPurchases();
    Write("Lending.json", R"({ "class": "SubscriptionInappConfig", "id": "lending",
      "inApps": ["configs/purchases/products/ClubMonth"],
      "duringReward": { "rewards": [["skins/characters/Wizard", 1]] },
      "cycleReward": { "rewards": [["rewards/Keys", 1]] }, "rewardPopup": "screens/SubscriptionRewardPopup",
      "cycleImpl": { "class": "CustomCycleImpl", "timeBetweenCycles": { "Hour": 24 } } })");
    Open();
  }
  void Open() {
    Start();
    InAppManager::Instance().InitializePurchasing();
    RunFrames(30);
  }
  static SubscriptionEntity& Club() { return *InAppManager::Instance().SubscriptionEntities().at("club"); }
  static double Gems() { return PremiumMoneyHandler::Instance().Balance(); }
  void Join() {
    InAppManager::Instance().PurchaseProduct(Assets::Load<InAppInfo>("configs/purchases/products/ClubMonth"), {});
    RunFrames(5);
    Click("BuyNow");
    RunFrames(5);
  }
  static void PassDays(double days) {
    PassTime(days * 86400);
    RunFrames(2);
  }
  /// What the popup hands out; 0 when none comes.
  static double TakeGift(SubscriptionEntity& club, const ICurrencyHandler& goods) {
    const double before = goods.Balance();
    club.TryShowRewardCoroutine();
    RunFrames(60);
    if (ScreensManager::Instance().ShowedPopupsCount() == 0) return 0;
    Click("Take");
    RunFrames(120);
    return goods.Balance() - before;
  }
  static double TakeGift() { return TakeGift(Club(), CoinsCurrencyHandler::Instance()); }
};

TEST_F(SubscriptionTest, PaysEachDayOnce) {
  EXPECT_EQ(TakeGift(), 0) << "no member";
  Join();
  EXPECT_EQ(Gems(), 15);
  EXPECT_FALSE(InAppManager::Instance().ProductById("club_week")->CanBought()) << "the same club by the week";
  EXPECT_EQ(TakeGift(), 0) << "on the same day";
  PassDays(1);
  EXPECT_EQ(TakeGift(), 50);
  EXPECT_EQ(TakeGift(), 0);
  PassDays(3);
  EXPECT_EQ(TakeGift(), 150);
}

TEST_F(SubscriptionTest, EndsAndIsBoughtAgain) {
  Join();
  StoreSdk::Instance().CancelSubscription("club_month");
  PassDays(29);
  EXPECT_TRUE(Club().IsActive().Value()) << "it is paid for";
  PassDays(10);
  EXPECT_FALSE(Club().IsActive().Value());
  EXPECT_EQ(TakeGift(), 30 * 50) << "up to its end";
  EXPECT_EQ(TakeGift(), 0);
  Join();
  EXPECT_TRUE(Club().IsActive().Value());
  EXPECT_EQ(Gems(), 25);
}

TEST_F(SubscriptionTest, PaysUpToItsEndAlsoBeforeTheStoreAnswers) {
  Join();
  StoreSdk::Instance().CancelSubscription("club_month");
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();  // the store is not asked
  PassDays(40);
  EXPECT_EQ(TakeGift(), 30 * 50);
  PassDays(1);
  EXPECT_EQ(TakeGift(), 0);
}

/// Of another club: a key every 24 hours, however late the last one was taken, and a costume as long as it lasts.
TEST_F(SubscriptionTest, HasHoursOfItsOwnAndLendsThings) {
  SubscriptionEntitySaveData data;
  SubscriptionEntity lending(Assets::Load<SubscriptionInappConfig>("Lending"), data, InAppManager::Instance());
  lending.Initialize();
  const auto& costume = Assets::Load<RewardSO>("skins/characters/Wizard");
  EXPECT_TRUE(costume.CanCollect());
  Join();
  EXPECT_FALSE(costume.CanCollect()) << "the player has it";
  double hours = 0;
  for (const auto& [passed, keys] : {std::pair{23, 0}, {7, 1}, {23, 0}, {2, 1}, {71, 2}}) {
    PassDays(passed / 24.0);
    EXPECT_EQ(TakeGift(lending, KeysCurrencyHandler::Instance()), keys) << "after " << (hours += passed) << " hours";
  }
  StoreSdk::Instance().CancelSubscription("club_month");
  PassDays(39);
  EXPECT_TRUE(costume.CanCollect());
  lending.Dispose();
}

TEST_F(SubscriptionTest, AClockThatWasAheadStopsNoGifts) {
  Join();
  PassDays(40);
  EXPECT_EQ(TakeGift(), 40 * 50);
  PassDays(-40);
  EXPECT_EQ(TakeGift(), 0);
  PassDays(2);
  EXPECT_EQ(TakeGift(), 2 * 50);
}

TEST_F(SubscriptionTest, GoesOnUntilItIsCancelled) {
  Join();
  PassDays(100);
  EXPECT_TRUE(Club().IsActive().Value());
  Restart();
  Open();
  EXPECT_TRUE(Club().IsActive().Value());
  EXPECT_EQ(Gems(), 15) << "a start is no purchase";
}

}  // namespace
