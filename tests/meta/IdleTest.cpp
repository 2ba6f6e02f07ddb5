#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/states/GameStateManager.h"
#include "levels/provider/LevelProvider.h"
#include "levels/provider/LevelsManager.h"
#include "meta/idle/IdleController.h"
#include "meta/idle/IdlePopUp.h"
#include "meta/idleProgression/IdleProgressionManager.h"
#include "meta/offers/OffersManager.h"
#include "resources/currencies/Currencies.h"
#include "services/adverts/AdResources.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "tests/services/ServicesTest.h"
#include "tests/services/TestAdverts.h"

using namespace game;

class RichTest : public ServicesTest {
 protected:
  void Begin() {
    Start();
    CoinsCurrencyHandler::Instance().SetResource(100000, {});
  }
  static double Coins() { return CoinsCurrencyHandler::Instance().Balance(); }
};

class IdleTest : public RichTest {
 protected:
  IdleTest() { Begin(); }
  static IdleCard& Card(size_t place) { return *IdleController::Instance().Cards()[place]; }
  static int Income() {
    IdleController& idle = IdleController::Instance();
    return idle.CalculatePassiveIncome(idle.GetIdleLevel(IdleTypes::IdleMoneys));
  }
  static bool IsOfferedIncomeAfter(double minutes) {
    MainGameBehaviour::Instance().ApplicationPauseEvent(true);
    PassTime(minutes * 60);
    MainGameBehaviour::Instance().ApplicationPauseEvent(false);
    RunFrames(60);
    return ScreensManager::Instance().IsPopupShowed<IdlePopUp>();
  }
  static bool HasOfferButton() {
    return std::ranges::any_of(Scenes::FindAll<Button>(), [](Button* one) { return one->Owner().Name() == "Offer"; });
  }
};

TEST_F(IdleTest, EachLevelCostsMoreUntilTheTop) {
  IdleCard& card = Card(1);
  std::vector<double> prices;
  while (card.dynamicData.state == IdleCardStates::Unlocked) {
    const double before = Coins();
    EXPECT_TRUE(card.TryBuyCard());
    prices.push_back(before - Coins());
  }
  const int top = IdleController::Instance().GameData().GetIdleConfig(IdleTypes::Force)->maxLevel;
  ASSERT_EQ(prices.size(), size_t(top) - 1);
  for (size_t i = 0; i < prices.size(); ++i) EXPECT_EQ(prices[i], 100 * double(i + 1));
  EXPECT_EQ(card.dynamicData.GetUpdateData().levelValue, top);
  EXPECT_EQ(card.dynamicData.GetUpdateData().priceText, "MAX");
  EXPECT_FALSE(card.TryBuyCard());
  EXPECT_GT(IdleController::Instance().GetIdleInfo(IdleTypes::Force).modificator, 1.4f);

  // An update may lower the top; nobody pays for levels beyond it.
  CorvanelSave::Instance().GetData<IdleControllerPlayerData>()->Levels[IdleTypes::Force] = 40;
  IdleController::Instance().UpdateCards();
  EXPECT_EQ(card.dynamicData.state, IdleCardStates::LockedMax);
  EXPECT_EQ(card.dynamicData.GetUpdateData().levelValue, top);
}

TEST_F(IdleTest, CoinsThatAreOnTheirWayAreNotSpentTwice) {
  CoinsCurrencyHandler& coins = CoinsCurrencyHandler::Instance();
  coins.SetResource(150, {});
  Card(0);
  coins.DisableHandlerRefresh();  // as while icons fly to the counter
  EXPECT_TRUE(Card(1).TryBuyCard());
  Card(2).TryBuyCard();
  EXPECT_EQ(Coins(), 50);
  coins.EnableHandlerRefresh();
  EXPECT_EQ(Card(2).dynamicData.state, IdleCardStates::Locked);
}

TEST_F(IdleTest, PaysForTheTimeAwayOnce) {
  Card(0).TryBuyCard();  // 6 coins
  const std::pair<double, int> cases[] = {
      {2, 0}, {3, 6}, {59, 6}, {60, 6}, {150, 12}, {30 * 60, 144}, {10 * 365 * 24 * 60, 144}};
  double passed = 0;
  for (const auto& [minutes, income] : cases) {
    PassTime((minutes - std::exchange(passed, minutes)) * 60);
    EXPECT_EQ(Income(), income) << minutes << " minutes";
  }
  const double before = Coins();
  IdleController::Instance().CheckIdlePopup();
  IdleController::Instance().CollectMoneys(1);
  IdleController::Instance().CollectMoneys(1);
  EXPECT_EQ(Coins() - before, 144);
  for (const double days : {-5., 5., -1., 1.}) {
    PassTime(days * 24 * 3600);
    EXPECT_EQ(Income(), 0) << "the clock went by " << days;
  }
  PassTime(-10 * 365 * 24 * 3600.);
  EXPECT_EQ(Income(), 0);
  PassTime(150 * 60);
  EXPECT_EQ(Income(), 12) << "a wrong clock holds nothing back once it is right";
}

TEST_F(IdleTest, TheMenuOffersTheIncomeToWhoComesBack) {
  GameStateManager::Instance().SetState(GameState::Menu);
  RunFrames(60);
  Card(0).TryBuyCard();
  const double before = Coins();
  EXPECT_FALSE(IsOfferedIncomeAfter(30));
  ASSERT_TRUE(IsOfferedIncomeAfter(100));
  ASSERT_TRUE(IsOfferedIncomeAfter(120));  // not collected, and left again
  Click("Collect");
  RunFrames(60);
  EXPECT_EQ(Coins() - before, 4 * 6);
  EXPECT_FALSE(IsOfferedIncomeAfter(30));
}

TEST_F(IdleTest, WhoHasEverythingIsOfferedNoCoins) {
  GameStateManager::Instance().SetState(GameState::Menu);
  RunFrames(60);
  LevelsManager::Instance().Provider().Save().BattlesCount.SetValue(100);
  CharacterSkinHandler::Instance().UnlockAll();
  WeaponSkinHandler::Instance().UnlockAll();
  auto& levels = CorvanelSave::Instance().GetData<IdleControllerPlayerData>()->Levels;
  for (const char* type : {IdleTypes::IdleMoneys, IdleTypes::Force, IdleTypes::Speed}) levels[type] = 1000;
  IdleController::Instance().UpdateCards();
  EXPECT_FALSE(IsOfferedIncomeAfter(100));
  EXPECT_EQ(OffersManager::Instance().AvailableOffer(), nullptr);

  levels[IdleTypes::Speed] = 1;
  IdleController::Instance().UpdateCards();
  EXPECT_TRUE(OffersManager::Instance().AvailableOffer()) << "a card is left";
  EXPECT_TRUE(HasOfferButton());
  levels[IdleTypes::Speed] = 1000;
  IdleController::Instance().UpdateCards();
  EXPECT_FALSE(HasOfferButton()) << "the last card was raised in the menu";
  WeaponSkinHandler::Instance().UsedSkinEntity()->UnCollect({});
  EXPECT_TRUE(OffersManager::Instance().AvailableOffer()) << "a skin is left";
  EXPECT_TRUE(IsOfferedIncomeAfter(100));
}

class UpgradesTest : public RichTest {
 protected:
  UpgradesTest() {
    Write("Test.json",
          R"({ "class": "IdleProgressionConfig", "Configs": ["Income", "Force"], "OfflineConfig": "Away",
            "PriceMultiplier": [[0, 2]] })");
    Write("Away.json",
          R"({ "class": "OfflineRewardConfig", "Id": "test", "OfflineReward": "rewards/Coins",
            "OfflineMinutesRange": [5, 120],
      "RewardPopup": "screens/OfflineRewardPopup" })");
    Write(
        "Income.json",
        R"({ "class": "IdleProgressionConfigInfoBase", "Type": "PassiveIncome", "SpendSettings": "configs/spends/Coins",
      "PriceCurve": [[0, 100], [3, 400]], "ValueCurve": [[0, 2], [3, 5]] })");
    Write("Force.json",
          R"({ "class": "IdleProgressionConfigInfoBase", "Type": "Force", "SpendSettings": "configs/spends/Coins",
      "SpendSettingsWithoutAdSpending": "configs/spends/Keys", "PriceCurve": [[0, 5], [9, 5]],
      "RestrictInfos": [["PassiveIncome", 2]] })");
    Write("Adverts.json", R"({ "class": "AdvertisementManagerConfig", "platformSettings": { "android": "Videos" } })");
    Write("Videos.json", R"({ "class": "TestAdvertsSettings" })");
    Begin();
    AdvertisementManager::Config = &engine::Assets::Load<AdvertisementManagerConfig>("Adverts");
    GameConfigsProvider::Instance().RegisterConfigs({&engine::Assets::Load<IdleProgressionConfig>("Test")});
  }
  static IdleProgressionUiModel& Model(IdleProgressionType type) {
    return *IdleProgressionManager::Instance().GetModelInfo(type);
  }
  static void Leave() { MainGameBehaviour::Instance().ApplicationTryExitEvent(); }
  static void ComeBack() { MainGameBehaviour::Instance().ApplicationPauseEvent(false); }
};

TEST_F(UpgradesTest, NobodyPaysHalfAPrice) {
  KeysCurrencyHandler::Instance().SetResource(4, {});
  const double before = Coins();
  Model(IdleProgressionType::Force).TryBuy();
  EXPECT_EQ(Coins(), before);
  KeysCurrencyHandler::Instance().SetResource(20, {});
  Model(IdleProgressionType::Force).TryBuy();
  EXPECT_EQ(Coins(), before - 5);
  EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 15);
  Model(IdleProgressionType::Force).TryBuy();
  Model(IdleProgressionType::Force).TryBuy();  // two levels ahead of the other card
  EXPECT_EQ(Model(IdleProgressionType::Force).Level, 2);
  EXPECT_EQ(Model(IdleProgressionType::Force).State, IdleProgressionCardState::LockedWithoutAdSpending);
}

TEST_F(UpgradesTest, AResetMakesAllDearer) {
  Model(IdleProgressionType::PassiveIncome).TryBuy();
  IdleProgressionManager::Instance().ResetLevels();
  const IdleProgressionUiModel& card = Model(IdleProgressionType::PassiveIncome);
  EXPECT_EQ(card.Level, 0);
  EXPECT_EQ(card.LevelTextValue, "2");
  EXPECT_EQ(card.Price, 200);
}

TEST_F(UpgradesTest, WhatIsNotCollectedGoesOnGrowing) {
  OfflineRewardEntity& away = *IdleProgressionManager::Instance().OfflineRewardEntity();
  Leave();
  PassTime(10 * 60);
  ComeBack();
  RunFrames(30);
  auto& popup = dynamic_cast<PopupBase&>(*ScreensManager::Instance().TopVisual());
  EXPECT_EQ(away.State(), OfflineRewardEntity::RewardState::Popup);
  const double before = Coins();
  popup.ClosePopup();
  RunFrames(60);
  Leave();
  PassTime(20 * 60);
  ComeBack();
  RunFrames(30);
  Click("Collect");
  RunFrames(120);
  EXPECT_EQ(Coins() - before, 2 * 30);
  Leave();
  PassTime(4 * 60);
  ComeBack();
  EXPECT_EQ(away.State(), OfflineRewardEntity::RewardState::None);
}

TEST_F(UpgradesTest, TheTimeAwayIsPaidOnceWhateverHappensMeanwhile) {
  OfflineRewardEntity& away = *IdleProgressionManager::Instance().OfflineRewardEntity();
  away.LockPopupShow(1);
  Leave();
  PassTime(10 * 60);
  ComeBack();
  away.UnlockPopupShow(1, false);
  const double before = Coins();
  away.TryShowRewardPopup(3);
  away.TryShowRewardPopup(0);  // earlier than planned
  RunFrames(30);
  AdSkipHandler::Instance().SetResource(0, {});
  // He watches a video for more, and turns to another window meanwhile.
  Click("Advert");
  RunFrames(2);
  EXPECT_TRUE(AdvertisementManager::Instance().IsShowing());
  Leave();
  TestAdverts::current->finish(true);
  ComeBack();
  RunFrames(300);
  EXPECT_EQ(Coins() - before, 2 * 20);
  EXPECT_EQ(away.State(), OfflineRewardEntity::RewardState::None);

  constexpr double kYear = 365 * 24 * 3600;
  PassTime(kYear);
  Leave();
  PassTime(-kYear);
  ComeBack();
  Leave();
  PassTime(10 * 60);
  ComeBack();
  EXPECT_EQ(away.State(), OfflineRewardEntity::RewardState::Popup) << "the clock was ahead when he left";
}
