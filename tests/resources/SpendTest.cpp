#include "resources/currencies/Currencies.h"
#include "resources/spends/SpendButton.h"
#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "services/adverts/AdResources.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/adverts/ui/AdMultiButtonStates.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// The game's own multi-state button, as a screen would drive it.
class SpendTest : public ServicesTest {
 protected:
  SpendTest() {
    Write("Button.json", R"({ "name": "Button", "rect": {}, "children": [{ "template": "ui/actions/Action" }],
      "ScreenComponentCallerBehaviour": { "isAutomatic": false, "caller": { "root": "#Button" } } })");
    Write("Twice.json",
          R"({ "class": "GroupSpendValueSettings", "spends": ["configs/spends/Coins", "configs/spends/Coins"] })");
    Write("Nested.json", R"({ "class": "GroupSpendValueSettings", "spends": ["Twice", "configs/spends/Coins"] })");
    Start();
    root = &Instantiate(Assets::Load<SceneObject>("Button"));
    button = root->GetAllInTree<MultiStateUiController>(true).front();
    button->OnPreCallbackEvent.Add(&owner, [this](bool) { told += button->InvokeEventKey; });
    button->OnSuccessEvent.Add(&owner, [this] { told += "+ "; });
    button->OnFailedEvent.Add(&owner, [this] { told += "- "; });
  }
  void Show() { root->Get<ScreenComponentCallerBehaviour>()->Caller().Show(nullptr); }
  void Hide() { root->Get<ScreenComponentCallerBehaviour>()->Caller().Hide(); }
  void Tap() {
    for (Button* control : root->GetAllInTree<Button>(false)) control->onClick();
  }
  std::string Shown() const { return button->CurrentState() ? button->CurrentState()->AnalyticsPrefix() : "nothing"; }
  static CommonSpendInfo Coins(double value) {
    return {value, &Assets::Load<SpendSettingsBase>("configs/spends/Coins"), nullptr, nullptr};
  }

  Ref<SceneObject> root;
  Ref<MultiStateUiController> button;
  std::string told;
};

TEST_F(SpendTest, PaysWhatItShows) {
  SpendMultiStateInfo(Coins(60)).FullInitState(*button);
  Show();
  EXPECT_EQ(Shown(), "coins") << "what the screen chose stays";
  Tap();
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 40);
  Tap();
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 40);
  CoinsCurrencyHandler::Instance().AddResource(100, {});
  button->SpendImpl()->CanSpend().SetValue("level", false);
  Tap();
  EXPECT_EQ(told, "spend+ spend- level- ");
  Hide();
  EXPECT_EQ(Shown(), "nothing");
  Tap();
  Show();
  EXPECT_EQ(Shown(), "free") << "the default again";
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 140);
}

TEST_F(SpendTest, CoinsThatStillFlyCanBeSpent) {
  SpendMultiStateInfo(Coins(150)).FullInitState(*button);
  Show();
  CoinsCurrencyHandler::Instance().DisableHandlerRefresh();
  CoinsCurrencyHandler::Instance().AddResource(100, {});
  Tap();
  EXPECT_EQ(told, "spend+ ");
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 50);
}

TEST_F(SpendTest, APriceOfNothingIsFree) {
  Show();
  button->SpendImpl()->SetSpendInfo(Coins(0.0005), true);
  EXPECT_EQ(Shown(), "free");
  button->SpendImpl()->SetSpendValue(0.002, true);
  EXPECT_EQ(Shown(), "coins");
  button->SpendImpl()->SetSpendValue(0, false);
  EXPECT_EQ(Shown(), "free");
}

TEST_F(SpendTest, ATicketStandsForAVideoWhileThereIsOne) {
  AdSkipHandler& tickets = AdSkipHandler::Instance();
  tickets.TrySpend({{}, tickets.Balance(), {}});  // those of a new player
  AdMultiStateInfo().FullInitState(*button);
  Show();
  EXPECT_EQ(Shown(), "ad");
  tickets.AddResource(0.5, {});
  EXPECT_EQ(Shown(), "ad") << "half a ticket is none";
  tickets.AddResource(1, {});
  EXPECT_EQ(Shown(), "adskip");
  Tap();
  EXPECT_EQ(Shown(), "ad");
  EXPECT_EQ(told, "adskip+ ");
}

TEST_F(SpendTest, AGroupGivesBackWhatWasTakenInVain) {
  // Each half can be paid alone.
  std::string answers;
  const Callback<bool> answer(&owner, [&](bool isPaid) { answers += isPaid ? '1' : '0'; });
  auto& twice = Assets::Load<SpendSettingsBase>("Twice");
  twice.TrySpendValue({answer, 70, {}});
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 100);
  Assets::Load<SpendSettingsBase>("Nested").TrySpendValue({answer, 40, {}});
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 100);
  twice.TrySpendValue({answer, 50, {}});
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), 0);
  EXPECT_EQ(answers, "001");
}

}  // namespace
