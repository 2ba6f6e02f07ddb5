#include "engine/ui/RectTransform.h"
#include "resources/rewards/RewardSO.h"
#include "screens/conditions/ConditionComponents.h"
#include "tests/services/ServicesTest.h"
#include "tutorials/CommonTutorialController.h"
#include "tutorials/conditions/TutorialConditions.h"

using namespace game;

namespace {

/// Begins with its first step.
class PlainTutorialExt : public TutorialExt {
  FIELDS(PlainTutorialExt, TutorialExt)
 protected:
  void CalculateStep() override { SetStep(0); }
};
REGISTER(PlainTutorialExt)

class TutorialsTest : public ServicesTest {
 protected:
  TutorialsTest() {
    const char* lesson =
        R"({{ "class": "CommonTutorialConfig", "Key": "{0}", "Type": "{1}", "Template": "ui/tutorial/Pointer",
      "UiInfos": [{{"AnalyticsName": "{0}_1"}}, {{"AnalyticsName": "{0}_2"}}],
      "ActivateConditions": [{{"class": "CurrencyBalanceCondition", "currency": "rewards/Coins", "balanceRange": [{2}, 1000]}}] }})";
    Write("first.json", fmt::format(fmt::runtime(lesson), "first", "Default", 0));
    Write("second.json", fmt::format(fmt::runtime(lesson), "second", "Default", 200));
    Write("short.json", fmt::format(fmt::runtime(lesson), "short", "Skippable", 0));
    Write("level.json", R"({ "CommonTutorialController": { "exts": [
        {"class": "PlainTutorialExt", "tutorial": "first"}, {"class": "PlainTutorialExt", "tutorial": "second"}] } })");
    Write("waiting.json", R"({ "CommonConditionManualComponent": { "conditions": [
        {"class": "TutorialExtActiveCondition", "tutorialType": "PlainTutorialExt"}] } })");
    Start();
  }
  static CommonTutorialManager& Lessons() { return CommonTutorialManager::Instance(); }
  static CommonTutorialConfig& Config(const char* name) { return Assets::Load<CommonTutorialConfig>(name); }
  static bool IsShown(const char* name) { return Lessons().IsCurrent(Config(name)); }
  static CommonTutorialController& MakeLevel() {
    auto& level = *Instantiate(Assets::Load<SceneObject>("level")).Get<CommonTutorialController>();
    level.InitializeTutorial({});
    return level;
  }
};

TEST_F(TutorialsTest, ALessonIsHadOnceAndItsStepsAreReportedOnce) {
  CommonTutorialController* level = &MakeLevel();
  RunFrames(2);
  ASSERT_TRUE(IsShown("first"));
  level->Exts()[0]->SetStep(1);

  // Killed in the middle it begins again; a step that was reported is not reported anew.
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();
  level = &MakeLevel();
  RunFrames(2);
  ASSERT_TRUE(IsShown("first"));
  level->Exts()[0]->SetStep(1);
  level->Exts()[0]->CompleteAndHide();
  EXPECT_EQ(Sent("step_name"), (Words{"tutorial 02_first_2"}));
  EXPECT_EQ(level->Exts()[1]->AnalyticsStepIndex, 3);

  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();
  EXPECT_TRUE(MakeLevel().Exts()[0]->IsCompleted());
  EXPECT_FALSE(Lessons().IsTutorialInProgress.Value());
}

TEST_F(TutorialsTest, TheNextOneWaitsForItsConditionsAndItsTurn) {
  CommonTutorialController& level = MakeLevel();
  RunFrames(2);
  EXPECT_FALSE(level.Exts()[1]->IsTutorialActivated()) << "100 coins are too few";
  Assets::Load<RewardSO>("rewards/Coins").CollectValue(150, {});
  RunFrames(2);
  EXPECT_TRUE(level.Exts()[1]->IsTutorialActivated());
  EXPECT_TRUE(IsShown("first"));
  level.Exts()[0]->CompleteAndHide();
  RunFrames(60);
  EXPECT_TRUE(IsShown("second"));
  EXPECT_EQ(level.Exts()[1]->Step(), 0);
  level.DisposeTutorial();
  RunFrames(60);
  EXPECT_FALSE(Lessons().IsTutorialInProgress.Value());
  EXPECT_TRUE(Lessons().GetTutorialAvailable(Config("second"))) << "a level that ends completes nothing";
}

TEST_F(TutorialsTest, AShortOneGivesWay) {
  Lessons().TryShowTutorial(Config("short"), {});
  ASSERT_TRUE(IsShown("short"));
  Lessons().TryShowTutorial(Config("first"), {});
  EXPECT_TRUE(IsShown("first"));
  RunFrames(60);
  EXPECT_TRUE(IsShown("first")) << "the end of the other one's popup is not its own";
  EXPECT_FALSE(Lessons().GetTutorialAvailable(Config("short")));
  EXPECT_FALSE(Lessons().TryShowTutorial(Config("short"), {}));
}

TEST_F(TutorialsTest, WhatWaitsForALessonsMomentIsThereOnlyWhileItLasts) {
  SceneObject& waiting = Instantiate(Assets::Load<SceneObject>("waiting"));
  waiting.Get<CommonConditionManualComponent>()->Initialize();
  EXPECT_FALSE(waiting.IsActiveSelf());
  CommonTutorialController& level = MakeLevel();
  RunFrames(2);
  EXPECT_TRUE(waiting.IsActiveSelf());
  level.DisposeTutorial();
  EXPECT_FALSE(waiting.IsActiveSelf());
}

}  // namespace
