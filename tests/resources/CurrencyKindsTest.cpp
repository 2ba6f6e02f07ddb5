#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "resources/currencies/ComplexCurrencyHandler.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class CurrencyKindsTest : public ServicesTest {
 protected:
  static CoinsCurrencyHandler& Coins() { return CoinsCurrencyHandler::Instance(); }
  static KeysCurrencyHandler& Keys() { return KeysCurrencyHandler::Instance(); }
  const ResourceChangeInfo info = ResourceChangeInfo::At("test");
};

TEST_F(CurrencyKindsTest, SavesOfTheFirstReleaseAreRead) {
  const auto write = [](const std::string& name, const std::string& text) {
    SafeFile::Write(Folders::Data() / (name + ".corvsave"), char(text.size()) + text);
  };
  write("Corvanel.Save.OwnCorvanelSaveData",
        R"({"SaveVersion":"0.1.0","SaveDate":"2026-06-01T10:00:02.183333+00:00","SaveVersionIndex":0})");
  write("MainCurrencySaveData", R"({"Balance":12600.0,"SaveVersionIndex":0})");
  write("CurrencyHandlerSaveData", R"({"Balance":-1.0,"SaveVersionIndex":0})");  // every player had one
  Start();
  EXPECT_EQ(Coins().Balance(), 12600);
  EXPECT_EQ(Keys().Balance(), 0);
}

TEST_F(CurrencyKindsTest, BalancesFromBeforeTheSavesAreTakenOver) {
  SafeFile::Write(Folders::Data() / "earlier-storage.json", R"({"CURRENCY_MAIN": 250, "CURRENCY_PREMIUM": "much"})");
  Start();
  EXPECT_EQ(Coins().Balance(), 250);
  EXPECT_EQ(PremiumMoneyHandler::Instance().Balance(), 0) << "nobody can read it";
  EXPECT_EQ(Keys().Balance(), Keys().CurrencyData()->defaultValue) << "there was none";
}

TEST_F(CurrencyKindsTest, TheBarsCurrencyLooksSpecialWhenThereIsEnough) {
  Start();
  auto& bar = StealthBarCurrencyHandler::Instance();
  bar.AddResource(3, info);
  EXPECT_EQ(bar.CurrencyTag.Value(), "");
  bar.AddResource(1, info);
  EXPECT_EQ(bar.CurrencyTag.Value(), "StealthBarOverrideReward");
  bar.SetResource(0, info);
  EXPECT_EQ(bar.CurrencyTag.Value(), "");
}

class SeasonCurrencyHandler : public ComplexCurrencyHandler<SeasonCurrencyHandler> {
 protected:
  std::string ComplexDataConfigKey() const override { return "Coins"; }
};
class SeasonReward : public ComplexCurrencyReward<SeasonCurrencyHandler> {
  FIELDS(SeasonReward, RewardSO)
 public:
  std::string RewardType() const override { return "Season"; }
};
REGISTER(SeasonReward)

TEST_F(CurrencyKindsTest, OneCurrencyStandsForOthers) {
  Start();
  auto& season = SeasonCurrencyHandler::Instance();
  season.AddResource(10, info);
  EXPECT_FALSE(season.CanSpendValue(0)) << "it stands for nothing yet";
  season.CurrentHandler.SetValue(&Coins());
  std::string told;
  season.UpdateBalance().Add(&owner, [&](const CurrencyUpdateData& data) {
    told += fmt::format("{}>{}{} ", data.oldBalance, data.newBalance, data.isForce ? "!" : "");
  });
  season.DisableHandlerRefresh();
  season.CurrentHandler.SetValue(&Keys());
  EXPECT_EQ(told, "0>0! ");
  season.EnableHandlerRefresh();
  told.clear();
  int coinsTold = 0;
  Coins().OnUpdateBalanceEvent().Add(&owner, [&] { ++coinsTold; });
  Coins().AddResource(10, info);
  EXPECT_EQ(told, "") << "that is over";
  EXPECT_EQ(coinsTold, 1);

  SeasonReward reward;
  reward.CollectValue(4, info);
  EXPECT_EQ(Keys().Balance(), 4);
  EXPECT_TRUE(told.starts_with("0>4 "));
  EXPECT_EQ(reward.Name(), "Keys");
  bool isPaid = false;
  season.TrySpendValue({{&owner, [&](bool paid) { isPaid = paid; }}, 3, info});
  EXPECT_TRUE(isPaid);
  EXPECT_EQ(season.Balance(), 1);
}

struct TicketsSaveData : CurrencyHandlerSaveData {};

TEST_F(CurrencyKindsTest, ACurrencyMayBelongToAnybody) {
  Start();
  TicketsSaveData saved;
  RuntimeCurrencyHandler tickets(saved, *Coins().CurrencyData());
  EXPECT_EQ(saved.Balance, Coins().CurrencyData()->defaultValue);
  EXPECT_TRUE(tickets.TrySpend({{}, saved.Balance, info}));
  EXPECT_EQ(saved.Balance, 0);
  EXPECT_EQ(tickets.MarketingName(), "RuntimeCurrency") << "it has no name of its own";
}

}  // namespace
