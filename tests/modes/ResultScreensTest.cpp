#include "core/loop/MainGameBehaviour.h"
#include "core/states/GameStateManager.h"
#include "levels/provider/LevelsManager.h"
#include "modes/results/LoseScreen.h"
#include "modes/results/WinReward.h"
#include "modes/results/WinScreen.h"
#include "resources/currencies/Currencies.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class ResultScreensTest : public ServicesTest {
 protected:
  ResultScreensTest() {
    Start();
    GameStateManager::Instance().SetState(GameState::Menu);
    GameStateManager::Instance().SetState(GameState::Game);
    GameStateManager::Instance().SetState(GameState::Finish);
  }
  static void Win(float reward, int kills) {
    auto info = std::make_shared<WinScreenShowInfo>();
    info->RewardAmount = reward;
    info->KilledEnemiesCount = kills;
    ScreensManager::Instance().ShowScreen<WinScreen>(info);
    RunFrames(60);
  }
  static bool HasSpecial() {
    return ScreensManager::Instance().GetScreen<WinScreen>()->Owner().GetInTree<ResultScreenBase>() &&
           Scenes::Find("NextSpecial");
  }
  static double Coins() { return CoinsCurrencyHandler::Instance().Balance(); }
};

TEST_F(ResultScreensTest, WhoseProgramEndsAtTheResultIsPaidAtTheNextStartAndOnlyOnce) {
  const double before = Coins();
  const auto startAgain = [this] {
    MainGameBehaviour::Instance().OnPause(true);  // as the window closes
    Restart();
    Start();
    WinReward::PayOwed();
    return Coins();
  };
  WinReward::Owe(45);
  Win(15, 3);
  EXPECT_EQ(Coins(), before);
  EXPECT_EQ(startAgain() - before, 45);
  EXPECT_EQ(startAgain() - before, 45);

  WinReward::Owe(45);
  Win(15, 3);
  Click("Next");
  RunFrames(120);
  EXPECT_EQ(startAgain() - before, 90);
}

TEST_F(ResultScreensTest, AWinPaysOnceForEachEnemyAndLeadsToTheMenu) {
  const double before = Coins();
  Win(15, 3);
  Click("Next");
  Click("Next");  // a double tap
  RunFrames(120);
  EXPECT_EQ(Coins() - before, 45);
  EXPECT_EQ(GameStateManager::Instance().State(), GameState::Menu);
  EXPECT_TRUE(ScreensManager::Instance().IsUiActive());
}

TEST_F(ResultScreensTest, AVideoIsOfferedOnEveryThirdWinOrTheFirstAfterItThatPays) {
  LevelsManager::Instance().GetProviderSave("default").CompletedLevelsCount.SetValue(5);  // the first wins are only joy
  std::string offers;
  for (const float reward : {1, 1, 1, 1, 1, 0, 1, 1}) {
    Win(reward, 1);
    offers += HasSpecial() ? "x" : ".";
  }
  EXPECT_EQ(offers, "..x...x.");
}

TEST_F(ResultScreensTest, ALossPaysNothing) {
  const double before = Coins();
  ScreensManager::Instance().ShowScreen<LoseScreen>(std::make_shared<LoseScreenShowInfo>());
  RunFrames(60);
  Click("Next");
  RunFrames(120);
  EXPECT_EQ(Coins(), before);
  EXPECT_EQ(GameStateManager::Instance().State(), GameState::Menu);
}

}  // namespace
