#include <SDL2/SDL.h>

#include "engine/input/InputEvent.h"
#include "engine/platform/PadEvents.h"
#include "engine/platform/Screen.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class InputTest : public EngineTest {
 protected:
  InputTest() { Screen::SetWindowSize({540, 960}, {540, 960}); }
  ~InputTest() override { ClearInput(); }
};

TEST_F(InputTest, MouseIsATouchAndAQuickTapTakesTwoFrames) {
  Feed({.kind = InputEvent::Kind::MousePressed, .position = {100, 200}});
  Feed({.kind = InputEvent::Kind::MouseReleased, .position = {110, 200}});
  RunFrames();
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Began);
  EXPECT_TRUE(Input::IsMouseDown(0));
  EXPECT_FALSE(Input::IsMouseUp(0));
  RunFrames();
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Ended);
  EXPECT_EQ(Input::Touches()[0].delta, glm::vec2(10, 0));
  EXPECT_TRUE(Input::IsMouseUp(0));
  RunFrames();
  EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, AQuickTapOfAFingerTakesTwoFramesToo) {
  Feed({.kind = InputEvent::Kind::TouchBegan, .position = {1, 1}, .finger = 7});
  Feed({.kind = InputEvent::Kind::TouchEnded, .position = {1, 1}, .finger = 7});
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
    RunFrames();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, phase);
  }
}

TEST_F(InputTest, SecondFingerCountsOnlyWithMultitouch) {
  for (const bool several : {true, false}) {
    Input::SetMultitouch(several);
    Feed({.kind = InputEvent::Kind::TouchBegan, .position = {1, 1}, .finger = 7});
    Feed({.kind = InputEvent::Kind::TouchBegan, .position = {2, 2}, .finger = 8});
    RunFrames();
    EXPECT_EQ(Input::Touches().size(), several ? 2u : 1u);
    ReleaseAllInput();
    RunFrames(2);
    EXPECT_TRUE(Input::Touches().empty());
  }
}

TEST_F(InputTest, PressBesideTheGameIsNone) {
  Screen::SetWindowSize({1920, 960}, {1920, 1080});
  Feed({.kind = InputEvent::Kind::MousePressed, .position = Screen::FromWindow({10, 500})});
  RunFrames();
  EXPECT_TRUE(Input::Touches().empty());
  EXPECT_FALSE(Input::IsMouseDown(0));
}

TEST_F(InputTest, KeysMoveAxesAndPressButtons) {
  Feed({.kind = InputEvent::Kind::KeyPressed, .key = {.key = Key::Left}});
  Feed({.kind = InputEvent::Kind::KeyPressed, .key = {.key = Key::Escape}});
  RunFrames();
  EXPECT_EQ(Input::RawAxis("Horizontal"), -1);
  EXPECT_TRUE(Input::IsButtonDown("Horizontal"));
  EXPECT_TRUE(Input::IsButtonDown("Cancel"));
  EXPECT_TRUE(Input::IsBackDown());
  RunFrames();
  EXPECT_EQ(Input::RawAxis("Horizontal"), -1);
  EXPECT_FALSE(Input::IsBackDown());

  for (const auto kind : {InputEvent::Kind::KeyReleased, InputEvent::Kind::KeyPressed, InputEvent::Kind::KeyReleased})
    Feed({.kind = kind, .key = {.key = Key::Left}});
  RunFrames();
  EXPECT_EQ(Input::RawAxis("Horizontal"), -1) << "pressed and released between two frames";
  RunFrames();
  EXPECT_EQ(Input::RawAxis("Horizontal"), 0);
}

TEST(ScreenTest, IsUprightInEveryWindow) {
  struct Case {
    glm::ivec2 window, size, corner;
  };
  for (const Case& one : {Case{{540, 960}, {540, 960}, {0, 0}},        // a phone
                          Case{{1920, 1080}, {810, 1080}, {555, 0}},   // a monitor
                          Case{{600, 800}, {600, 800}, {0, 0}},        // as wide as allowed
                          Case{{300, 1000}, {300, 700}, {0, 150}}}) {  // narrower than allowed
    Screen::SetWindowSize(one.window, one.window);
    EXPECT_EQ(Screen::Size(), one.size);
    EXPECT_EQ(Screen::CornerInWindow(), one.corner);
    const glm::vec2 corner = Screen::ToWindow({0, 0});
    EXPECT_EQ(corner, glm::vec2(one.corner.x, one.window.y - one.corner.y));
    EXPECT_EQ(Screen::FromWindow(corner), glm::vec2(0));
  }
  Screen::SetWindowSize({540, 960}, {540, 960});
}

TEST_F(InputTest, PadsActAsKeys) {
  const auto push = [](int16_t value) {
    SDL_Event event{};
    event.type = SDL_CONTROLLERAXISMOTION;
    event.caxis.axis = SDL_CONTROLLER_AXIS_LEFTY;
    event.caxis.value = value;
    FeedFromPad(event);
    RunFrames();
    return Input::RawAxis("Vertical");
  };
  EXPECT_EQ(push(-9000), 0) << "a worn stick";
  EXPECT_EQ(push(-30000), 1) << "away from the player is up";
  EXPECT_EQ(push(30000), -1);
  EXPECT_EQ(push(0), 0);

  SDL_Event event{};
  event.type = SDL_CONTROLLERBUTTONDOWN;
  event.cbutton.button = SDL_CONTROLLER_BUTTON_A;
  FeedFromPad(event);
  RunFrames();
  EXPECT_TRUE(Input::IsButtonDown("Submit"));
}

}  // namespace
