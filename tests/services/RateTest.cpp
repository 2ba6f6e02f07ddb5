#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelProvider.h"
#include "profile/SessionManager.h"
#include "services/rate/RateManager.h"
#include "services/rate/RatePopup.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class RateTest : public ServicesTest {
 protected:
  RateTest() {
    Start();
    SessionManager::Instance();
    Assets::Load<CommonLocationsSettings>("configs/Levels").Provider().Save().BattlesCount.SetValue(40);
  }
  static void SetPlayed(float minutes) {
    CorvanelSave::Instance().GetData<SessionManagerSaveData>()->AllTime = minutes * 60;
  }
  static bool IsAsked() {
    RateManager::Instance().TryShowRatePopup("");
    return ScreensManager::Instance().IsPopupShowed<RatePopup>();
  }
  static void Answer(std::string_view star, std::string_view button) {
    if (!star.empty()) {
      int place = star[0] - '0';
      for (Button* one : Scenes::FindAll<Button>())
        if (one->Owner().Name() == "Star" && --place == 0) one->onClick();
    }
    Click(button);
    RunFrames(60);
  }
  static Words Sent() {
    AnalyticsManager::Instance().ForceSendAllEvents();
    Words answers;
    for (const EventCollector::Event& event : EventCollector::Last()) {
      if (event.name == "mark") break;
      if (event.service == "appmetrica" && event.name == "rate_us")
        answers.push_back(fmt::format("rate_us {} {}", ValueText(*event.parameters.Find("rate_result")),
                                      ValueText(*event.parameters.Find("show_reason"))));
    }
    EventCollector::Send({"test", "mark", {}});
    return answers;
  }
};

TEST_F(RateTest, ThePlayerIsAskedUntilThereIsAnAnswer) {
  SetPlayed(59);
  EXPECT_FALSE(IsAsked());
  SetPlayed(60.1f);
  EXPECT_TRUE(IsAsked());
  EXPECT_TRUE(IsAsked()) << "still the same one";
  Answer("", "Close");
  EXPECT_EQ(Sent(), Words{"rate_us 0 first_show"});
  PassTime(335.9 * 3600);
  EXPECT_FALSE(IsAsked());
  PassTime(0.2 * 3600);
  EXPECT_TRUE(IsAsked());
  Answer("3", "Rate");
  EXPECT_EQ(Sent(), Words{"rate_us 3 repeat_show"});
  PassTime(1000 * 3600);
  EXPECT_FALSE(IsAsked());
}

TEST_F(RateTest, AStepWaitsForTheAnswer) {
  SetPlayed(61);
  const Task<> step = RateManager::Instance().ShowRateSequential()->ProcessRoutine();
  RunFrames(30);
  EXPECT_FALSE(step.IsDone());
  Answer("", "Close");
  EXPECT_TRUE(step.IsDone());
  const Task<> next = RateManager::Instance().ShowRateSequential()->ProcessRoutine();
  RunFrames(2);
  EXPECT_TRUE(next.IsDone()) << "nobody is asked";
}

}  // namespace
