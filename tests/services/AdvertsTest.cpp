#include "resources/currencies/Currencies.h"
#include "screens/UiBlocker.h"
#include "services/adverts/AdResources.h"
#include "tests/services/ServicesTest.h"
#include "tests/services/TestAdverts.h"

REGISTER(TestAdvertsSettings)

using namespace game;

namespace {

/// The real game around adverts of the test.
class AdvertsTest : public ServicesTest {
 protected:
  AdvertsTest() {
    Write("Adverts.json", R"({ "class": "AdvertisementManagerConfig",
      "platformSettings": { "android": "AdvertSettings" }, "startAdLockDuration": 60, "timeBetweenAds": 30,
      "exts": ["SendLoadFailEventAdConfigExt"] })");
    Write("AdvertSettings.json", R"({ "class": "TestAdvertsSettings" })");
    Start();
    AdvertisementManager::Config = &Assets::Load<AdvertisementManagerConfig>("Adverts");
  }
  static Words Sent() { return ServicesTest::Sent("result"); }

  std::string answers;  // of the callbacks
  const Callback<bool> answer{&owner, [this](bool isSuccess) { answers += isSuccess ? '1' : '0'; }};
};

TEST_F(AdvertsTest, AVideoHoldsTheGameAndIsReported) {
  AdvertisementManager& adverts = AdvertisementManager::Instance();
  adverts.ShowVideo(answer, "Chest");
  EXPECT_EQ(Sent(), (Words{"video_ads_available success", "video_ads_started start"}));
  EXPECT_TRUE(ScreensManager::Instance().IsPopupShowed<UiBlocker>());
  EXPECT_EQ(answers, "");
  TestAdverts::current->finish(true);
  EXPECT_EQ(answers, "1");
  EXPECT_EQ(Sent(), Words{"video_ads_watch watched"});
  EXPECT_FALSE(ScreensManager::Instance().IsPopupShowed<UiBlocker>());
  EXPECT_EQ(adverts.RewardShowsCount(), 1);

  TestAdverts::current->isClicked = true;
  adverts.ShowVideo(answer, "Chest");
  TestAdverts::current->finish(false);
  EXPECT_EQ(answers, "10");
  EXPECT_EQ(Sent().back(), "video_ads_watch clicked");
}

TEST_F(AdvertsTest, AMissingVideoIsReportedOnceUntilThereIsOne) {
  AdvertisementManager& adverts = AdvertisementManager::Instance();
  RunFrames();
  TestAdverts::current->isReady = false;
  adverts.ShowVideo(answer, "");
  adverts.ShowVideo(answer, "");
  EXPECT_EQ(answers, "00") << "at once";
  EXPECT_EQ(Sent(), Words{"video_ads_available not_available"});
  TestAdverts::current->isReady = true;
  adverts.ShowVideo(answer, "");
  TestAdverts::current->finish(true);
  TestAdverts::current->isReady = false;
  adverts.ShowVideo(answer, "");
  EXPECT_EQ(Sent().back(), "video_ads_available not_available");
}

TEST_F(AdvertsTest, APriceThatIsAVideoNamesNoneButItsOwn) {
  SpendForAdSettings price;
  price.TrySpendValue({answer, 1, {}});
  EXPECT_EQ(ServicesTest::Sent("placement").back(), "video_ads_started free_reward_for_ad");
  TestAdverts::current->finish(true);
  EXPECT_EQ(answers, "1");
  AdvertisementManager::Instance().ShowVideo(answer, "");
  EXPECT_EQ(ServicesTest::Sent("placement").back(), "video_ads_started ");
}

TEST_F(AdvertsTest, InterstitialsKeepTheirDistance) {
  AdvertisementManager& adverts = AdvertisementManager::Instance();
  const auto isShown = [&] {
    TestAdverts::current->finish = {};
    answers.clear();
    adverts.ShowInterstitial("menu", answer);
    if (!TestAdverts::current->finish) {
      EXPECT_EQ(answers, "0");
      return false;
    }
    EXPECT_EQ(answers, "");
    adverts.ShowInterstitial("menu", answer);
    EXPECT_EQ(answers, "0") << "one at a time";
    TestAdverts::current->finish(false);
    EXPECT_EQ(answers, "01") << "whatever the player did with it";
    return true;
  };
  PassTime(59);
  EXPECT_FALSE(isShown()) << "not right after the start";
  PassTime(1);
  EXPECT_TRUE(isShown());
  PassTime(29);
  EXPECT_FALSE(isShown());
  PassTime(1);
  adverts.SwitchAdsDisableNoSave("marketing", true);
  EXPECT_FALSE(isShown());
  adverts.SwitchAdsDisableNoSave("marketing", false);
  EXPECT_TRUE(isShown());
}

TEST_F(AdvertsTest, AVideoThatOutlivesTheGameCountsAsCanceled) {
  AdvertisementManager::Instance().ShowVideo(answer, "chest");
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();
  AdvertisementManager::Instance();
  EXPECT_EQ(Sent(), Words{"video_ads_watch canceled"});
  EXPECT_EQ(answers, "");
}

TEST_F(AdvertsTest, WhatAVideoHasPaidOutlivesACrash) {
  AdvertisementManager::Instance().ShowVideo(
      {&owner, [](bool) { CoinsCurrencyHandler::Instance().AddResource(50, ResourceChangeInfo::At("chest")); }}, "");
  TestAdverts::current->finish(true);
  Restart();
  Start();
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 150);
}

TEST_F(AdvertsTest, TheBannerEndsWithTheGame) {
  AdvertisementManager::Config =
      &Assets::Load<AdvertisementManagerConfig>("configs/adverts/AdvertisementManagerConfig");
  AdvertisementManager::Instance().ShowBanner("menu");
  RunFrames(60 * 12);
  EXPECT_TRUE(Scenes::Find("Strip"));
  Restart();
  RunFrames();
  EXPECT_FALSE(Scenes::Find("Strip")) << "the next game does not know of it";
}

TEST_F(AdvertsTest, EachLoadErrorIsReportedOnce) {
  AdvertisementManager& adverts = AdvertisementManager::Instance();
  Sent();
  adverts.SendLoadFailedEvent(AdType::Rewarded, {"NoFill", "", ""});
  adverts.SendLoadFailedEvent(AdType::Rewarded, {"NoFill", "", ""});
  adverts.SendLoadFailedEvent(AdType::Interstitial, {"NoFill", "", ""});
  EXPECT_EQ(Sent(), (Words{"ad_load_failed", "ad_load_failed"}));
}

TEST_F(AdvertsTest, AdvertsAreLoadedAgainAndAgain) {
  AdvertisementManager::Instance();
  TestAdverts::current->isReady = false;
  const int before = TestAdverts::current->loads;
  RunFrames(60 * 11);
  EXPECT_EQ(TestAdverts::current->loads - before, 4) << "two kinds, every 5 seconds";
}

}  // namespace
