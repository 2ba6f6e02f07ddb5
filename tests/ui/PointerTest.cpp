#include "engine/ui/controls/Button.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/buttons/Buttons.h"
#include "ui/input/InputStick.h"
#include "ui/pointer/DisplayPointerUtils.h"
#include "ui/pointer/DynamicScaleComponent.h"

using namespace game;
using enum InputEvent::Kind;

namespace {

class DragTest : public WidgetsTest {
 protected:
  CommonInputReader& MakeReader(const std::string& fields = "") {
    auto& reader = *Make(R"({ "name": "area", "rect": { "anchors": "Fill", "size": [0, 0] }, "Box": {},
      "ButtonPointerListener": { "downKey": "down", "upKey": "up" },
      "CommonInputReader": { "downEventKey": "down", "upEventKey": "up")" +
                         fields + " } }")
                        .Get<CommonInputReader>();
    reader.OnPointerDownEvent.Add(&owner, [this](const glm::vec2& at) { Note("down {} {}", at.x, at.y); });
    reader.OnPointerUpEvent.Add(&owner, [this] { Note("up"); });
    reader.OnDrag.Add(&owner, [this](const NewInputInfo& info) { last = info; });
    reader.Initialize();
    return reader;
  }
  template <class... A>
  void Note(fmt::format_string<A...> format, A&&... values) {
    notes.push_back(fmt::format(format, std::forward<A>(values)...));
  }
  std::vector<std::string> Take() { return std::exchange(notes, {}); }

  using Notes = std::vector<std::string>;
  Notes notes;
  NewInputInfo last;
};

TEST_F(DragTest, OneFingerAtATime) {
  CommonInputReader& reader = MakeReader();
  Touch(TouchBegan, 1, {100, 100});
  Touch(TouchBegan, 2, {500, 500});
  Touch(TouchMoved, 1, {100, 400});
  RunFrames(2);
  EXPECT_EQ(Take(), Notes{"down 100 100"});
  EXPECT_EQ(last.FullOffset, glm::vec2(0, 300));
  EXPECT_EQ(last.Direction, glm::vec2(0, 1));
  EXPECT_LT(last.RealDelta.y, 300) << "the followed point has begun to move";
  Touch(TouchEnded, 2, {500, 500});
  EXPECT_EQ(Take(), Notes{"up"}) << "any finger ends the drag";
  EXPECT_FALSE(reader.IsPressed());
  Touch(TouchEnded, 1, {100, 400});
  EXPECT_EQ(Take(), Notes{});
}

TEST_F(DragTest, TheNextFingerTakesOver) {
  MakeReader(R"(, "useOnlyOneTap": false)");
  Touch(TouchBegan, 1, {100, 100});
  Touch(TouchBegan, 2, {500, 500});
  Touch(TouchMoved, 2, {500, 700});
  Touch(TouchEnded, 1, {100, 100});
  EXPECT_EQ(Take(), (Notes{"down 100 100", "up", "down 500 700"}));
  Touch(TouchMoved, 2, {600, 700});
  RunFrames(2);
  EXPECT_EQ(last.FullOffset, glm::vec2(100, 0));
}

TEST_F(DragTest, GoesOnAfterAPauseWhileItsFingerIsDown) {
  CommonInputReader& reader = MakeReader();
  Touch(TouchBegan, 1, {100, 100});
  reader.Dispose();
  reader.Dispose();
  Touch(TouchMoved, 1, {100, 200});
  reader.Initialize();
  EXPECT_EQ(Take(), (Notes{"down 100 100", "up", "down 100 100"}));
  RunFrames(2);
  EXPECT_EQ(last.FullOffset, glm::vec2(0, 100));

  reader.Dispose();
  Touch(TouchEnded, 1, {100, 200});
  reader.Initialize();
  EXPECT_EQ(Take(), Notes{"up"}) << "nobody holds it any more";

  Touch(TouchBegan, 1, {100, 100});
  reader.Dispose();
  Touch(TouchEnded, 1, {100, 100});
  Touch(TouchBegan, 1, {300, 300});
  reader.Initialize();
  EXPECT_EQ(Take(), (Notes{"down 100 100", "up"})) << "another press";
}

TEST_F(DragTest, AStickComesToTheFingerAndGoesHome) {
  AddScreensManager();
  CommonInputReader& reader = MakeReader();
  reader.Dispose();
  SceneObject& stick = Make(R"({ "name": "stick", "rect": { "anchors": "BottomLeft", "size": [200, 200] },
    "CommonInputUiElementDrag": { "stick": "#knob", "backgroundImage": "#stick" }, "Image": { "raycastTarget": false },
    "CommonInputUiControllerFloatingFixed": { "inputUiElement": "#stick", "inputReader": "#reader" },
    "children": [{ "name": "knob", "rect": {} },
      { "name": "reader", "CommonInputReader": { "downEventKey": "down", "upEventKey": "up" } }] })");
  const glm::vec3 home = stick.GetTransform().Position();
  const Transform& knob = stick.Child(0)->GetTransform();
  IScreenComponent& controller = *stick.Get<IScreenComponent>();
  controller.IScreenComponentCreate::Create(nullptr);
  controller.Show();
  Touch(TouchBegan, 1, {700, 900});
  EXPECT_LT(glm::distance(glm::vec2(stick.GetTransform().Position()), {700, 900}), 0.01f);
  Touch(TouchMoved, 1, {700, 950});
  RunFrames(2);
  EXPECT_EQ(knob.LocalPosition(), glm::vec3(0, 50, 0));
  Touch(TouchMoved, 1, {100, 900});
  RunFrames(2);
  EXPECT_EQ(knob.LocalPosition(), glm::vec3(-100, 0, 0)) << "no farther than its pad";
  Touch(TouchEnded, 1, {100, 900});
  EXPECT_LT(glm::distance(stick.GetTransform().Position(), home), 0.01f);
  EXPECT_EQ(knob.LocalPosition(), glm::vec3(0));
  controller.Hide();
}

TEST_F(WidgetsTest, WhatShrinksKeepsItsTouchArea) {
  SceneObject& button =
      Make(R"({ "name": "button", "rect": { "size": [200, 100] }, "Box": {}, "DynamicScaleComponent": {} })");
  const glm::vec2 edge{540 + 99, 960};
  EXPECT_EQ(HitsAt(edge), "button");
  button.Get<DynamicScaleComponent>()->SetScale(0.5f);
  EXPECT_EQ(HitsAt(edge), "button");
  EXPECT_EQ(HitsAt({540 + 101, 960}), "");
}

TEST_F(WidgetsTest, AHighlightLetsTheClickThrough) {
  Make(R"({ "name": "button", "rect": { "size": [200, 100] }, "Box": {}, "Button": {} })");
  SceneObject& highlight =
      Make(R"({ "name": "highlight", "rect": { "size": [400, 400] }, "Box": {}, "PenetrationButtonListener": {},
               "children": [{ "name": "word", "rect": { "size": [100, 100] }, "Box": {} }] })");
  int clicks = 0, presses = 0;
  canvas->Owner().Child(0)->Get<Button>()->onClick.Add(&owner, [&] { ++clicks; });
  highlight.Get<PenetrationButtonListener>()->EventPointerClick.Add(&owner, [&] { ++presses; });
  Click({540, 960});
  Click({540, 960});
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(presses, 2);
  EXPECT_EQ(HitsAt({540, 960}), "word highlight button") << "it can be touched again";
}

TEST(DisplayPointerTest, APointerOnAnotherDisplayIsFoundThere) {
  // The game stands in the middle of a full screen; beside that one is a smaller display, a little lower.
  Screen::SetWindowSize({1920, 1080}, {1920, 1080});
  Screen::SetDisplays({{0, 0, 1920, 1080}, {1920, 100, 1280, 1024}});
  const struct {
    const char* place;
    glm::vec2 inWindow;  // Y down
    glm::vec3 found;
  } cases[] = {
      {"in the game", {955, 80}, {400, 1000, 0}},
      {"beside the game", {5, 80}, {-550, 1000, 0}},
      {"on the other display", {2000, 1104}, {80, 20, 1}},
      {"above the other display", {2000, 50}, {1445, 1030, 0}},
  };
  for (const auto& one : cases) {
    PointerEvent event;
    event.position = Screen::FromWindow(one.inWindow);
    EXPECT_EQ(DisplayPointerUtils::PointerPositionForRaycast(event), one.found) << one.place;
    glm::vec2 dragged{0};
    EXPECT_EQ(DisplayPointerUtils::PointerPositionForDrag(event, dragged), one.found.z == 0) << one.place;
  }
  Screen::SetDisplays({});
}

}  // namespace
