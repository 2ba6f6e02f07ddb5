/*
 * Runs the start of a game from end to end: a loading scene, weighted tasks, and a main scene that
 * gets launched. The fixture writes prefabs, task lists and scenes as JSON content; each test then
 * loads a scene, lets frames pass and checks which entry points exist and whether the main one is
 * launched. The list "First" belongs to the loading scene and "Second" to the main scene, so the
 * progress is put together from two parts.
 */
#include "core/loading/GameInitializeEntities.h"
#include "flow/GameManager.h"
#include "flow/LoadingGameEntryPoint.h"
#include "flow/MainGameEntryPoint.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

/// A game that consists of its start: a loading scene with three tasks and a main scene with two.
class StartTest : public ContentTest {
 protected:
  StartTest() {
    Preferences::OfGame().DeleteAll();
    Write("Prefabs/ScreensManager.json", R"({ "name": "ScreensManager", "ScreensManager": {} })");
    // The weights add up to 4 in both lists: 1 + 1 + 2 in "First" and 3 + 1 in "Second". Within a
    // list the delays rise, so the tasks end in the order in which they are listed.
    WriteTask("one", 1, 50);
    WriteTask("two", 1, 100);
    WriteTask("three", 2, 150);
    WriteTask("four", 3, 50);
    WriteTask("five", 1, 100);
    Write("First.json", R"({ "class": "GameInitializeSettings", "initializeEntities": ["one", "two", "three"] })");
    Write("Second.json", R"({ "class": "GameInitializeSettings", "initializeEntities": ["four", "five"] })");
    Write("scenes/Loading.json", R"({ "objects": [ { "name": "LoadingGameEntryPoint", "LoadingGameEntryPoint": {
      "initializeSettings": ["First"],
      "loadingContainers": [
        { "verification": "RestartLoadingVerificationImpl",
          "steps": ["LoadScreenLoadingStep", "MainLoadingStep", "LoadGameLoadingStep", "LaunchGameLoadingStep"] },
        { "verification": "DummyLoadingVerificationImpl",
          "steps": ["MainLoadingStep", "LoadGameLoadingStep", "LaunchGameLoadingStep"] } ] } } ] })");
    Write("scenes/Main.json", R"({ "objects": [
      { "name": "MainGameEntryPoint", "MainGameEntryPoint": { "initializeSettings": ["Second"] } } ] })");
  }
  ~StartTest() override {
    RestartManagers();
    errors.clear();  // there are no outside services
  }
  void WriteTask(const std::string& name, int weight, int milliseconds) {
    Write(name + ".json", fmt::format(R"({{ "class": "DummyGameInitializeEntity", "name": "{}", "weight": {},
                                           "dummyDelay": {} }})",
                                      name, weight, milliseconds));
  }
};

TEST_F(StartTest, TheProgressFollowsTheWeightsAndTheLoadingSceneGoes) {
  Scenes::Load("scenes/Loading");
  RunFrames(2);
  LoadingGameEntryPoint& loading = LoadingGameEntryPoint::Instance();
  EXPECT_TRUE(MainGameEntryPoint::IsFirstStart());
  Object owner;
  std::vector<float> progress;
  // Repeated values and steps of 0.0001 or less are dropped, which leaves one entry for each real
  // advance.
  loading.OnGameLoading().Add(Callback<float>(&owner, [&](float value) {
    if (progress.empty() || value > progress.back() + 0.0001f) progress.push_back(value);
  }));
  RunFrames(60);
  // The first list fills the first tenth of the progress: 1/4, 2/4 and 4/4 of 0.1.
  const std::vector<float> ofTasks = {0.025f, 0.05f, 0.1f};
  ASSERT_GE(progress.size(), 6u);
  for (size_t i = 0; i < ofTasks.size(); ++i) EXPECT_FLOAT_EQ(progress[i], ofTasks[i]);
  // The second list fills what lies above 0.2: 0.2 + 0.8 * 3/4 = 0.8 after "four", then 1 after
  // "five".
  const std::vector<float> end(progress.end() - 3, progress.end());
  EXPECT_FLOAT_EQ(end[0], 0.2f) << "the main scene is there";
  EXPECT_FLOAT_EQ(end[1], 0.8f);
  EXPECT_FLOAT_EQ(end[2], 1);

  EXPECT_TRUE(MainGameEntryPoint::Instance().IsLaunched());
  EXPECT_FALSE(MainGameEntryPoint::IsFirstStart());
  EXPECT_FALSE(LoadingGameEntryPoint::IsCreated());
  EXPECT_EQ(Scenes::Find("LoadingGameEntryPoint"), nullptr);
}

TEST_F(StartTest, ARestartWaitsForTheGameToBeThere) {
  Scenes::Load("scenes/Loading");
  // Stops as soon as the main entry point exists, so the restart is asked for early in its life.
  for (int i = 0; i < 60 && !MainGameEntryPoint::IsCreated(); ++i) RunFrames();
  GameManager::Instance();
  Object owner;
  int restarts = 0;
  // A call adds 1 if the game is launched and 100 if it is not, so a total of 1 proves a single
  // call at the right time.
  GameManager::TryRestartGame({&owner, [&] { restarts += MainGameEntryPoint::Instance().IsLaunched() ? 1 : 100; }});
  EXPECT_EQ(restarts, 0);
  RunFrames(120);
  EXPECT_EQ(restarts, 1);
  EXPECT_TRUE(MainGameEntryPoint::Instance().IsLaunched());
  EXPECT_FALSE(LoadingGameEntryPoint::IsCreated());
  EXPECT_FALSE(GameManager::IsRestart());
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(StartTest, TheMainSceneStartsByItselfToo) {
  Scenes::Load("scenes/Main");
  RunFrames(3);
  // Three frames are too few for the 100 ms of "five"; ten more are enough.
  EXPECT_FALSE(MainGameEntryPoint::Instance().IsLaunched());
  RunFrames(10);
  EXPECT_TRUE(MainGameEntryPoint::Instance().IsLaunched());
  EXPECT_FALSE(LoadingGameEntryPoint::IsCreated());
}

}  // namespace
