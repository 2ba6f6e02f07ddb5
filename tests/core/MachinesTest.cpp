#include <gmock/gmock.h>

#include "core/loop/MainGameBehaviour.h"
#include "core/time/CommonDateManager.h"
#include "engine/platform/SafeFile.h"
#include "tests/core/SaveTest.h"

using namespace game;

namespace {

/// Two machines of one player, who has an account.
class MachinesTest : public SaveTest {
 protected:
  MachinesTest() {
    GoTo("first");
    SignIn("friend");
    Load();
    Close();
    Open("second");
    Close();
  }
  static void GoTo(const char* machine) {
    Folders::Choose(TestFolder() / machine);
    Folders::ChooseServices(TestFolder() / "services");
  }
  static void Open(const char* machine, bool isOnline = true) {
    Restart();
    GoTo(machine);
    const Task<> signedIn = isOnline ? AuthService::Instance().LoadingAwait() : Task<>();
    RunFrames(5);
    Load();
    RunFrames(600);  // the player looks around
  }
  static void Play(int coins) {
    Wallet().Coins += coins;
    CorvanelSave::Instance().GetData<BagSaveData>()->Goods += 1;
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);  // as at the end of a level
    RunFrames(600);
  }
  static void Close() {
    Frame::SetPaused(true);
    for (int i = 0; i < 20; ++i) Frame::PassPaused(1 / 60.0);
    EXPECT_FALSE(CorvanelSave::Instance().IsUploading());
    Frame::SetPaused(false);
  }
  /// The cloud can be read, but nothing arrives.
  void CloseCutOff() {
    const std::filesystem::path obstacle = Obstacle().parent_path() / "BagSaveData.value.tmp";
    std::filesystem::create_directory(obstacle);
    Close();
    std::filesystem::remove(obstacle);
    EXPECT_FALSE(errors.empty());
    errors.clear();
  }
  static std::string Game() {
    return fmt::format("{} coins, {} goods", Wallet().Coins, CorvanelSave::Instance().GetData<BagSaveData>()->Goods);
  }
  /// While it is there, the cloud answers, but cannot be read.
  static std::filesystem::path Obstacle() {
    return Folders::Services() / "cloud" / CloudServices::Instance().Player()->id / "obstacle.value";
  }
};

TEST_F(MachinesTest, WhatIsPlayedOnTheOneIsThereOnTheOther) {
  Open("first");
  Play(30);
  Close();
  Open("second");
  EXPECT_EQ(Game(), "130 coins, 1 goods");
  CommonDateManager::Instance().AddDebugTime(TimeSpan::FromSeconds(1e8));
  Play(30);
  Close();
  Open("first");  // where the clock is right
  EXPECT_EQ(Game(), "160 coins, 2 goods");
  CommonDateManager::Instance().AddDebugTime(TimeSpan::FromSeconds(-1e8));
  Play(30);
  Close();
  Open("second");
  EXPECT_EQ(Game(), "190 coins, 3 goods");
  Play(30);
  RunFrames(31 * 60);
  Open("first");  // while the second one is left as it is
  EXPECT_EQ(Game(), "220 coins, 4 goods");
}

TEST_F(MachinesTest, AClockThatIsBehindHidesNothing) {
  Open("first");
  const DateTime shown = CorvanelSave::Instance().OwnSaveData()->SaveDate + TimeSpan::FromSeconds(2);
  CommonDateManager::Instance().AddDebugTime(shown - CommonDateManager::Instance().Now());
  Wallet().Coins += 500;
  Close();
  Open("second");
  EXPECT_EQ(Game(), "600 coins, 0 goods");
}

TEST_F(MachinesTest, BehindADateThatIsFarAheadEachKnowsItsOwnGame) {
  Open("first");
  CommonDateManager::Instance().AddDebugTime(TimeSpan::FromSeconds(1e8));
  Play(30);
  CommonDateManager::Instance().AddDebugTime(TimeSpan::FromSeconds(-1e8));
  Close();
  Open("second");
  Close();
  Open("first");
  Play(1);
  CloseCutOff();
  Open("second");
  Play(500);
  Close();
  Open("first");
  EXPECT_EQ(Game(), "630 coins, 2 goods");
}

TEST_F(MachinesTest, AMachineThatIsOnlyOpenedTakesNothingAway) {
  Open("first", false);
  Play(30);
  Close();
  for (const bool isOnline : {true, false, true}) {
    Open("second", isOnline);
    EXPECT_EQ(Game(), "100 coins, 0 goods");
    const Task<> signedIn = AuthService::Instance().LoadingAwait();  // the network may come later
    RunFrames(5);
    Close();
  }
  Open("first");
  EXPECT_EQ(Game(), "130 coins, 1 goods");
  Close();
  Open("second");
  EXPECT_EQ(Game(), "130 coins, 1 goods");
}

TEST_F(MachinesTest, WhatHasReachedTheCloudStays) {
  Open("first");
  Play(500);
  Close();
  // Without the cloud the other machine goes on from an older game.
  Open("second", false);
  Play(1);
  Close();
  Open("second");
  EXPECT_EQ(Game(), "600 coins, 1 goods");

  // It answers, but cannot be read at the start.
  Open("first");
  Play(500);
  Close();
  std::filesystem::create_directory(Obstacle());
  Open("second");
  EXPECT_EQ(Game(), "600 coins, 1 goods");
  Play(1);
  std::filesystem::remove(Obstacle());
  Close();
  EXPECT_TRUE(CorvanelSave::Instance().IsOutdated());
  EXPECT_FALSE(errors.empty());
  errors.clear();
  Open("second");
  EXPECT_EQ(Game(), "1100 coins, 2 goods");

  // Nobody has played elsewhere: what was played without it counts.
  Open("second", false);
  Play(7);
  Close();
  Open("second");
  EXPECT_EQ(Game(), "1107 coins, 3 goods");
  Close();
  Open("first");
  EXPECT_EQ(Game(), "1107 coins, 3 goods");
}

TEST_F(MachinesTest, WhatIsCutOffOnItsWayHidesNothing) {
  Open("second", false);
  Play(500);
  Close();
  Open("first");
  Play(1);
  CloseCutOff();
  Open("second");  // played earlier, but the first to reach the cloud
  EXPECT_EQ(Game(), "600 coins, 1 goods");
  Close();
  Open("first");
  EXPECT_EQ(Game(), "600 coins, 1 goods");

  // It arrives, but the game is killed before it hears of that, and goes on without a network.
  OwnCorvanelSaveData& own = *CorvanelSave::Instance().OwnSaveData();
  const DateTime continued = own.CloudDate;
  Play(7);
  Close();
  own.CloudDate = continued;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Open("first", false);
  Play(7);
  Open("first");
  EXPECT_EQ(Game(), "614 coins, 3 goods");
}

TEST_F(MachinesTest, AReplacedGameIsKeptUntilAnotherOneIs) {
  Open("first", false);
  Play(500);
  for (int coins : {1, 2}) {
    Open("second");
    Play(coins);
    Close();
    Open("first");
    Close();
  }
  EXPECT_EQ(Game(), "103 coins, 2 goods");
  EXPECT_THAT(SafeFile::Read(File("WalletSaveData").string() + ".replaced").value(), testing::HasSubstr("600"));
}

TEST_F(MachinesTest, AGameLeftOpenDoesNotReplaceWhatWasPlayedMeanwhile) {
  Open("first");
  const std::filesystem::path cloud = Obstacle().parent_path(), later = TestFolder() / "later";
  std::filesystem::copy(cloud, TestFolder() / "before");
  Play(500);
  Close();
  std::filesystem::copy(cloud, later);
  // The second machine was started before that, and is still open.
  std::filesystem::remove_all(cloud);
  std::filesystem::copy(TestFolder() / "before", cloud);
  Open("second");
  int warnings = 0;
  CorvanelSave::Instance().OnOutdatedEvent.Add(&owner, [&] { ++warnings; });
  std::filesystem::remove_all(cloud);
  std::filesystem::copy(later, cloud);
  Frame::SetFocus(true);
  RunFrames(10);
  EXPECT_EQ(warnings, 1);
  EXPECT_TRUE(CorvanelSave::Instance().IsOutdated()) << "he would play on in vain";
  Play(1);
  EXPECT_EQ(Game(), "101 coins, 1 goods");
  Close();
  Open("second");
  EXPECT_EQ(Game(), "600 coins, 1 goods");
}

TEST_F(MachinesTest, WhoTurnsToOtherWindowsAgainAndAgainDoesNotHoldUpTheLastUpload) {
  Open("first");
  for (int i = 0; i < 50; ++i) MainGameBehaviour::Instance().ApplicationReturnEvent();
  RunFrames(2);  // the level is over
  Wallet().Coins += 30;
  Close();
  Open("second");
  EXPECT_EQ(Game(), "130 coins, 0 goods");
}

}  // namespace
