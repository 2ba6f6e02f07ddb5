#include "analytics/AnalyticsManager.h"

#include "analytics/BatchedAnalyticsSender.h"
#include "analytics/EditorAnalyticsImplementation.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "engine/platform/SafeFile.h"
#include "feedback/HapticManager.h"
#include "services/providers/AppsflyerProvider.h"
#include "services/providers/FirebaseProvider.h"
#include "standins/AnalyticsSdks.h"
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
    FirebaseSdk::Dependencies = FirebaseSdk::Status::Available;
  }

  /// "service event" for each since the last call.
  std::vector<std::string> Sent() {
    std::vector<std::string> events;
    for (size_t i = 0; i < EventCollector::Last().size(); ++i) {
      const EventCollector::Event& event = EventCollector::Last()[i];
      if (event.name == "mark") break;
      // An SDK that an earlier test has started says "activate_app" sooner.
      if (event.name != "customer_user_id" && event.name != "start" && event.name != "activate_app")
        events.insert(events.begin(), event.service + " " + event.name);
    }
    EventCollector::Send({"test", "mark", {}});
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
  FirebaseSdk::Dependencies = FirebaseSdk::Status::UnavailableOther;
  Sent();
  hub.SendEvent("custom", {}, AnalyticsType::CustomEvents);
  hub.SendPurchase({}, AnalyticsType::All);
  hub.SendAdRevenue({});
  EXPECT_EQ(Sent(), (Words{"appsflyer af_purchase", "appsflyer ad_revenue"})) << "the others wait";
  hub.ForceSendAllEvents();
  EXPECT_EQ(Sent(), (Words{"appmetrica custom", "appmetrica revenue", "appmetrica payment_succeed"}));
  RunFrames(5);
  EXPECT_EQ(Sent(), (Words{"firebase payment_succeed", "firebase purchase"})) << "also when its check has failed";
  EXPECT_EQ(std::exchange(errors, {}), Words{"Could not resolve all Firebase dependencies: UnavailableOther"});
}

TEST_F(AnalyticsTest, GlobalParametersAreInEveryEventOnce) {
  AnalyticsManager& hub = AnalyticsManager::Instance();
  RunFrames(5);
  Extension extension;
  hub.RegisterGlobalExt(extension);
  hub.SendEvent("a", {{"payer", std::string("no")}, {"count", int64_t(5)}, {"level", 3}}, AnalyticsType::Firebase);
  EXPECT_EQ(EventCollector::Last().front().parameters,
            (AnalyticsParameters{{"payer", std::string("True")}, {"count", int64_t(5)}, {"level", std::string("3")}}));
  AnalyticsParameters own;
  hub.SendEvent("mine", own, AnalyticsType::Firebase);
  EXPECT_TRUE(own.Find("payer")) << "who sends an event can see what it told";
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

TEST_F(AnalyticsTest, TheGameLearnsWhereItsPlayerComesFrom) {
  std::string status;
  AppsflyerProvider::OnConversionDataFetch().Add(&owner, [&](const AnalyticsParameters& data) {
    if (const auto* found = data.Find("af_status")) status = ValueText(*found);
  });
  AppsFlyerSdk::InitSdk("key", "", &Add("Receiver").Add<AppsFlyerAnalytics>().Owner());
  AppsFlyerSdk::StartSdk();
  RunFrames(5);
  EXPECT_EQ(status, "Organic");
}

TEST_F(AnalyticsTest, OldAndNewSwitchesOfHaptics) {
  const auto load = [] {
    const Task<> loading = CorvanelSave::Instance().LoadingAwait();
    for (int i = 0; i < 20 && !loading.IsDone(); ++i) RunFrames();
    return CorvanelSave::Instance().GetData<HapticManagerSaveData>();
  };
  auto& config = Assets::Load<HapticConfig>("configs/haptics/HapticConfig");
  SafeFile::Write(Folders::Data() / "earlier-storage.json", R"({"is_haptic_enabled": false})");
  ASSERT_TRUE(load());
  for (const SavableInfo& info : config.IdInfos)
    if (info.ShouldSave) EXPECT_FALSE(HapticManager::Instance().TryPlay(info.Id)) << "it was off in the older game";
  // A switch that came with a later version of the game begins with its own default.
  CorvanelSave::Instance().GetData<HapticManagerSaveData>()->IsKeyEnabled.clear();
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  ASSERT_TRUE(load());
  EXPECT_TRUE(HapticManager::Instance().TryPlay());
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
