#include <gmock/gmock.h>

#include "accounts/AuthService.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "engine/text/Sprite.h"
#include "resources/currencies/Currencies.h"
#include "standins/CloudServices.h"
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

TEST_F(AccountTest, TheGameOfTheAccountIsNotOverwrittenBeforeItIsLoaded) {
  CoinsCurrencyHandler::Instance().AddResource(400, ResourceChangeInfo::At("test"));
  LogIn("Anna");
  CorvanelSave::Instance().SaveAll(SaveType::All);  // as a pause does
  RunFrames(5);
  for (const auto& file : std::filesystem::directory_iterator(Folders::Services() / "cloud" / Id()))
    EXPECT_EQ(file.path().filename(), "player.txt");
  const auto own = SafeFile::Read(Folders::Data() / "Corvanel.Save.OwnCorvanelSaveData.corvsave");
  EXPECT_THAT(own.value(), testing::HasSubstr("0001-01-01"))
      << "the next start would prefer the game before the log-in";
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
