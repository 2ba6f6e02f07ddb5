#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "profile/StatisticsData.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// Notes each step that it hears of.
class NotingExt : public CommonLevelExt {
 public:
  explicit NotingExt(std::string& steps) : _steps(steps) {}
  void StartLevel() override { _steps += "start "; }
  void PreFinishLevel() override { _steps += "finish "; }

 protected:
  void CreateImpl() override { _steps += "create "; }
  void FinishSetupImpl() override { _steps += "setup "; }
  void InitializeImpl() override { _steps += "initialize "; }
  void PostInitializeImpl() override { _steps += "post "; }
  void DisposeImpl() override { _steps += "dispose "; }

 private:
  std::string& _steps;
};

class LevelProviderTest : public ServicesTest {
 protected:
  LevelProviderTest() {
    WriteLocations("Levels", 1, {2});
    WriteLocations("Many", 2, {10});
    WriteLocations("Grown", 1, {2, 2, 2});
    StartLevels();
  }
  /// One location of the tutorial and others, with so many levels each.
  void WriteLocations(const std::string& name, int tutorialLevels, const std::vector<int>& levels) {
    const auto location = [](int count) {
      std::string text = R"({ "levelTemplateAsset": "levels/Story" })";
      while (--count > 0) text += R"(, { "levelTemplateAsset": "levels/Story" })";
      return R"({ "levelInfos": [)" + text + "] }";
    };
    std::vector<std::string> locations;
    for (const int count : levels) locations.push_back(location(count));
    Write(name + ".json", fmt::format(R"({{ "class": "CommonLocationsSettings", "providerKey": "{}",
      "tutorialLocationInfos": [{}], "locationInfos": [{}] }})",
                                      name, location(tutorialLevels), fmt::join(locations, ", ")));
  }
  void StartLevels(const std::string& name = "Levels") {
    Start();
    auto& settings = Assets::Load<CommonLocationsSettings>(name);
    for (int i = 0; i < settings.LevelsCount(); ++i) settings.LevelInfoByNumber(i + 1).Level->Name = Names[size_t(i)];
    Levels().SetupProvider(Levels().ProviderByConfig(settings));
    Sent("result");
  }
  /// As at the next start of the program.
  void StartAgain(const std::string& name = "Levels") {
    CorvanelSave::Instance().ApplicationTryExitEventForSaving();
    Restart();
    StartLevels(name);
  }
  static constexpr std::array Names{"one", "two", "three", "four", "five", "six", "seven"};

  static LevelsManager& Levels() { return LevelsManager::Instance(); }
  static LevelProvider& Provider() { return Levels().Provider(); }
  static LevelProviderSave& Save() { return Provider().Save(); }
  static void Create() { Provider().CreateLevel(); }
  static void Play(int seconds) {
    Provider().StartLevel();
    RunFrames(seconds * 60 + 30);
  }
  static std::string Shown(const CommonLevelSaveInfo& info) {
    return fmt::format("{}{} {}s, {}s in {}", info.Progress, info.IsCompleted ? " completed" : "", info.Time,
                       info.AttemptsTime, info.AttemptCount);
  }
};

TEST_F(LevelProviderTest, AWinLeadsOnAndALossDoesNot) {
  Create();
  EXPECT_EQ(Provider().CurrentLevel()->Name(), "one");
  Play(3);
  Provider().FinishLevel(false);
  Provider().FinishLevel(true);  // too late
  EXPECT_EQ(Sent("result"), (Words{"level_start", "level_finish lose"}));
  EXPECT_EQ(Shown(Provider().ProgressForLevel("one")), "0 3s, 3s in 1");

  Create();
  EXPECT_EQ(Provider().CurrentLevel()->Name(), "one");
  Play(2);
  Provider().FinishLevel(true);
  EXPECT_EQ(Sent("time"), (Words{"level_start", "level_finish 2"}));
  EXPECT_EQ(Shown(Provider().ProgressForLevel("one")), "1 completed 2s, 0s in 0");

  StartAgain();
  Create();
  EXPECT_EQ(Provider().CurrentLevel()->Name(), "two");
  EXPECT_EQ(Provider().CurrentLevel()->LevelIndex(), 1);
  EXPECT_TRUE(Provider().IsLevelComplete("one"));
  EXPECT_EQ(Save().BattlesCount.Value(), 2);
  EXPECT_EQ(Save().StartedLevelsCount, 2);
  EXPECT_EQ(Sent("result"), Words());
}

TEST_F(LevelProviderTest, AStoryThatHasGrownGoesOnWhereItIsNew) {
  StartAgain("Grown");  // the earlier story ended with "five"
  struct Player {
    const char* who;
    size_t played;
    int location, level;
    const char* next;
  };
  for (const Player& player : {
           Player{"new", 0, 0, 0, "one"},
           Player{"in the first round", 4, 2, 0, "four"},
           Player{"has just won the last one", 5, 2, 2, "six"},
           Player{"begins the second round", 5, 3, 0, "six"},
           Player{"in the second round", 5, 3, 1, "six"},
           Player{"in the third round", 5, 6, 1, "six"},
           Player{"plays what is new", 6, 3, 1, "seven"},
           Player{"has played all of it, and begun again", 7, 5, 1, "five"},
           Player{"of whose levels nothing is known", 0, 3, 1, "seven"},
       }) {
    SCOPED_TRACE(player.who);
    Save() = {};
    for (size_t i = 0; i < player.played; ++i)
      Save().LevelsProgress[Names[i]] = CommonLevelSaveInfo::CompletedDefault();
    Save().CompletedLevelsCount.SetValue(70);
    Save().CurrentLocationIndex = player.location;
    Save().CurrentLocationLevelIndex = player.level;
    for (int start = 1; start <= 2; ++start) {
      StartAgain("Grown");
      Create();
      EXPECT_EQ(Provider().CurrentLevel()->Name(), player.next) << "at start " << start;
      EXPECT_EQ(Provider().CurrentLevel()->LevelIndex(), 70);
    }
  }
}

TEST_F(LevelProviderTest, AnAttemptThatTheProgramLeftIsReportedAtTheNextStart) {
  Create();
  Play(4);
  StartAgain();
  Create();
  EXPECT_EQ(Sent("result"), Words{"level_finish leave"});
  EXPECT_EQ(Save().BattlesCount.Value(), 1);
  Play(1);
  Provider().FinishLevel(false);
  EXPECT_EQ(Shown(Provider().ProgressForLevel("one")), "0 1s, 5s in 2");
  StartAgain();
  Create();
  EXPECT_EQ(Sent("result"), Words());
}

TEST_F(LevelProviderTest, ALeftAttemptBelongsToTheLevelThatWasLeft) {
  const auto play = [](const char* name) {  // as a day of the calendar
    auto info = CommonCreateLevelInfo::Default();
    const auto found = Provider().Config().LevelInfoByName(name);
    info->LocationInfo = found.Location;
    info->LevelInfo = found.Level;
    info->IsLevelReplay = true;
    Provider().CreateLevel(info);
    Play(4);
  };
  play("three");
  StartAgain();
  Create();
  EXPECT_EQ(Sent("level_name"), Words{"level_finish three"});
  EXPECT_EQ(Shown(Provider().ProgressForLevel("three")), "0 4s, 4s in 1");
  EXPECT_EQ(Shown(Provider().ProgressForLevel("one")), "0 0s, 0s in 0");
  play("two");
  StartAgain();
  Create();
  EXPECT_EQ(Sent("level_start_num"), Words{"level_finish 1"});
}

TEST_F(LevelProviderTest, ARestartReportsTheAttemptAndItsEnd) {
  Create();
  Play(1);
  Provider().RestartLevel();
  EXPECT_EQ(Sent("result"), (Words{"level_start", "level_finish restart", "level_finish lose"}));
  EXPECT_EQ(Provider().CurrentLevel()->Name(), "one");
  EXPECT_FALSE(Provider().IsLevelStarted.Value());
}

TEST_F(LevelProviderTest, ALevelThatWasNeverStartedEndsWithoutAWord) {
  Create();
  Create();
  EXPECT_EQ(Sent("result"), Words());
  EXPECT_EQ(Save().BattlesCount.Value(), 0);
}

TEST_F(LevelProviderTest, OfTwoLevelsAskedForAtOnceTheLastOneStays) {
  Provider().CreateLevelAsync({});
  Create();
  const Ref<CommonLevel> level = Provider().CurrentLevel();
  RunFrames(10);
  EXPECT_EQ(Provider().CurrentLevel(), level.Get());
}

TEST_F(LevelProviderTest, AReplayLeadsNoFurther) {
  auto info = CommonCreateLevelInfo::Default();
  const auto found = Provider().Config().LevelInfoByName("three");
  info->LocationInfo = found.Location;
  info->LevelInfo = found.Level;
  info->IsLevelReplay = true;
  Provider().CreateLevel(info);
  EXPECT_EQ(Provider().CurrentLevel()->LevelIndex(), 2);
  Play(1);
  Provider().FinishLevel(true);
  EXPECT_EQ(Save().CurrentLocationLevelIndex, 0);
  EXPECT_EQ(Save().FullCompletedLevelsCount(), 0);
  EXPECT_TRUE(Provider().IsLevelComplete("three"));
}

TEST_F(LevelProviderTest, NormalLocationsRepeatAndLoopsAreCounted) {
  std::string names, loops;
  for (int i = 0; i < 6; ++i) {
    Create();
    names += Provider().CurrentLevel()->Name() + " ";
    loops += std::to_string(Save().LastLevelAnalyticsInfo.LevelLoop);
    Play(0);
    Provider().FinishLevel(true);
  }
  EXPECT_EQ(names, "one two three two three two ");
  EXPECT_EQ(loops, "111223");
}

TEST_F(LevelProviderTest, WhatOlderVersionsCountedIsTakenOverOnce) {
  auto& old = *CorvanelSave::Instance().GetData<CommonStatisticsManagerData>();
  old.LevelsProgress["one"] = CommonLevelSaveInfo::CompletedDefault();
  old.CompletedLevelsCount.SetValue(7);
  CorvanelSave::Instance().GetData<LevelsSaveDataMain>()->Datas.erase(LevelsSaveDataMain::DefaultLevelKey);
  EXPECT_EQ(Levels().GetProviderSave("default").CompletedLevelsCount.Value(), 7);
  EXPECT_TRUE(Levels().GetProviderSave("default").LevelsProgress["one"].IsCompleted);
  EXPECT_EQ(old.CompletedLevelsCount.Value(), 0);
}

TEST_F(LevelProviderTest, LateExtensionsCatchUp) {
  Create();
  CommonLevel& level = *Provider().CurrentLevel();
  std::string early, late;
  NotingExt first(early), second(late);
  level.Exts().AddExt(first);
  Provider().StartLevel();
  level.Exts().AddExt(second);
  Provider().FinishLevel(true);
  Provider().DestroyCurrentLevel();
  EXPECT_EQ(early, "create setup initialize post start finish dispose ");
  EXPECT_EQ(late, early);
}

TEST_F(LevelProviderTest, NumbersLeadToLevels) {
  const auto& settings = Assets::Load<CommonLocationsSettings>("Many");
  EXPECT_EQ(settings.LevelsCount(), 12);
  for (const auto& [number, wanted] :
       std::map<int, int>{{1, 1}, {12, 12}, {13, 0}, {15, 1}, {0, 0}, {-3, 3}, {28, 0}}) {
    const auto found = settings.LevelInfoByNumber(number);
    EXPECT_EQ(found ? found.Level->Number : 0, wanted) << number;
    if (found) EXPECT_EQ(settings.LevelNumber(found.Location, found.Level), wanted);
  }
  EXPECT_EQ(settings.LocationInfos()[0]->LevelByIndex(-1)->Index, 1);
}

}  // namespace
