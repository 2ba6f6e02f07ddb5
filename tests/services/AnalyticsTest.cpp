#include "services/analytics/AnalyticsManager.h"

#include "core/config/GameConfigsProvider.h"
#include "services/analytics/BatchedAnalyticsSender.h"
#include "services/analytics/EditorAnalyticsImplementation.h"
#include "services/providers/AppsflyerProvider.h"
#include "services/providers/FirebaseProvider.h"
#include "settings/haptics/HapticManager.h"
#include "standins/EventCollector.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

/// The game's own configuration, so that a wrong entry shows here.
class AnalyticsTest : public CoreTest {
 protected:
  AnalyticsTest() {
    Assets::SetFolders({SOURCE_FOLDER "/assets"});
    PluginsProviderManager::Instance().Load();
  }
  ~AnalyticsTest() override {
    Restart();
    Frame::Clear();
    Assets::SetFolders({});
  }

  /// "service event" for each since the last call.
  std::vector<std::string> Sent() {
    std::vector<std::string> events;
    for (size_t i = 0; i < EventCollector::Last().size(); ++i) {
      const EventCollector::Event& event = EventCollector::Last()[i];
      if (event.name == "mark") break;
      if (event.name != "customer_user_id" && event.name != "start")
        events.insert(events.begin(), event.service + " " + event.name);
    }
    EventCollector::Send("test", "mark", {});
    return events;
  }
};

using Words = std::vector<std::string>;

struct Extension : Object, IAnalyticsGlobalExt {
  void FillGlobalParameters(AnalyticsParameters& parameters) override { parameters.Set("payer", true); }
};

TEST_F(AnalyticsTest, EventsThatCameBeforeTheHubGoFirst) {
  Sent();
  AnalyticsManager::SendWhenActiveEvent("one", {}, AnalyticsType::CustomEvents, false);
  AnalyticsManager::SendWhenActiveEvent("two", {}, AnalyticsType::CustomEvents, true);
  EXPECT_EQ(Sent(), Words());
  AnalyticsManager::Instance();
  EXPECT_EQ(Sent(), (Words{"appmetrica one", "appmetrica two"}));
}

TEST_F(AnalyticsTest, EachServiceGetsWhatItHasUseFor) {
  AnalyticsManager& hub = AnalyticsManager::Instance();
  Sent();
  hub.SendEvent("custom", {}, AnalyticsType::CustomEvents);
  hub.SendPurchase({}, AnalyticsType::All);
  hub.SendAdRevenue({});
  EXPECT_EQ(Sent(), (Words{"appsflyer af_purchase", "appsflyer ad_revenue"})) << "the others wait";
  hub.ForceSendAllEvents();
  EXPECT_EQ(Sent(), (Words{"appmetrica custom", "appmetrica revenue", "appmetrica payment_succeed"}));
  RunFrames(5);
  EXPECT_EQ(Sent(), (Words{"firebase payment_succeed", "firebase purchase"}));
}

TEST_F(AnalyticsTest, GlobalParametersAreInEveryEventOnce) {
  AnalyticsManager& hub = AnalyticsManager::Instance();
  RunFrames(5);
  Extension extension;
  hub.RegisterGlobalExt(extension);
  hub.SendEvent("a", {{"payer", std::string("no")}, {"count", int64_t(5)}, {"level", 3}}, AnalyticsType::Firebase);
  EXPECT_EQ(EventCollector::Last().front().parameters,
            (AnalyticsParameters{{"payer", std::string("True")}, {"count", int64_t(5)}, {"level", std::string("3")}}));
  hub.UnRegisterGlobalExt(extension);
  hub.SendEvent("b", {}, AnalyticsType::Firebase);
  EXPECT_TRUE(EventCollector::Last().front().parameters.IsEmpty());
}

TEST_F(AnalyticsTest, ReportsOfOneFrameGoOutTogether) {
  struct Coins {
    std::string reason;
    int amount;
  };
  struct Sender : BatchedAnalyticsSender<Coins> {
    std::string GetKey(const Coins& item) const override {
      return BuildChangeInfoKey("coins", {"", item.reason, "free"});
    }
    Coins Merge(const Coins& existing, const Coins& incoming) const override {
      return {existing.reason, existing.amount + incoming.amount};
    }
    void Send(const Coins& item) override { sent.push_back(fmt::format("{} {}", item.reason, item.amount)); }
    Words sent;
  } sender;
  for (const Coins& one : {Coins{"win", 5}, Coins{"chest", 1}, Coins{"win", 7}}) sender.Enqueue(one);
  EXPECT_EQ(sender.sent, Words());
  RunFrames();
  sender.Enqueue({"win", 2});
  RunFrames();
  EXPECT_EQ(sender.sent, (Words{"win 12", "chest 1", "win 2"}));
}

TEST_F(AnalyticsTest, AServiceThatFailsLosesOnlyWhatItGot) {
  struct Broken : Object, IAnalyticsGlobalExt {
    void FillGlobalParameters(AnalyticsParameters& parameters) override {
      if (parameters.Find("bad")) throw std::runtime_error("no such service");
      parameters.Set("good", true);
    }
  } broken;
  AnalyticsManager& hub = AnalyticsManager::Instance();
  hub.RegisterGlobalExt(broken);
  Sent();
  EXPECT_THROW(hub.SendEvent("one", {{"bad", true}}, AnalyticsType::CustomEvents), std::runtime_error);
  hub.SendEvent("two", {}, AnalyticsType::CustomEvents);
  hub.ForceSendAllEvents();
  EXPECT_EQ(EventCollector::Last().front().parameters, (AnalyticsParameters{{"good", true}}));
  EXPECT_EQ(Sent(), Words{"appmetrica two"});
}

TEST_F(AnalyticsTest, WhatIsSwitchedOffIsNotFelt) {
  const auto& main = Assets::Load<HapticId>("configs/haptics/Haptics");
  const auto& fight = Assets::Load<HapticId>("configs/haptics/Fight");
  HapticManager& haptics = HapticManager::Instance();
  int felt = 0;
  HapticPlugin::Played().Add(&owner, [&](ImpactFeedback) { ++felt; });
  haptics.Impact(ImpactFeedback::Light, &fight);
  EXPECT_EQ(felt, 1);
  haptics.SwitchSaveAvailability(main);
  haptics.Impact(ImpactFeedback::Light, &fight);
  haptics.Impact(ImpactFeedback::Light);
  EXPECT_EQ(felt, 1);
  haptics.SwitchSaveAvailability(main);
  haptics.SetContainerAvailability(fight, "cutscene", false);
  haptics.Impact(ImpactFeedback::Light, &fight);
  haptics.StartImpactLoop({.Delay = 0.5f});
  RunFrames(62);
  haptics.StopImpactLoop(ImpactFeedback::Light);
  RunFrames(60);
  EXPECT_EQ(felt, 4);
}

}  // namespace
