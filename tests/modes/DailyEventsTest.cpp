#include "core/config/GameConfigsProvider.h"
#include "core/states/GameStateManager.h"
#include "engine/platform/Device.h"
#include "modes/daily/DailyEventsManager.h"
#include "modes/daily/DailyEventsPopup.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class DailyEventsTest : public ServicesTest {
 protected:
  DailyEventsTest() {
    Write("Days.json", R"({ "class": "CommonLocationsSettings", "providerKey": "days", "locationInfos": [
      { "levelInfos": [{ "levelTemplateAsset": "levels/garden/G1" }, { "levelTemplateAsset": "levels/garden/G1" }] },
      { "levelInfos": [{ "levelTemplateAsset": "levels/garden/G1" }] }] })");
    Write("Missions.json", R"({ "class": "MissionsDailyEventsConfig",
      "missions": [{ "dayNumber": 1, "rewards": [["rewards/Coins", 400]] }, { "dayNumber": 2, "rewards": [["rewards/Keys", 3]] }],
      "lastDayMission": { "rewards": [["rewards/Coins", 1000]] } })");
    Write("Daily.json",
          R"({ "class": "DailyEventsManagerConfig", "locationSettings": "Days", "missionsConfig": "Missions" })");
    Start({2026, 12, 3, 18, 0, 0});
  }
  void Start(const DateTime& now) {
    ServicesTest::Start();
    GameConfigsProvider& configs = GameConfigsProvider::Instance();
    std::vector<Ref<Asset>> all{&Assets::Load<Asset>("Daily")};
    for (Asset* config : configs.Configs()) all.emplace_back(config);
    configs.RegisterConfigs(all, true);
    GoTo(now);
    Daily();
  }
  static DailyEventsManager& Daily() { return DailyEventsManager::Instance(); }
  static void GoTo(const DateTime& now) { PassTime((now - CommonDateManager::Instance().Now()).TotalSeconds()); }
  static void Win(int day) {
    Daily().PlayDay(day);
    RunFrames(120);
    EXPECT_EQ(GameStateManager::Instance().State(), GameState::Game);
    Daily().CompleteLevel();
  }

  /// A letter for each cell: what the calendar shows.
  static std::string Calendar() {
    ScreensManager::Instance().HidePopup<DailyEventsPopup>();
    RunFrames(60);
    Daily().ShowEvents();
    RunFrames(60);  // the day that was won gets its stamp
    std::string cells;
    for (const auto& day : Scenes::FindAll<DaysRootDailyEventsUiController>().front()->DayItems())
      cells += " SxLo.C"[size_t(day->State())];
    return cells;
  }
};

TEST_F(DailyEventsTest, TheCalendarShowsTheMonth) {
  EXPECT_EQ(Calendar(), "..ooSLLLLLLLLLLLLLLLLLLLLLLLLLLLL....") << "December 2026 begins on a Tuesday";
  Win(1);
  EXPECT_EQ(Calendar(), "..xoSLLLLLLLLLLLLLLLLLLLLLLLLLLLL....");
  Win(3);
  EXPECT_EQ(Calendar(), "..xoxLLLLLLLLLLLLLLLLLLLLLLLLLLLL....") << "nothing is selected";
  EXPECT_TRUE(Scenes::FindAll<DaysRootDailyEventsUiController>().front()->HaveLevelToPlay());
}

TEST_F(DailyEventsTest, WhereWeeksBeginOnMondayEachDayStandsBelowItsName) {
  Device::SetLocale("en_GB");
  EXPECT_EQ(Calendar().substr(0, 4), ".ooS") << "December 2026 begins on a Tuesday";
  EXPECT_EQ(Scenes::Find("Weekdays")->Children().front()->Name(), "Monday");
  GoTo({2027, 8, 1});
  EXPECT_EQ(Calendar().substr(0, 8), "......SL") << "August 2027 begins on a Sunday";
  Device::SetLocale("en_US");
}

TEST_F(DailyEventsTest, TheSelectionStaysUntilADayIsPlayed) {
  Calendar();
  Scenes::FindAll<DaysRootDailyEventsUiController>().front()->DayItems()[2]->OnTrySelect(
      *Scenes::FindAll<DaysRootDailyEventsUiController>().front()->DayItems()[2]);
  EXPECT_EQ(Calendar().substr(0, 6), "..SoCL");
  Win(2);
  EXPECT_EQ(Calendar().substr(0, 6), "..oxSL");
}

TEST_F(DailyEventsTest, AMonthBeginsAnew) {
  EXPECT_EQ(Daily().LeftTime.Value(), (TimeInfo{28, 6, 0, 0}));
  Win(2);
  Win(3);
  EXPECT_EQ(Daily().CompleteDays(), 2);
  EXPECT_TRUE(Daily().WasTodayPlayed());
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start({2026, 12, 4});
  EXPECT_EQ(Daily().CompleteDays(), 2);
  EXPECT_FALSE(Daily().WasTodayPlayed());
  GoTo({2027, 1, 1});
  RunFrames(120);
  EXPECT_EQ(Daily().CompleteDays(), 0);
  EXPECT_EQ(Daily().LeftTime.Value().Day, 30);
}

TEST_F(DailyEventsTest, ADayWithoutALevelIsNotPlayed) {
  GoTo({2026, 12, 4});
  RunFrames(120);
  Daily().PlayDay(4);
  EXPECT_FALSE(Daily().WasTodayPlayed());
  Daily().CompleteLevel();
  EXPECT_EQ(Daily().CompleteDays(), 0);
}

/// The gifts that are to be had now, each of which is taken: "month/days".
std::vector<std::string> TakeAll() {
  std::vector<std::string> taken;
  while (const auto reached = DailyEventsManager::Instance().NextReachedMission()) {
    taken.push_back(fmt::format("{}/{}", reached->Month % 12 + 1, reached->DayNumber));
    DailyEventsManager::Instance().TakeMission(*reached);
  }
  return taken;
}

TEST_F(DailyEventsTest, NoClockTakesAGiftAwayOrGivesItTwice) {
  using Taken = std::vector<std::string>;
  const DateTime start = CommonDateManager::Instance().Now();
  Win(2);
  Win(3);
  EXPECT_EQ(TakeAll(), (Taken{"12/1", "12/2"}));
  for (const double months : {0.5, 1.0, 2.5, -1.0, 0.0}) {
    GoTo(start + TimeSpan::FromSeconds(months * 31 * 86400));
    EXPECT_EQ(TakeAll(), Taken()) << months;
  }
  GoTo(start - TimeSpan(1, 0, 0, 0));
  EXPECT_EQ(Calendar().substr(0, 7), "..oxxLL") << "a day back, what was won stays won";
  GoTo({2027, 1, 2});
  Win(1);
  GoTo({2026, 12, 3});
  EXPECT_EQ(TakeAll(), Taken{"1/1"}) << "earned, but not taken before the clock was set back";
  EXPECT_EQ(Daily().CompleteDays(), 2);
}

TEST_F(DailyEventsTest, MidnightPassesWhileTheCalendarIsOpenOrALevelIsPlayed) {
  GoTo({2026, 12, 31, 23, 59, 0});
  EXPECT_EQ(Calendar().substr(30), "ooS....");
  Daily().PlayDay(3);
  RunFrames(120);
  GoTo({2027, 1, 1, 0, 1, 0});
  Daily().CompleteLevel();
  EXPECT_EQ(Daily().CompleteDays(), 0) << "it counts for December";
  EXPECT_EQ(TakeAll(), std::vector<std::string>{"12/1"});
  Calendar();
  GoTo({2027, 1, 2});
  const auto& days = Scenes::FindAll<DaysRootDailyEventsUiController>().front()->DayItems();
  EXPECT_EQ(days[6]->State(), DayItemState::Selected) << "the open calendar goes on to the next day";
  Daily().PlayDay(3);
  EXPECT_FALSE(Daily().WasTodayPlayed()) << "a day to come is not played";
}

}  // namespace
