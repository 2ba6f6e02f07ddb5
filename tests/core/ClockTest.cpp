/*
 * Checks what depends on time and on saved values: the change of day, the counted play time, the
 * player's name, the text of durations and the storage of numbers in preferences. Time is moved by
 * debug jumps, by frames and by a paused stretch, so no test has to wait. Tests that reach over a
 * restart save to the file system, restart and call Load again before they read.
 */
#include "core/save/CorvanelSave.h"
#include "core/save/CustomPreferences.h"
#include "core/time/CommonDateManager.h"
#include "core/time/TimeVisualize.h"
#include "profile/SessionManager.h"
#include "profile/StatisticsManager.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class ClockTest : public CoreTest {
 protected:
  static void Load() {
    const Task<> loading = CorvanelSave::Instance().LoadingAwait();
    RunFrames(5);
    ASSERT_TRUE(loading.IsDone());
  }
};

TEST_F(ClockTest, ANewDayIsNoticedOnceHoweverFarTheClockJumps) {
  Load();
  CommonDateManager& clock = CommonDateManager::Instance();
  // Brings the clock to 10:00 of today, whatever the hour was. The figures below count from there:
  // 14 hours are left until midnight.
  clock.AddDebugTime(clock.Today() + TimeSpan(0, 10, 0, 0) - clock.Now());
  int days = 0;
  clock.OnDayChanged.Add(&owner, [&] { ++days; });
  clock.AddDebugTime(TimeSpan(3, 0, 0, 0));
  EXPECT_EQ(days, 1);
  EXPECT_EQ(int(std::round(clock.NextDayTimer.Value().TotalHours())), 14);
  // Leads to 23:59:59, so the day has not changed yet. The 150 frames after it are 2.5 seconds and
  // cross midnight without a jump.
  clock.AddDebugTime(TimeSpan(0, 13, 59, 59));
  EXPECT_EQ(days, 1);
  RunFrames(150);
  EXPECT_EQ(days, 2);
}

TEST_F(ClockTest, PlayTimeGoesOnOverARestartAndCountsNothingTwice) {
  Load();
  SessionManager::Instance();
  const float before = SessionManager::Instance().AllTimeSeconds();
  RunFrames(600);
  Frame::SetPaused(true);
  Frame::PassPaused(30);
  Frame::SetPaused(false);
  RunFrames(61);
  // 10 seconds of frames, 30 passed in the pause and 1 second more make 41. The pause is counted,
  // and counted once.
  EXPECT_NEAR(SessionManager::Instance().AllTimeSeconds() - before, 41, 1.1);
  const float ingame = SessionManager::Instance().IngameTimeSeconds();
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Load();
  EXPECT_NEAR(SessionManager::Instance().IngameTimeSeconds(), ingame, 1.1);
  errors.clear();  // this test configures no analytics services
}

TEST_F(ClockTest, ThePlayerGetsANameAndKeepsIt) {
  Load();
  errors.clear();
  StatisticsManager::Instance().SaveData()->PlayerName.SetValue("Ada");
  // A key may be sent once. The second try, after the restart, is refused because the save
  // remembers it.
  EXPECT_TRUE(CorvanelSave::Instance().GetData<AnalyticsSaveData>()->TrySend("first"));
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Load();
  EXPECT_EQ(StatisticsManager::Instance().SaveData()->PlayerName.Value(), "Ada");
  EXPECT_FALSE(CorvanelSave::Instance().GetData<AnalyticsSaveData>()->TrySend("first"));
  errors.clear();  // this test has no template of the game's container
}

TEST_F(ClockTest, DurationsAsTheyAreShown) {
  TimeVisualizeInfo plain;
  TimeVisualizeInfo automatic;
  automatic.IsAutomaticFormat = true;
  automatic.AutomaticFormatTypeCount = 2;
  // A copy of automatic, so it also shows two units at most; the loop below gives each unit its
  // short name.
  TimeVisualizeInfo named = automatic;
  named.ShouldAddTimeName = true;
  named.Separator = " ";
  named.MinAutomaticFormat = TimeSpanType::Seconds;
  for (const auto& [unit, name] : {std::pair(TimeSpanType::Days, "d"), std::pair(TimeSpanType::Hours, "h"),
                                   std::pair(TimeSpanType::Minutes, "m"), std::pair(TimeSpanType::Seconds, "s")}) {
    TimeVisualizeTypeData& data = named.OverrideData.emplace_back();
    data.Type = unit;
    data.Selector = TimeVisualizeTypeDataSelector::TimeNameText;
    data.TimeNameText = name;
  }
  // Parts of a second are rounded up, so 400 ms show as 0:00:01, and a negative duration shows as
  // zero. The plain form lets hours run past 24. The named form starts at the largest unit that is
  // not zero and pads the second one, so 2 days 3:10 become "2d 03h", and below a minute the
  // seconds stand alone.
  const struct {
    TimeSpan duration;
    TimeVisualizeInfo* info;
    const char* text;
  } cases[] = {
      {{0, 1, 5, 3}, &plain, "1:05:03"},      {{0, 0, 0, 30}, &plain, "0:00:30"}, {{0, 26, 0, 0}, &plain, "26:00:00"},
      {{0, 0, 0, 0, 400}, &plain, "0:00:01"}, {{0, 0, 0, -5}, &plain, "0:00:00"}, {{2, 3, 10, 0}, &named, "2d 03h"},
      {{0, 0, 50, 0}, &named, "50m 00s"},     {{0, 0, 0, 45}, &named, "45s"},     {{1, 0, 0, 0}, &automatic, "24:00"},
  };
  for (const auto& one : cases) EXPECT_EQ(TimeSpanUtils::TimeToString(one.duration, *one.info), one.text);
}

TEST_F(ClockTest, PreferencesKeepNumbersToTheBit) {
  // A double is stored as two 32-bit integers, the low half under "-0" and the high half with sign
  // and exponent under "-1". 1.5 has the bits 0x3FF8000000000000, so the low half is 0 and the
  // high half 0x3FF80000, which is 1073217536.
  const struct {
    double value;
    int32_t low, high;
  } cases[] = {{1.5, 0, 1073217536}, {-2, 0, -1073741824}, {0.1, -1717986918, 1069128089}};
  for (const auto& one : cases) {
    CustomPreferences::Double.WriteValue("d", one.value);
    EXPECT_EQ(Preferences::OfGame().GetInt("d-0"), one.low);
    EXPECT_EQ(Preferences::OfGame().GetInt("d-1"), one.high);
    // None of the cases is 7, so getting the default back instead of the stored value would fail.
    EXPECT_EQ(CustomPreferences::Double.ReadValue("d", 7), one.value);
  }
  EXPECT_TRUE(CustomPreferences::Bool.ReadValue("is_first_start", true));
  CustomPreferences::Bool.WriteValue("is_first_start", false);
  // The stored false must win over the default of true, which was returned above while nothing was
  // stored.
  EXPECT_FALSE(CustomPreferences::Bool.ReadValue("is_first_start", true));
}

}  // namespace
