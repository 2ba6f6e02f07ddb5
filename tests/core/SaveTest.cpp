#include <dirent.h>
#include <sys/file.h>
#include <sys/wait.h>

#include <csignal>

#include "core/save/SaveUtils.h"
#include "core/time/CommonDateManager.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SafeFile.h"
#include "tests/core/SaveTest.h"

namespace game {

REGISTER(WalletSaveData)
REGISTER(BagSaveData)
REGISTER(AFaultySaveData)

namespace {

using Steps = std::vector<std::string>;

TEST(AppVersionTest, ComparesPartByPart) {
  const std::tuple<const char*, const char*, int> cases[] = {{"1.2", "1.2.0", 0}, {"1.10", "1.9", 1},
                                                             {"2", "1.99.99", 1}, {"", "0", 0},
                                                             {"1.x", "1.0", 0},   {"1..2", "1.0.3", -1}};
  for (const auto& [a, b, order] : cases) {
    EXPECT_EQ(AppVersion(a).CompareTo(AppVersion(b)), order) << a << " " << b;
    EXPECT_EQ(AppVersion(b).CompareTo(AppVersion(a)), -order) << a << " " << b;
  }
  EXPECT_TRUE(AppVersionUtils::IsUpgrade(AppVersion("1.5"), AppVersion("1.4"), AppVersion("1.5")));
  EXPECT_FALSE(AppVersionUtils::IsUpgrade(AppVersion("1.4"), AppVersion("1.4"), AppVersion("1.5")));
}

TEST_F(SaveTest, ALaunchTakesEachObjectThroughItsStages) {
  EXPECT_TRUE(Load().IsMigrationLaunch());
  EXPECT_EQ(Wallet().Steps, (Steps{"create", "migrate", "from 0"}));
  Wallet().Coins = 7;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  EXPECT_EQ(SafeFile::Read(File("WalletSaveData")), "+{\"Coins\":7,\"Owner\":\"\",\"SaveVersionIndex\":1}");

  EXPECT_FALSE(LoadAgain().IsMigrationLaunch());
  EXPECT_EQ(Wallet().Steps, (Steps{"load", "create"}));
  EXPECT_EQ(Wallet().Coins, 7);

  CorvanelSave::Instance().OwnSaveData()->SaveVersion = "0.0.1";
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  LoadAgain();
  EXPECT_EQ(Wallet().Steps, (Steps{"load", "create", "0.0.1>" + App::Version()}));
}

TEST_F(SaveTest, ThePauseSavesAndAClosedGateDoesNot) {
  Load().OnExitSavingEvent.Add(&owner, [] { Wallet().Coins = 55; });
  Frame::SetPaused(true);
  Frame::SetPaused(false);
  LoadAgain();
  EXPECT_EQ(Wallet().Coins, 55);
  CorvanelSave::Instance().IsSaveAvailable.SetValue("restart", false);
  Wallet().Coins = 1;
  EXPECT_TRUE(CorvanelSave::Instance().SaveAllAsync(SaveType::All).IsDone());
  LoadAgain();
  EXPECT_EQ(Wallet().Coins, 55);
}

TEST_F(SaveTest, OneBrokenFileCostsOnlyItselfAndIsKept) {
  for (const std::string& damage : {std::string("\x05{\"Co"), std::string("\x04{\"C:"), std::string("\0\0", 2),
                                    std::string("\x10{\"Coins\":\"many\"}")}) {
    Load();
    Wallet().Coins = 3;
    CorvanelSave::Instance().OwnSaveData()->SaveDate = {};
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    std::ofstream(File("WalletSaveData"), std::ios::binary) << damage;
    EXPECT_FALSE(LoadAgain().IsMigrationLaunch());
    EXPECT_EQ(Wallet().Coins, 100);
    EXPECT_EQ(SafeFile::Read(File("WalletSaveData").string() + ".damaged"), damage);
  }
  errors.clear();
}

TEST_F(SaveTest, ALostFileOfTheSaveSystemBringsNoMigration) {
  SafeFile::Write(Folders::Data() / "earlier-storage.json", R"({"coins":42})");
  Load();
  EXPECT_EQ(Wallet().Coins, 42);
  Wallet().Coins = 1000;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  std::filesystem::remove(File("Corvanel.Save.OwnCorvanelSaveData"));
  EXPECT_FALSE(LoadAgain().IsMigrationLaunch());
  EXPECT_EQ(Wallet().Coins, 1000);
}

TEST_F(SaveTest, ReadsFilesOfTheEarlierForm) {
  static constexpr char start[] = "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0\x06\1\0\0\0";
  const std::string text = R"({"Coins":12,"Owner":"Old"})";
  std::ofstream(File("WalletSaveData"), std::ios::binary)
      << std::string(start, sizeof start - 1) << char(text.size()) << text << '\x0b';
  Load();
  EXPECT_EQ(Wallet().Coins, 12);
  EXPECT_EQ(Wallet().Owner, "Old");
}

TEST_F(SaveTest, ACopyInTheCloudWinsOverAnEarlierVersionsGameWhenItIsNewer) {
  SignIn("friend");
  Load();
  const std::filesystem::path stored = Folders::Services() / "cloud" / CloudServices::Instance().Player()->id;
  const struct {
    const char* what;
    double secondsBehind;  // of the local copy
    bool isHere, isInCloud;
    bool isAccountChanged;
    int coins;
  } cases[] = {
      {"the same age: this device", 0, true, true, false, 300},
      {"a little newer: this device", 4, true, true, false, 300},
      {"newer: the cloud", 10, true, true, false, 200},
      {"newer, but it lacks the class: this device", 10, true, false, false, 300},
      {"the same age, but this device lacks the class: the cloud", 0, false, true, false, 200},
      {"another account: the cloud", 10, true, true, true, 200},
      {"another account that lacks the class: a new beginning", 10, true, false, true, 100},
  };
  for (const auto& one : cases) {
    Wallet().Owner = one.what;
    Wallet().Coins = 200;
    const Task<bool> saved = CorvanelSave::Instance().SaveAllAsync(SaveType::All);
    RunFrames(10);
    ASSERT_TRUE(saved.IsDone());
    Wallet().Coins = 300;
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    OwnCorvanelSaveData& own = *CorvanelSave::Instance().OwnSaveData();
    own.SaveDate = own.CloudDate - TimeSpan::FromSeconds(one.secondsBehind);
    own.CloudDate = DateTime::Maximum();
    own.SentDate = DateTime::Minimum();
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    if (one.isAccountChanged) CorvanelSave::Instance().ClearLocalSaveDate();
    if (!one.isInCloud) std::filesystem::remove(stored / "WalletSaveData.value");
    if (!one.isHere) std::filesystem::remove(File("WalletSaveData"));

    Restart();
    const Task<> signedIn = AuthService::Instance().LoadingAwait();
    RunFrames(5);
    Load();
    EXPECT_EQ(Wallet().Coins, one.coins) << one.what;
  }
}

TEST_F(SaveTest, AGameInTheCloudThatCannotBeReadIsNotReplaced) {
  const auto saveAll = [] {
    const Task<bool> saved = CorvanelSave::Instance().SaveAllAsync(SaveType::All);
    RunFrames(10);
    ASSERT_TRUE(saved.IsDone());
  };
  const auto start = [](bool isOnline) {
    Restart();
    const Task<> signedIn = isOnline ? AuthService::Instance().LoadingAwait() : Task<>();
    RunFrames(5);
    Load();
  };
  SignIn("friend");
  Load();
  Wallet().Coins = 200;
  saveAll();

  // On a new device the cloud fails at first.
  const std::filesystem::path obstacle =
      Folders::Services() / "cloud" / CloudServices::Instance().Player()->id / "obstacle.value";
  std::filesystem::create_directory(obstacle);
  SaveUtils::RemoveFiles(SaveUtils::FileExt);
  start(true);
  EXPECT_EQ(Wallet().Coins, 100);
  saveAll();
  EXPECT_FALSE(errors.empty());
  errors.clear();
  std::filesystem::remove(obstacle);
  start(true);
  EXPECT_EQ(Wallet().Coins, 200);

  // After a change of the account there is no network.
  Wallet().Coins = 300;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  CorvanelSave::Instance().ClearLocalSaveDate();
  start(false);
  EXPECT_EQ(Wallet().Coins, 300);
  saveAll();
  start(true);
  EXPECT_EQ(Wallet().Coins, 200);
}

TEST_F(SaveTest, WhatIsSentToTheCloudArrivesAsAWholeAndNotOverWhatAnotherMachineHasSent) {
  CloudServices& cloud = CloudServices::Instance();
  using Values = CloudServices::Values;
  const auto save = [&](const Values& values, const Values& loaded) {
    const Task<> saved = cloud.Save(values, loaded);
    RunFrames(5);
    return saved.Status();
  };
  SignIn("friend");
  const std::filesystem::path folder = Folders::Services() / "cloud" / cloud.Player()->id;
  const Values old{{"Bag", "old"}, {"Wallet", "old"}}, next{{"Bag", "new"}, {"Wallet", "new"}};
  ASSERT_EQ(save(old, {}), TaskStatus::Completed);
  std::filesystem::create_directories(folder / "Wallet.value.tmp/taken");
  EXPECT_EQ(save(next, old), TaskStatus::Failed);
  EXPECT_EQ(SafeFile::Read(folder / "Bag.value"), "old");
  std::filesystem::remove_all(folder / "Wallet.value.tmp");

  {
    const std::unique_ptr<DIR, int (*)(DIR*)> other(::opendir(folder.c_str()), &::closedir);
    ASSERT_EQ(::flock(::dirfd(other.get()), LOCK_EX), 0);  // another machine is just saving
    const Task<> waiting = cloud.Save(next, old);
    RunFrames(30);
    EXPECT_FALSE(waiting.IsDone());
    SafeFile::Write(folder / "Wallet.value", "of the other machine");
  }
  RunFrames(5);
  EXPECT_EQ(SafeFile::Read(folder / "Bag.value"), "old");
  EXPECT_EQ(SafeFile::Read(folder / "Wallet.value"), "of the other machine");
  EXPECT_EQ(errors.size(), 2u);
  errors.clear();
  EXPECT_EQ(save(next, {{"Bag", "old"}, {"Wallet", "of the other machine"}}), TaskStatus::Completed);
  EXPECT_EQ(SafeFile::Read(folder / "Wallet.value"), "new");
}

TEST_F(SaveTest, ClosedWhileItIsStillLoadingItKeepsTheGame) {
  Load();
  Wallet().Coins = 300;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  AFaultySaveData::Fails = true;
  {
    const Task<> loading = CorvanelSave::Instance().LoadingAwait();
    RunFrames(5);
    EXPECT_EQ(loading.Status(), TaskStatus::Failed);
  }
  errors.clear();
  Frame::SetPaused(true);
  Frame::SetPaused(false);
  AFaultySaveData::Fails = false;
  LoadAgain();
  EXPECT_EQ(Wallet().Coins, 300);
}

TEST_F(SaveTest, ClosedAtAnyFrameWhileTheCloudFailsItKeepsTheGame) {
  SignIn("friend");
  Load();
  Wallet().Coins = 777;
  const Task<bool> saved = CorvanelSave::Instance().SaveAllAsync(SaveType::All);
  RunFrames(10);
  const std::filesystem::path obstacle =
      Folders::Services() / "cloud" / CloudServices::Instance().Player()->id / "obstacle.value";
  const auto signIn = [] {
    Restart();
    const Task<> signedIn = AuthService::Instance().LoadingAwait();
    RunFrames(5);
  };
  for (int frames = 0; frames < 12; ++frames) {
    std::filesystem::create_directory(obstacle);
    std::filesystem::remove(File("AFaultySaveData"));  // as after an update that adds a class
    signIn();
    const Task<> loading = CorvanelSave::Instance().LoadingAwait();
    RunFrames(frames);
    Frame::SetPaused(true);
    Frame::SetPaused(false);
    std::filesystem::remove(obstacle);
    signIn();
    Load();
    ASSERT_EQ(Wallet().Coins, 777) << "closed after frame " << frames;
  }
  EXPECT_LE(errors.size(), 12u) << "the cloud is asked once a start";
  errors.clear();
}

TEST_F(SaveTest, AFileThatCannotBeWrittenDoesNotBringOldDataBack) {
  SignIn("friend");
  Load();
  Wallet().Coins = 300;
  CorvanelSave::Instance().SaveAll(SaveType::All);
  RunFrames(5);
  const std::filesystem::path obstacle = File("WalletSaveData").string() + ".tmp";
  std::filesystem::create_directory(obstacle);
  Wallet().Coins = 900;
  CorvanelSave::Instance().SaveAll(SaveType::All);
  RunFrames(5);
  EXPECT_FALSE(errors.empty());
  errors.clear();
  std::filesystem::remove(obstacle);
  Restart();
  const Task<> signedIn = AuthService::Instance().LoadingAwait();
  RunFrames(5);
  Load();
  EXPECT_EQ(Wallet().Coins, 900);
}

TEST_F(SaveTest, TheNewestGameWinsThoughItsDateIsLostOrTheClockIsWrong) {
  SignIn("friend");
  Load();
  CorvanelSave::Instance().SaveAll(SaveType::All);
  RunFrames(5);
  const auto start = [](bool isOnline) {
    Restart();
    const Task<> signedIn = isOnline ? AuthService::Instance().LoadingAwait() : Task<>();
    RunFrames(5);
    Load();
  };
  const std::filesystem::path own = File("Corvanel.Save.OwnCorvanelSaveData");
  int coins = 350;
  for (const char* damage : {"missing", "", "\x7f{\"Sa"}) {
    for (const bool isOnlineAtOnce : {true, false}) {
      Wallet().Coins = ++coins;
      CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
      std::filesystem::remove(own);
      if (damage != std::string("missing")) std::ofstream(own) << damage;
      if (!isOnlineAtOnce) start(false);
      start(true);
      ASSERT_EQ(Wallet().Coins, coins) << damage << " " << isOnlineAtOnce;
    }
  }
  start(false);
  CommonDateManager::Instance().AddDebugTime(TimeSpan::FromSeconds(-1e8));
  Wallet().Coins = 500;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  start(true);
  EXPECT_EQ(Wallet().Coins, 500);
}

TEST_F(SaveTest, ASaveThatStoppedHalfWayIsFinishedByTheNextOne) {
  const std::filesystem::path folder = Folders::Data(), list = folder / "list";
  // The disk has failed between the two new names.
  SafeFile::Write(folder / "wallet", "30 coins instead of 180");
  SafeFile::Write(folder / "bag", "empty");
  SafeFile::Write(folder / "bag.tmp", "an axe");
  SafeFile::Write(list, "wallet\n" + std::string(300, '?') + "\nbag\n");  // and has damaged the list
  std::filesystem::create_directory(folder / "keys.tmp");                 // and it still does
  EXPECT_ANY_THROW(SafeFile::WriteTogether(list, {{folder / "bag", "an axe and a spear"}, {folder / "keys", "3"}}));
  EXPECT_EQ(SafeFile::Read(folder / "bag"), "an axe");
}

TEST_F(SaveTest, SavesNowAndThenAndWhenThePlayerLooksAway) {
  Load();
  Wallet().Coins = 350;
  RunFrames(31 * 60);
  LoadAgain();  // as after a crash
  EXPECT_EQ(Wallet().Coins, 350);
  Wallet().Coins = 400;
  Frame::SetFocus(false);
  LoadAgain();
  EXPECT_EQ(Wallet().Coins, 400);
}

TEST_F(SaveTest, AFailedDeletionGivesEverythingBack) {
  Load();
  Wallet().Coins = 9;
  Preferences::OfGame().SetInt("level", 4);
  CorvanelSave& save = CorvanelSave::Instance();
  save.IsSaveAvailable.SetValue("delete_account", false);
  for (int i = 0; i < 2; ++i) {  // the account's deletion clears twice
    const Task<> cleared = save.ClearAllData();
    RunFrames(5);
    ASSERT_TRUE(cleared.IsDone());
  }
  errors.clear();  // nobody is signed in to the cloud
  EXPECT_EQ(save.GetData<WalletSaveData>(), nullptr);
  EXPECT_FALSE(std::filesystem::exists(File("WalletSaveData")));
  EXPECT_EQ(Preferences::OfGame().GetInt("level"), 0);
  save.RestoreClearedData();
  EXPECT_EQ(Preferences::OfGame().GetInt("level"), 4);
  LoadAgain();
  EXPECT_EQ(Wallet().Coins, 9);
}

TEST_F(SaveTest, KilledAtAnyMomentItKeepsTheOldOrTheNew) {
  Load();
  Wallet().Coins = 1'000'000;
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  for (int kills = 0; kills < 300; ++kills) {
    int saved[2];
    ASSERT_EQ(pipe(saved), 0);
    const pid_t child = fork();
    if (child == 0) {
      for (int saves = 0;; ++saves) {
        if (saves > 0 && write(saved[1], "", 1) != 1) _exit(1);
        --Wallet().Coins;
        ++CorvanelSave::Instance().GetData<BagSaveData>()->Goods;
        Wallet().Owner = std::string(20'000, char('0' + std::abs(Wallet().Coins) % 10));
        CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
      }
    }
    close(saved[1]);
    // Somewhere in the third save or soon after: the second one tells how long they take on this machine just now.
    double begin = 0, length = 0;
    for (char one; length == 0; begin = Time::Precise()) {
      ASSERT_EQ(read(saved[0], &one, 1), 1) << "it ended by itself";
      if (begin > 0) length = Time::Precise() - begin;
    }
    usleep(useconds_t(kills * 37 % 150 / 100.0 * length * 1e6));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(saved[0]);
    LoadAgain();
    ASSERT_EQ(Wallet().Coins + CorvanelSave::Instance().GetData<BagSaveData>()->Goods, 1'000'000)
        << "after kill " << kills;
  }
  EXPECT_LT(Wallet().Coins, 999'600) << "it has hardly ever saved";
}

TEST_F(SaveTest, KilledInItsFirstSaveItStillMigrates) {
  Load();
  for (int kills = 0; kills < 100; ++kills) {
    SaveUtils::RemoveFiles(SaveUtils::FileExt);
    const pid_t child = fork();
    if (child == 0) {
      CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
      _exit(0);
    }
    usleep(useconds_t(100 + kills * 10));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    // Without it the next start migrates whatever has no file yet.
    if (!std::filesystem::exists(File("Corvanel.Save.OwnCorvanelSaveData"))) continue;
    SaveUtils::GetSaveTypes(
        [](const ClassInfo& type) { EXPECT_TRUE(std::filesystem::exists(SaveUtils::GetFilePath(type))) << type.name; });
  }
}

}  // namespace
}  // namespace game
