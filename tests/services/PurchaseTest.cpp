#include <sys/wait.h>

#include <csignal>

#include "accounts/AuthService.h"
#include "core/save/SaveUtils.h"
#include "engine/platform/Device.h"
#include "resources/currencies/Currencies.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "standins/CloudServices.h"
#include "standins/store/StoreSdk.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class PurchaseTest : public ServicesTest {
 protected:
  PurchaseTest() {
    StoreSdk::ForgetPurchases();
    Open();
  }
  void Open() {
    Start();
    InAppManager::Instance().InitializePurchasing();
    RunFrames(30);
    Sent();
  }
  static double Coins() { return CoinsCurrencyHandler::Instance().Balance(); }
  static InAppInfo& Product(const char* name) {
    return Assets::Load<InAppInfo>(std::string("configs/purchases/products/") + name);
  }
  /// With the button that the player presses in the store's dialog.
  void Buy(const char* name, const char* button) {
    PurchaseProductInfo wish;
    wish.Callback = {&owner, [this](bool isSuccess, InAppInfo*) { answers += isSuccess ? '1' : '0'; }};
    wish.CollectInfo = ResourceChangeInfo::At("shop");
    InAppManager::Instance().PurchaseProduct(Product(name), wish);
    RunFrames(5);
    if (button) Click(button);
    RunFrames(5);
  }
  static Words Sent() {
    Words events = ServicesTest::Sent("price");
    std::erase_if(events, [](const std::string& event) { return !event.starts_with("payment_succeed"); });
    return events;
  }
  std::string answers;
};

TEST_F(PurchaseTest, WhatIsPaidIsGivenOnce) {
  Buy("CoinsSmall", "Cancel");
  Buy("CoinsSmall", "Fail");
  EXPECT_EQ(Coins(), 100);
  EXPECT_EQ(Sent(), Words());
  Buy("CoinsSmall", "BuyNow");
  Buy("CoinsSmall", "BuyNow");
  EXPECT_EQ(Coins(), 1100);
  EXPECT_EQ(answers, "0011");
  EXPECT_EQ(Sent(), (Words{"payment_succeed 0.99", "payment_succeed 0.99"}));
}

TEST_F(PurchaseTest, TheStoreOpensWhenTheNetworkComes) {
  Restart();
  Device::SetReachability(Reachability::None);
  Open();
  Device::SetReachability({});
  RunFrames(600);
  Buy("CoinsSmall", "BuyNow");
  EXPECT_EQ(answers, "1");
}

TEST_F(PurchaseTest, OneAtATime) {
  Buy("CoinsSmall", nullptr);
  Buy("CoinsBig", nullptr);
  EXPECT_EQ(answers, "0") << "the second one, at once";
  Click("BuyNow");
  RunFrames(5);
  EXPECT_EQ(answers, "01");
  EXPECT_EQ(Coins(), 600);
}

TEST_F(PurchaseTest, WhatIsPaidLaterArrivesAtTheNextStart) {
  Buy("CoinsSmall", "BuyNow");  // it counts as known to the game
  Buy("CoinsSmall", "PayLater");
  EXPECT_EQ(answers, "10");
  EXPECT_EQ(Coins(), 600);
  Restart();
  Open();
  EXPECT_EQ(Coins(), 1100);
  EXPECT_EQ(Sent(), Words()) << "it is no purchase of this run";
}

TEST_F(PurchaseTest, WhatWasPaidLaterAnswersForNoOtherPurchase) {
  Buy("CoinsSmall", "PayLater");
  Buy("NoAds", "PayLater");
  answers.clear();
  Restart();
  Start();
  // A button that waits for the store.
  InAppManager::Instance().SubscribeInitialize({&owner, [this] { Buy("CoinsBig", nullptr); }});
  InAppManager::Instance().InitializePurchasing();
  RunFrames(30);
  EXPECT_EQ(Coins(), 600);
  EXPECT_EQ(answers, "") << "the player has not answered yet";
  Click("BuyNow");
  RunFrames(5);
  EXPECT_EQ(answers, "1");
  EXPECT_EQ(Sent(), Words{"payment_succeed 4.99"});
  SaveUtils::RemoveFiles(SaveUtils::FileExt);
  Restart();
  Open();
  answers.clear();
  Buy("NoAds", nullptr);
  EXPECT_EQ(answers, "1") << "the store knows what was paid later, though the save is gone";
}

TEST_F(PurchaseTest, APaymentSurvivesACrashBeforeAndAfterTheGoods) {
  // The game ends when it hears of the payment: nothing is given, nothing is saved.
  PurchaseProductInfo wish;
  wish.PreSuccessCallback = {&owner, [](InAppInfo&) { throw std::runtime_error("the end"); }};
  InAppManager::Instance().PurchaseProduct(Product("CoinsSmall"), wish);
  RunFrames(5);
  Click("BuyNow");
  RunFrames(5);
  EXPECT_EQ(Coins(), 100);
  EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>{"the end"});
  Restart();
  Open();
  EXPECT_EQ(Coins(), 600);
  // The game ends after it has saved the goods, and before the store has heard of it.
  const StoreBooks::Payment payment{"paid", "coins_small", StoreGoods::UsedUp};
  for (int start = 0; start < 2; ++start) {
    RunFrames(120);  // until no message is left
    StoreBooks books;
    books.Open = {payment};
    books.Write();
    Restart();
    Open();
    EXPECT_EQ(Coins(), 1100);
    EXPECT_EQ(Scenes::Find("SystemToast") != nullptr, start == 0) << "he is told of what arrives, and of nothing else";
    EXPECT_TRUE(StoreBooks().Open.empty());
  }
}

TEST_F(PurchaseTest, AStoreThatCannotWriteTakesNoMoneyAndGivesNothingTwice) {
  const std::filesystem::path obstacle = Folders::Services() / "store" / "books.json.tmp";
  const auto fill = [&](const auto&...) { std::filesystem::create_directories(obstacle / "full"); };
  fill();
  Buy("CoinsSmall", "BuyNow");
  EXPECT_EQ(answers, "0");
  std::filesystem::remove_all(obstacle);
  Buy("CoinsSmall", nullptr);
  // It takes the money, and then cannot note that the goods are given.
  InAppManager::Instance().OnProductPurchased.Add(&owner, fill);
  Click("BuyNow");
  RunFrames(5);
  EXPECT_EQ(answers, "01");
  EXPECT_FALSE(StoreBooks().Open.empty());
  std::filesystem::remove_all(obstacle);
  Restart();
  Open();
  EXPECT_EQ(Coins(), 600);
  EXPECT_TRUE(StoreBooks().Open.empty());
  errors.clear();
}

TEST_F(PurchaseTest, KilledAtAnyMomentItGivesWhatWasPaidOnce) {
  for (int kills = 0; kills < 100; ++kills) {
    const double coins = Coins();
    StoreBooks books;
    books.Open = {{"paid " + ToText(kills), "coins_small", StoreGoods::UsedUp}};
    books.Write();
    const pid_t child = fork();
    if (child == 0) {
      StoreSdk::Instance().ReportPurchases();
      _exit(0);
    }
    usleep(useconds_t(200 + kills * 74 % 8000));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    Restart();
    Open();
    ASSERT_EQ(Coins(), coins + 500) << "killed for the " << kills << ". time";
  }
}

TEST_F(PurchaseTest, WhatWasGivenToAGameThatGivesWayIsGivenAgain) {
  const auto signIn = [] {
    const Task<> signedIn = AuthService::Instance().LoadingAwait();
    RunFrames(5);
  };
  signIn();
  const Task<> linked = CloudServices::Instance().LinkIdentity("friend");
  RunFrames(5);
  CoinsCurrencyHandler::Instance().AddResource(800, ResourceChangeInfo::At("test"));
  const Task<bool> kept = CorvanelSave::Instance().SaveAllAsync(SaveType::All);
  RunFrames(10);
  ASSERT_TRUE(kept.IsDone());
  // On a new machine the account's game cannot be read at first.
  const std::filesystem::path obstacle =
      Folders::Services() / "cloud" / CloudServices::Instance().Player()->id / "obstacle.value";
  SaveUtils::RemoveFiles(SaveUtils::FileExt);
  std::filesystem::create_directory(obstacle);
  Restart();
  signIn();
  Open();
  Buy("CoinsSmall", "BuyNow");
  EXPECT_EQ(Coins(), 600);
  std::filesystem::remove(obstacle);
  errors.clear();
  for (int start = 0; start < 2; ++start) {
    Restart();
    signIn();
    Open();
    EXPECT_EQ(Coins(), 1400);
  }
}

TEST_F(PurchaseTest, WhatIsHadForGoodIsNotSoldAgain) {
  LocalInAppProduct& product = *InAppManager::Instance().ProductById("no_ads");
  bool canBeBought = true;
  product.OnRefreshed.Add(&owner, [&](const LocalInAppProduct& one) { canBeBought = one.CanBought(); });
  Buy("NoAds", "BuyNow");
  EXPECT_FALSE(canBeBought);
  EXPECT_TRUE(AdvertisementManager::Instance().IsAdsDisabled());
  Buy("NoAds", nullptr);
  EXPECT_EQ(answers, "11") << "the store says that the player has it";
}

TEST_F(PurchaseTest, PricesHaveAPoint) {
  LocalInAppProduct& product = *InAppManager::Instance().ProductById("coins_big");
  product.SetPrice(Decimal(499, -2), "4,99 €");
  EXPECT_EQ(product.Price().PriceString, "4.99 €");
}

TEST_F(PurchaseTest, PricesReadTheSameBeforeAndAfterTheStoreAnswers) {
  const auto prices = [] {
    std::map<std::string, std::string> texts;
    for (const auto& product : InAppManager::Instance().InApps())
      texts[product->Info().PurchaseId()] = product->Price().PriceString;
    return texts;
  };
  const auto ofStore = prices();
  EXPECT_EQ(ofStore.at("coins_big"), "$4.99");
  Restart();
  Start();
  EXPECT_FALSE(InAppManager::Instance().ProductById("coins_big")->IsInitialized());
  EXPECT_EQ(prices(), ofStore);
}

}  // namespace
