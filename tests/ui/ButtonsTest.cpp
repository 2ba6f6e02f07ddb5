#include "engine/loop/Time.h"
#include "engine/ui/controls/Button.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/ScreenComponentCaller.h"
#include "ui/buttons/Buttons.h"
#include "ui/pointer/UiPointerComponents.h"

using namespace game;

namespace {

std::vector<std::string> notes;

class NotingButton : public ButtonBase {
  FIELDS(NotingButton, ButtonBase)
 protected:
  void Click() override { notes.push_back("click"); }
};
REGISTER(NotingButton)

class ButtonsTest : public WidgetsTest {
 protected:
  ButtonsTest() { notes.clear(); }
  SceneObject& MakeButton(const std::string& components) {
    return Make(R"({ "name": "button", "rect": {}, "Box": {}, )" + components + " }");
  }
  /// As its screen does.
  template <class T>
  static T& Show(SceneObject& object) {
    T& component = *object.Get<T>();
    static_cast<IScreenComponentCreate&>(component).Create(nullptr);
    component.Show();
    return component;
  }
  Callback<> Note(std::string text) {
    return {&owner, [text] { notes.push_back(text); }};
  }
  static std::vector<std::string> Take() { return std::exchange(notes, {}); }
  using Notes = std::vector<std::string>;
};

TEST_F(ButtonsTest, AClickIsToldBeforeAndAfterItsAction) {
  auto& button = Show<NotingButton>(MakeButton(R"("Button": {}, "NotingButton": {})"));
  button.OnClickedEvent.Add(Note("after"));
  button.OnPreClickEvent.Add(Note("before"));
  const Notes whole{"before", "click", "after"};
  Click({540, 960});
  EXPECT_EQ(Take(), whole);
  button.SimulateButtonClick();
  EXPECT_EQ(Take(), whole);

  button.Hide();
  button.Button()->onClick.Add(Note("somebody else"));
  Click({540, 960});
  button.SimulateButtonClick();
  EXPECT_EQ(Take(), Notes(2, "somebody else")) << "hidden";
  button.SimulateThisClick();
  EXPECT_EQ(Take(), whole);
}

TEST_F(ButtonsTest, ATapIsHeardAlsoWhenItEndsItsScreen) {
  SceneObject& object = MakeButton(R"("Button": {}, "ImpactScriptableButton": {})");
  auto& heard = *object.Get<ImpactScriptableButton>();
  heard.OnClickedEvent.Add(Note("heard"));
  ScreenComponentCaller caller;
  caller.SetRoot(&object);
  caller.CheckState(ScreenComponentCaller::State::Created, nullptr);
  heard.Button()->onClick.Add(&owner, [&] { caller.Hide(); });  // as what closes a popup, before the others show
  for (int i = 0; i < 2; ++i) {
    caller.Show(nullptr);
    Click({540, 960});
    EXPECT_EQ(Take(), Notes{"heard"});
  }
}

TEST_F(ButtonsTest, ThatOfATransitionIsLockedForAMomentOfGameTime) {
  auto& button = Show<ChangeGameStateWithTransitionButton>(
      MakeButton(R"("Button": {}, "ChangeGameStateWithTransitionButton": { "turnOnInteractableInTime": 0.5 })"));
  const auto isFree = [&] { return button.Button()->IsInteractable(); };
  Time::SetScale(0);
  RunFrames(60);
  EXPECT_FALSE(isFree()) << "while the game stands still";
  Time::SetScale(1);
  RunFrames(20);
  button.Hide();
  RunFrames(60);
  EXPECT_FALSE(isFree()) << "hidden before its time";
  button.Show();
  RunFrames(25);
  EXPECT_FALSE(isFree()) << "shown again it waits the whole time";
  RunFrames(10);
  EXPECT_TRUE(isFree());
}

TEST_F(ButtonsTest, AHeldOneClicksAgainAndAgain) {
  SceneObject& object = MakeButton(R"("Button": {}, "ButtonListener": {},
    "HoldButtonComponent": { "buttonListeners": ["#button"], "button": "#button", "holdCooldownCurve": [[0, 0.1]] })");
  auto& hold = Show<HoldButtonComponent>(object);
  object.Get<Button>()->onClick.Add(Note("click"));
  const auto clicksAfter = [](int hundredths) {
    RunFrames(hundredths, 0.01);
    return Take().size();
  };
  Press({540, 960});
  EXPECT_EQ(clicksAfter(45), 0);
  EXPECT_EQ(clicksAfter(8), 1);
  EXPECT_EQ(clicksAfter(33), 3);
  object.Get<Button>()->SetInteractable(false);
  EXPECT_EQ(clicksAfter(33), 0);
  object.Get<Button>()->SetInteractable(true);
  hold.Hide();
  EXPECT_EQ(clicksAfter(100), 0) << "a hidden one is no longer held";
}

TEST_F(ButtonsTest, AHighlightOverNothingIsPressedLikeAnyOther) {
  SceneObject& object = MakeButton(R"("PenetrationButtonListener": {})");
  auto& listener = *object.Get<ButtonListener>();
  listener.EventPointerUp.Add(Note("up"));
  listener.EventPointerClick.Add(Note("click"));
  Click({540, 960});
  EXPECT_EQ(Take(), (Notes{"up", "click"}));
}

}  // namespace
