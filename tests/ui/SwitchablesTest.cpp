#include "engine/ui/CanvasGroup.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/chain/AnimatedScreenControlElement.h"
#include "ui/input/CommonInputReader.h"
#include "ui/switchables/SwitchableUiDynamicElement.h"
#include "ui/switchables/SwitchablesByInput.h"

using namespace game;
using enum InputEvent::Kind;

namespace {

struct Look {
  const char* name;
  const char* json;  // of the root, with a switchable; what it changes is called "thing"
  std::string (*read)(SceneObject& thing);
  const char *on, *off;
};
class LookTest : public WidgetsTest, public testing::WithParamInterface<Look> {};

TEST_P(LookTest, IsAppliedAndTakenBack) {
  SceneObject& root = Make(GetParam().json);
  SceneObject& thing = *root.FindChild("thing");
  for (const bool isOn : {true, false, true}) {
    root.Get<SwitchableUiElementBase>()->SwitchActivity(isOn);
    EXPECT_EQ(GetParam().read(thing), isOn ? GetParam().on : GetParam().off);
  }
}

INSTANTIATE_TEST_SUITE_P(
    , LookTest,
    testing::Values(
        Look{"Objects", R"({ "SwitchableUiObjectElement": { "objectsSwitcher": { "enabledObjects": ["#thing"] } },
               "children": [{ "name": "thing" }] })",
             Activity, "there", "gone"},
        Look{
            "Inverted",
            R"({ "SwitchableUiObjectElement": { "isInverse": true, "objectsSwitcher": { "enabledObjects": ["#thing"] } },
               "children": [{ "name": "thing" }] })",
            Activity, "gone", "there"},
        Look{"InvertedInAGroup",
             R"({ "SwitchableUiGroupElement": { "switchableUiElements": ["#other"] }, "children": [{ "name": "thing" },
               { "name": "other", "SwitchableUiObjectElement": { "isInverse": true, "objectsSwitcher": { "disabledObjects": ["#thing"] } } }] })",
             Activity, "there", "gone"},
        Look{"OnlyTheNamedParts",
             R"({ "RectSwitchableUiElement": { "rect": "#thing", "type": "AnchoredPosition|SizeDelta",
               "enableAnchoredPosition": [1, 2], "enableSizeDelta": [3, 4], "enablePivot": [1, 1] },
               "children": [{ "name": "thing", "rect": {} }] })",
             [](SceneObject& thing) {
               const RectTransform& rect = *RectOf(thing);
               return fmt::format("{} {} {}", rect.AnchoredPosition().x, rect.SizeDelta().y, rect.Pivot().x);
             },
             "1 4 0.5", "0 0 0.5"},
        Look{"ComponentsByName",
             R"({ "SwitchableUiBehaviourElement": { "behaviours": ["#thing:Box"] },
               "children": [{ "name": "thing", "rect": {}, "Box": {} }] })",
             [](SceneObject& thing) { return std::string(thing.Get<Box>()->IsEnabled() ? "drawn" : "hidden"); },
             "drawn", "hidden"},
        Look{"TwoSayWhetherItIsThere",
             R"({ "SwitchableComplexUiElement": { "key": "mine", "enabledObjects": ["#thing"] },
               "children": [{ "name": "thing", "ComplexTransform": {} }] })",
             Activity, "there", "gone"}),
    [](const auto& test) { return test.param.name; });

/// A sign that goes while a finger is down, switched by such an element.
std::string SignAndSwitcher(std::string_view element, int delayToShow) {
  return fmt::format(R"({{ "name": "area", "rect": {{ "anchors": "Fill", "size": [0, 0] }}, "Box": {{}},
    "ButtonPointerListener": {{ "downKey": "down", "upKey": "up" }}, "CommonInputReader": {{ "downEventKey": "down", "upEventKey": "up" }},
    "SwitchableUiObjectElement": {{ "objectsSwitcher": {{ "enabledObjects": ["#sign"] }} }},
    "{}": {{ "switcher": "#area", "inputReader": "#area", "delayToShow": {}, "shouldShowOnDefault": true }},
    "children": [{{ "name": "sign" }}] }})",
                     element, delayToShow);
}

TEST_F(WidgetsTest, HidesUnderAFingerAndComesBackLater) {
  SceneObject& root = Make(SignAndSwitcher("SwitchableByInputUiElement", 1));
  const SceneObject& hint = *root.Child(0);
  auto& element = *root.Get<SwitchableByInputUiElement>();
  element.Show();
  EXPECT_TRUE(hint.IsActive());
  Touch(TouchBegan, 1, {500, 500});
  EXPECT_FALSE(hint.IsActive());
  Touch(TouchEnded, 1, {500, 500});
  RunFrames(50);
  Touch(TouchBegan, 1, {500, 500});
  RunFrames(50);
  EXPECT_FALSE(hint.IsActive()) << "the new touch holds it back";
  Touch(TouchEnded, 1, {500, 500});
  RunFrames(65);
  EXPECT_TRUE(hint.IsActive());
  element.Hide();
}

TEST_F(WidgetsTest, ALessonAboutDraggingStaysForWhoeverOnlyTaps) {
  SceneObject& root = Make(SignAndSwitcher("DragLessonUiElement", 5));
  const SceneObject& lesson = *root.Child(0);
  auto& element = *root.Get<DragLessonUiElement>();
  element.Show();
  const auto touch = [&](const glm::vec2& to) {
    Touch(TouchBegan, 1, {500, 500});
    RunFrames(3);
    EXPECT_FALSE(lesson.IsActive());
    Touch(TouchMoved, 1, to);
    RunFrames(3);
    Touch(TouchEnded, 1, to);
  };
  touch({503, 502});
  EXPECT_TRUE(lesson.IsActive());
  touch({600, 500});
  EXPECT_FALSE(lesson.IsActive());
  touch({500, 500});
  EXPECT_TRUE(lesson.IsActive()) << "the drag before does not count";
  Touch(TouchBegan, 1, {500, 500});
  element.Hide();
  EXPECT_FALSE(lesson.IsActive()) << "it does not come back while its screen leaves";
}

TEST_F(WidgetsTest, ABlockThatIsShownAgainWhileItLeavesStillComesInItsTurn) {
  SceneObject& root = Make(R"({ "rect": {}, "children": [
    { "name": "first", "rect": {}, "CanvasGroup": {}, "AnimatedScreenControlElement": {} },
    { "name": "second", "rect": {}, "CanvasGroup": {},
      "AnimatedScreenControlElement": { "waitElements": ["#first"], "hideDuration": 0.2 } }] })");
  auto& first = *root.Child(0)->Get<AnimatedScreenControlElement>();
  auto& second = *root.Child(1)->Get<AnimatedScreenControlElement>();
  for (ScreenControlElementBase* block : {&first, &second}) block->TryShow();
  RunFrames(10);
  for (ScreenControlElementBase* block : {&first, &second}) block->Hide();
  RunFrames(5);
  second.TryShow();
  RunFrames(20);
  EXPECT_FALSE(second.IsShowed());
  first.TryShow();
  RunFrames(10);
  EXPECT_TRUE(second.IsShowed());
}

TEST_F(WidgetsTest, WhatIsSwitchedOffBeforeItIsSeenStaysOff) {
  SceneObject& root = Make(R"({ "active": false, "rect": {}, "CanvasGroup": {},
    "DynamicUiElement": { "animationsSettings": [{ "class": "Fade", "duration": 0.2, "startValue": 0, "endValue": 1 }] },
    "SwitchableUiDynamicElement": { "sequence": "#" }, "DynamicUiElementsSequence": {} })");
  root.Get<SwitchableUiElementBase>()->SwitchActivity(false);
  root.SetActive(true);
  RunFrames(2);
  EXPECT_EQ(root.Get<CanvasGroup>()->Alpha(), 0);
}

TEST_F(WidgetsTest, WhatIsOffStaysOffWhenAllHaveToJump) {
  SceneObject& root = Make(R"({ "rect": {}, "CanvasGroup": {},
    "DynamicUiElement": { "animationsSettings": [{ "class": "Fade", "duration": 0.2, "startValue": 0, "endValue": 1 }] },
    "SwitchableUiDynamicElement": { "sequence": "#", "shouldUseOnlyChange": false }, "DynamicUiElementsSequence": {} })");
  root.Get<SwitchableUiElementBase>()->SwitchActivity(false);
  SwitchableUiDynamicElement::IsChangeForce().SetValue(true);
  EXPECT_EQ(root.Get<CanvasGroup>()->Alpha(), 0);
  SwitchableUiDynamicElement::IsChangeForce().SetValue(false);
}

}  // namespace
