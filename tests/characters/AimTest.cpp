/*
 * Plays the first fight with raw input events and checks when an aimed weapon is thrown and when
 * it stays in the hand. The fixture starts the game in a window of fixed size and passes through
 * the menu into the fight. Each test then feeds presses, moves and releases and reads the state of
 * the player and his weapon. An aim that is interrupted by a pause, a lost focus or a second
 * finger must end without a throw.
 */
#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/ThrowableWeapon.h"
#include "core/states/GameStateManager.h"
#include "engine/input/InputEvent.h"
#include "engine/platform/Screen.h"
#include "levels/fights/LevelBase.h"
#include "levels/provider/LevelsManager.h"
#include "tests/GpuTest.h"
#include "tests/services/ServicesTest.h"

using namespace game;
using enum InputEvent::Kind;

namespace {

/// The first fight of the story, with the finger on the screen.
class AimTest : public ServicesTest {
 protected:
  AimTest() {
    StartGpu();
    // The positions in the tests are points of this window, with {270, 480} as its middle. Another
    // size would need other positions.
    Screen::SetWindowSize({540, 960}, {540, 960});
    Start();
    ScreensManager::Instance().SetActiveEventSystem(true);
    for (const GameState state : {GameState::Menu, GameState::Game}) {
      GameStateManager::Instance().SetState(state);
      RunFrames(60);
    }
  }
  // Input outlives the fixture, so a button still held at the end of a test would reach into the
  // next one.
  ~AimTest() override { ClearInput(); }

  static Character& Player() { return *LevelsManager::Instance().GetCurrentLevel<LevelBase>()->Player(); }
  static bool IsThrown() {
    // The cast is to a reference, so a main weapon that is not thrown raises std::bad_cast and
    // does not count as "not thrown".
    return dynamic_cast<ThrowableWeapon&>(*Player().CharacterWeaponController()->MainWeapon()).CanDamage();
  }
  static bool IsAiming() { return Player().CharacterState() == CharacterState::Targeting; }

  // Gives each event half a second to take effect. Where two events must fall into the same frame,
  // a test calls Feed directly.
  static void Do(const InputEvent& event) {
    Feed(event);
    RunFrames(30);
  }
  // Drags from the middle by 80 in both directions. The check at the end keeps a later "not
  // aiming" from passing merely because no aim ever began.
  static void Aim() {
    Do({.kind = MousePressed, .position = {270, 480}});
    Do({.kind = MouseMoved, .position = {190, 400}});
    ASSERT_TRUE(IsAiming());
  }
  static void LetGo() { Do({.kind = MouseReleased, .position = {190, 400}}); }
  void Continue() {
    // Without a pause there is nothing to continue, and the assertion leaves this helper before
    // the click.
    ASSERT_EQ(Time::Scale(), 0) << "the pause";
    Click("Continue");
    RunFrames(60);
  }
};

}  // namespace

TEST_F(AimTest, OnlyTheFingerThatAimsThrows) {
  Do({.kind = MousePressed, .position = {270, 480}, .button = 1});
  EXPECT_FALSE(IsAiming()) << "the other button";
  Do({.kind = MouseReleased, .position = {270, 480}, .button = 1});

  Aim();
  Do({.kind = MousePressed, .position = {190, 400}, .button = 1});
  Do({.kind = MouseReleased, .position = {190, 400}, .button = 1});
  EXPECT_TRUE(IsAiming()) << "the other button meanwhile";
  LetGo();
  EXPECT_TRUE(IsThrown());
}

TEST_F(AimTest, WhoPausesOrTurnsAwayKeepsHisWeapon) {
  Aim();
  Do({.kind = KeyPressed, .key = {.key = Key::Escape}});
  Do({.kind = KeyReleased, .key = {.key = Key::Escape}});
  LetGo();
  Continue();
  EXPECT_FALSE(IsThrown() || IsAiming()) << "let go in the pause";

  Aim();
  Do({.kind = Focused, .isFocused = false});
  EXPECT_FALSE(IsThrown() || IsAiming()) << "another window came up";
  LetGo();
  // isFocused is left at its default here, and the event stands for the focus coming back.
  Do({.kind = Focused});
  Continue();
  EXPECT_FALSE(IsThrown() || IsAiming());

  Aim();
  Feed({.kind = Focused, .isFocused = false});  // minimised: all of it is seen in the first frame afterwards
  ReleaseAllInput();
  Do({.kind = Focused});
  Continue();
  EXPECT_FALSE(IsThrown() || IsAiming()) << "minimised";

  // After three interruptions an ordinary aim must still end in a throw, which shows that the
  // weapon was kept and no input is stuck.
  Aim();
  LetGo();
  EXPECT_TRUE(IsThrown());
}

TEST_F(AimTest, ASecondFingerPausesButDoesNotAim) {
  const auto touch = [](InputEvent::Kind kind, int64_t finger, const glm::vec2& at) {
    Do({.kind = kind, .position = at, .finger = finger});
  };
  touch(TouchBegan, 1, {270, 480});
  touch(TouchMoved, 1, {190, 400});
  ASSERT_TRUE(IsAiming());
  // This touch near the corner pauses the game, as Continue checks below. Both fingers are then
  // lifted during the pause.
  touch(TouchBegan, 2, {505, 920});
  touch(TouchEnded, 2, {505, 920});
  touch(TouchEnded, 1, {190, 400});
  Continue();
  EXPECT_FALSE(IsThrown() || IsAiming()) << "let go in the pause";

  touch(TouchBegan, 1, {270, 480});
  touch(TouchMoved, 1, {190, 400});
  touch(TouchBegan, 2, {400, 300});
  touch(TouchMoved, 2, {100, 300});
  EXPECT_TRUE(IsAiming());
  touch(TouchEnded, 1, {190, 400});
  EXPECT_TRUE(IsThrown());
  touch(TouchEnded, 2, {100, 300});
  // Time enough for the throw to pass, so an aim begun by the second finger would show by now.
  RunFrames(120);
  EXPECT_FALSE(IsAiming()) << "the finger that came second begins nothing";
}
