#include "core/config/GameConfigsProvider.h"
#include "resources/currencies/Currencies.h"
#include "services/links/DeepLinkHandler.h"
#include "services/notifications/NotificationManager.h"
#include "services/purchases/Cipher.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

using DeepLinkTest = ServicesTest;

TEST_F(DeepLinkTest, ALinkBringsItsGiftOnce) {
  Start();
  const auto coins = [] { return CoinsCurrencyHandler::Instance().Balance(); };
  for (const char* link : {"WELCOME", " welcome", "welcome/../welcome", "unknown", ""})
    DeepLinkHandler::Instance().HandleDeepLink(link);
  EXPECT_EQ(coins(), 100) << "only the exact text counts";
  DeepLinkHandler::Instance().HandleDeepLink("welcome");
  DeepLinkHandler::Instance().HandleDeepLink("welcome");
  EXPECT_EQ(coins(), 350);
  Restart();
  Start();
  DeepLinkHandler::Instance().HandleDeepLink("welcome");
  EXPECT_EQ(coins(), 350);
}

TEST_F(DeepLinkTest, AnUnknownNotificationHasNoWords) {
  NotificationDataProvider provider;
  EXPECT_EQ(provider.GetNotificationInfo("none").Title, "");
  EXPECT_EQ(NotificationTimeInfo({}, {}, 0).TimesToShowCount, 1);
  EXPECT_EQ(NotificationTimeInfo({}, {}, 3).TimesToShowCount, 3);
}

TEST_F(DeepLinkTest, EncryptedTextsComeBack) {
  Start();
  EXPECT_THROW(Cipher::Encrypt("text"), std::runtime_error) << "there is no built-in password";
  errors.clear();
  CipherConfig config;
  config.CryptoPassword = "open";
  config.Salt = "12345678";
  GameConfigsProvider::Instance().RegisterConfigs({&config});
  for (const std::string text : {"", "a", "sixteen letters.", "Grüße, مرحبا"})
    EXPECT_EQ(Cipher::Decrypt(Cipher::Encrypt(text)), text);
  EXPECT_EQ(Cipher::Encrypt("a"), Cipher::Encrypt("a"));
  EXPECT_EQ(Cipher::Encrypt(std::nullopt), std::nullopt);
  EXPECT_THROW(Cipher::Decrypt("no such text"), std::runtime_error);
}

}  // namespace
