#include <gmock/gmock.h>

#include "accounts/AuthService.h"
#include "accounts/DeletedAccount.h"
#include "accounts/ui/DeleteAccount.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "flow/GameManager.h"
#include "resources/currencies/Currencies.h"
#include "services/NetworkManager.h"
#include "standins/CloudServices.h"
#include "standins/ServicesState.h"
#include "standins/social/FacebookSdk.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class AccountTest : public ServicesTest {
 protected:
  AccountTest() {
    FacebookSdk::Instance().LogOut();
    CloudServices::Instance().SignOut();
    CloudServices::Instance().ClearSessionToken();
    Start();
    SignIn();
  }
  ~AccountTest() override { Device::SetReachability(std::nullopt); }

  static void SignIn() {
    AuthService::Instance().LoadingAwait();
    RunFrames(5);
  }
  static Ref<IAuthProvider> Provider() { return AuthService::Instance().AuthProviders().front(); }
  static void LogIn(const char* account) {
    const Task<bool> login = AuthService::Instance().ProcessLogin(Provider(), false);
    RunFrames(5);
    Click(account);
    RunFrames(30);
    EXPECT_TRUE(login.IsDone());
  }
  static std::string Id() { return AuthService::Instance().PlayerId.Value(); }
};

TEST_F(AccountTest, ACancelledLogInKeepsThePlayer) {
  const std::string before = Id();
  EXPECT_FALSE(before.empty());
  LogIn("Cancel");
  EXPECT_EQ(Id(), before);
  EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value());
  EXPECT_TRUE(CorvanelSave::Instance().IsSaveAvailable.Result());
  EXPECT_EQ(Sent("type"), Words{"login_failed facebook"});
}

TEST_F(AccountTest, AnAccountIsTheSamePlayerEverywhere) {
  LogIn("Anna");
  const std::string anna = Id();
  EXPECT_TRUE(AuthService::Instance().IsSignedIn.Value());
  AuthService::Instance().SignOut();
  RunFrames(10);
  EXPECT_NE(Id(), anna);
  EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value());
  LogIn("Ben");
  EXPECT_NE(Id(), anna);
  AuthService::Instance().SignOut();
  RunFrames(10);
  LogIn("Anna");
  EXPECT_EQ(Id(), anna);
  Restart();
  Start();
  SignIn();
  EXPECT_EQ(Id(), anna) << "the session goes on";
}

TEST_F(AccountTest, ANewAccountTakesTheGameAtOnceAndAnotherKeepsItsOwn) {
  const auto inCloud = [] {
    return SafeFile::Read(Folders::Services() / "cloud" / Id() / "MainCurrencySaveData.value").value_or("nothing");
  };
  const auto add = [](int coins) {
    CoinsCurrencyHandler::Instance().AddResource(coins, ResourceChangeInfo::At("test"));
  };
  add(400);
  LogIn("Anna");  // whoever ends the game now goes on elsewhere
  EXPECT_THAT(inCloud(), testing::HasSubstr("500"));
  AuthService::Instance().SignOut();
  RunFrames(10);
  add(77);
  LogIn("Anna");
  CorvanelSave::Instance().SaveAll(SaveType::All);  // as a pause does
  RunFrames(10);
  EXPECT_THAT(inCloud(), testing::HasSubstr("500"));
  Restart();
  PluginsProviderManager::Instance().Load();
  SignIn();
  Start();
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 500);
}

TEST_F(AccountTest, AFullDiskAtTheLogInCostsNeitherGame) {
  CoinsCurrencyHandler::Instance().AddResource(400, ResourceChangeInfo::At("test"));
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Sent("type");
  const std::filesystem::path obstacle = Folders::Data() / "Corvanel.Save.OwnCorvanelSaveData.corvsave.tmp";
  std::filesystem::create_directory(obstacle);
  LogIn("Anna");
  EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value()) << "her game would be replaced by this one";
  EXPECT_NE(Id(), "");
  EXPECT_TRUE(CorvanelSave::Instance().IsSaveAvailable.Result());
  EXPECT_EQ(Sent("type"), Words{"login_failed facebook"});
  std::filesystem::remove(obstacle);
  errors.clear();
}

TEST_F(AccountTest, NobodyLogsOutOfWhatIsNotInTheCloudYet) {
  LogIn("Anna");
  Restart();
  Start();
  SignIn();
  const auto signOut = [] {
    AuthService::Instance().SignOut();
    RunFrames(20);
    return !AuthService::Instance().IsSignedIn.Value();
  };
  CoinsCurrencyHandler::Instance().AddResource(30, ResourceChangeInfo::At("test"));
  Device::SetReachability(Reachability::None);
  EXPECT_FALSE(signOut());
  EXPECT_FALSE(ScreensManager::Instance().IsUiBlockedBy(AuthService::AuthKey));
  Device::SetReachability(std::nullopt);
  errors.clear();
  EXPECT_TRUE(signOut());
}

TEST_F(AccountTest, WhoseAccountIsGoneLogsOutOrDeletesItHereToo) {
  for (const bool isDeleted : {false, true}) {
    LogIn("Anna");
    Restart();
    Start();
    SignIn();
    CoinsCurrencyHandler::Instance().AddResource(30, ResourceChangeInfo::At("test"));
    std::filesystem::remove_all(Folders::Services() / "cloud" / Id());  // by another machine
    if (isDeleted)
      GameManager::DeletePlayerData({});
    else
      AuthService::Instance().SignOut();
    RunFrames(60);
    EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value());
    EXPECT_FALSE(AuthService::HasAccount());
    EXPECT_EQ(CorvanelSave::Instance().OwnSaveData() == nullptr, isDeleted) << "a failed deletion brings it back";
    errors.clear();
  }
}

TEST_F(AccountTest, APauseDoesNotAnswerForThePlayer) {
  const Task<bool> login = AuthService::Instance().ProcessLogin(Provider(), false);
  RunFrames(5);
  Frame::SetPaused(true);
  Frame::SetPaused(false);
  RunFrames(120);
  EXPECT_FALSE(login.IsDone()) << "the account's window is still open";
  Click("Anna");
  RunFrames(30);
  EXPECT_TRUE(AuthService::Instance().IsSignedIn.Value());
}

TEST_F(AccountTest, WhoStartsOfflineIsSignedInWhenTheNetworkComes) {
  Restart();
  Device::SetReachability(Reachability::None);
  Start();
  SignIn();
  EXPECT_EQ(Id(), "");
  Device::SetReachability(std::nullopt);
  RunFrames(200);
  EXPECT_NE(Id(), "");
}

TEST_F(AccountTest, ANetworkThatIsGoneForAMomentOnlyIsTriedAgain) {
  EXPECT_TRUE(NetworkManager::Instance().HasNetwork.Value());  // from now on looked at once a second
  CloudServices::Instance().SignOut();
  Device::SetReachability(Reachability::None);
  SignIn();
  EXPECT_EQ(Id(), "");
  Device::SetReachability(std::nullopt);
  RunFrames(120);
  EXPECT_NE(Id(), "");
}

TEST_F(AccountTest, WhoGoesBackWhileHisAccountIsDeletedStillHearsThatItFailed) {
  auto& popup = *ScreensManager::Instance().ShowPopup<DeleteAccountConfirmPopup>();
  RunFrames(30);
  ServicesState::Now = ServicesState::Kind::Silent;
  Click("DeleteNow");
  popup.CloseInteract();
  RunFrames(60);
  EXPECT_FALSE(popup.IsActive());
  RunFrames(40 * 60);
  ServicesState::Now = ServicesState::Kind::Good;
  EXPECT_TRUE(popup.IsActive());
  EXPECT_TRUE(popup.Owner().FindChild("Window/Failed/Word")->IsActive());
  errors.clear();
}

/// Anna deletes her account, and the game is killed meanwhile.
class CutOffDeletionTest : public AccountTest {
 protected:
  static std::filesystem::path Anna() {
    for (const auto& player : std::filesystem::directory_iterator(Folders::Services() / "cloud"))
      if (SafeFile::Read(player.path() / "player.txt") == "facebook:Anna\n") return player;
    return {};
  }
  static int Coins() { return int(CoinsCurrencyHandler::Instance().Balance()); }
  static void AddCoins(int count) {
    CoinsCurrencyHandler::Instance().AddResource(count, ResourceChangeInfo::At("test"));
    const Task<bool> saved = CorvanelSave::Instance().SaveAllAsync(SaveType::All);
    RunFrames(10);
    ASSERT_TRUE(saved.IsDone());
  }
  void StartAgain(bool isOnline = true) {
    Device::SetReachability(isOnline ? std::nullopt : std::optional(Reachability::None));
    Restart();
    DeletedAccount::FinishDeletionHere();
    PluginsProviderManager::Instance().Load();
    AuthService::Instance().LoadingAwait();
    RunFrames(20);
    Start();
  }
  void DeleteAndKill(int frames) {
    GameManager::DeletePlayerData({});
    RunFrames(frames);
    Tasks::Clear();
  }
};

TEST_F(CutOffDeletionTest, IsFinishedWhenTheNetworkIsBackAndTakesNothingOfTheNewGame) {
  for (int frames = 0; frames < 16; ++frames) {
    LogIn("Anna");
    StartAgain();
    AddCoins(400);
    KeysCurrencyHandler::Instance().AddResource(3, ResourceChangeInfo::At("test"));
    const std::filesystem::path deleted = Anna();
    ASSERT_FALSE(deleted.empty());
    DeleteAndKill(frames);

    StartAgain(false);
    EXPECT_EQ(Coins(), 100) << frames;
    EXPECT_EQ(KeysCurrencyHandler::Instance().Balance(), 0) << frames;
    AddCoins(7);
    StartAgain(false);
    EXPECT_EQ(Coins(), 107) << frames;
    Device::SetReachability(std::nullopt);
    if (frames % 2) {
      RunFrames(200);
      EXPECT_NE(Id(), "") << "he is signed in as a new player";
      EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value()) << frames;
    } else {
      LogIn("Anna");  // before the game has seen that there is a network
    }
    EXPECT_FALSE(std::filesystem::exists(deleted)) << frames;
    StartAgain();
    EXPECT_EQ(Coins(), 107) << frames;
    EXPECT_EQ(AuthService::Instance().IsSignedIn.Value(), frames % 2 == 0) << frames;
    DeleteAndKill(30);  // it is complete
    StartAgain();
    errors.clear();
  }
}

TEST_F(CutOffDeletionTest, LeavesAnAccountThatIsInUseAgainOnAnotherMachine) {
  for (const bool isInUse : {false, true}) {
    LogIn("Anna");
    StartAgain();
    AddCoins(400);
    const std::filesystem::path own = Anna() / "OwnCorvanelSaveData.value";
    const std::string deleted = SafeFile::Read(own).value();
    DeleteAndKill(4);
    ASSERT_FALSE(Anna().empty());
    // The other machine sends what it has, or what was played there since.
    SafeFile::Write(own, isInUse ? R"({"SaveDate":"2026-05-01T10:00:00"})" : deleted);
    StartAgain();
    EXPECT_EQ(Anna().empty(), !isInUse);
    EXPECT_FALSE(AuthService::Instance().IsSignedIn.Value()) << "but this one has forgotten it";
    EXPECT_EQ(Coins(), 100);
  }
}

TEST_F(AccountTest, AForgedTokenIsRefused) {
  const std::string before = Id();
  {
    const auto signIn = CloudServices::Instance().SignInWithSocialToken("Anna:0123456789abcdef");
    RunFrames(5);
    EXPECT_EQ(signIn.Status(), TaskStatus::Failed);
  }
  EXPECT_EQ(std::exchange(errors, {}), Words{"the token is not valid"});
  EXPECT_EQ(Id(), before);
}

}  // namespace
