#include "core/config/GameConfigsProvider.h"
#include "core/states/GameStateManager.h"
#include "levels/provider/LevelsManager.h"
#include "modes/daily/DailyEventsManager.h"
#include "modes/daily/DailyEventsPopup.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class DailyEventsTest : public ServicesTest {
 protected:
  DailyEventsTest() {
    Write("Days.json", R"({ "class": "CommonLocationsSettings", "providerKey": "days", "locationInfos": [
      { "levelInfos": [{ "levelTemplateAsset": "levels/Garden1" }, { "levelTemplateAsset": "levels/Garden1" }] },
      { "levelInfos": [{ "levelTemplateAsset": "levels/Garden1" }] }] })");
    Write("Daily.json", R"({ "class": "DailyEventsManagerConfig", "locationSettings": "Days" })");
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
  EXPECT_TRUE(Daily().SaveData().LastActiveDateLevelPlayed);
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start({2026, 12, 4});
  EXPECT_EQ(Daily().CompleteDays(), 2);
  EXPECT_FALSE(Daily().SaveData().LastActiveDateLevelPlayed);
  GoTo({2027, 1, 1});
  RunFrames(120);
  EXPECT_EQ(Daily().CompleteDays(), 0);
  EXPECT_EQ(Daily().LeftTime.Value().Day, 30);
}

TEST_F(DailyEventsTest, ADayWithoutALevelIsNotPlayed) {
  GoTo({2026, 12, 4});
  RunFrames(120);
  Daily().PlayDay(4);
  EXPECT_FALSE(Daily().SaveData().LastActiveDateLevelPlayed);
  Daily().CompleteLevel();
  EXPECT_EQ(Daily().CompleteDays(), 0);
}

}  // namespace
