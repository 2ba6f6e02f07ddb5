#include "engine/input/Input.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "tests/Allocations.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/input/CommonInputReader.h"
#include "ui/texts/DropdownUniversal.h"
#include "ui/texts/InputFieldUniversal.h"

using namespace game;

namespace {

class FieldsTest : public WidgetsTest {
 protected:
  FieldsTest() { Write("fonts/Title.json", R"({ "class": "Font", "files": ["truetype/noto/NotoSans-Black.ttf"] })"); }
  InputField& MakeField(const std::string& fields, const std::string& universal = "") {
    SceneObject& object = Make(fmt::format(R"({{ "name": "field", "rect": {{ "size": [400, 100] }}, "Box": {{}},
      "InputField": {{ "shown": "#text" {} }}, "InputFieldUniversal": {{ {} }},
      "children": [{{ "name": "text", "rect": {{ "size": [400, 100] }}, "Text": {{ "alignment": "Left" }} }}] }})",
                                           fields, universal));
    shown = object.Child(0)->Get<Text>();
    shown->Owner().SetParent(nullptr);  // letters are only drawn on canvases, for which a test has no graphics card
    return *object.Get<InputField>();
  }
  static void Type(std::string text) {
    Feed({.kind = InputEvent::Kind::Typed, .text = std::move(text)});
    RunFrames();
  }
  Ref<Text> shown;
};

TEST_F(FieldsTest, APlayerWritesWhereTheCaretStands) {
  const InputField& field = MakeField(R"(, "characterLimit": 8)");
  Type("nobody listens");
  EXPECT_EQ(field.GetText(), "");
  Click({540, 960});
  Type("Zoe\n");
  PressKey(Key::Backspace);
  Type("ë<b>");
  EXPECT_EQ(field.GetText(), "Zoë<b>");
  EXPECT_EQ(shown->CharacterCount(), 6) << "what a player writes is no markup";
  PressKey(Key::Home);
  PressKey(Key::Delete);
  PressKey(Key::Right);
  PressKey(Key::Right);
  PressKey(Key::Backspace);
  EXPECT_EQ(field.GetText(), "o<b>") << "a letter of two bytes goes as one";
  Type("éééééé");
  EXPECT_EQ(field.GetText(), "oéééé<b>") << "no more than fits";
  Click({345, 960});
  Type("1");
  PressKey(Key::End);
  PressKey(Key::Backspace);
  Click({345, 960});
  Type("1");
  EXPECT_EQ(field.GetText(), "1oéééé<b") << "a touch brings the caret";
  PressKey(Key::Enter);
  EXPECT_FALSE(field.IsEditing());
  Click({345, 960});
  EXPECT_TRUE(field.IsEditing());
  Feed({.kind = InputEvent::Kind::KeyPressed, .key = {.key = Key::Escape}});
  RunFrames();
  EXPECT_FALSE(field.IsEditing());
  EXPECT_FALSE(Input::IsBackDown()) << "the window around it stays open";
}

TEST_F(FieldsTest, WhatIsSelectedIsReplacedCutAndPasted) {
  const InputField& field = MakeField(R"(, "characterLimit": 8)");
  const auto press = [](Key key, bool control, bool shift) {
    Feed({.kind = InputEvent::Kind::KeyPressed, .key = {.key = key, .control = control, .shift = shift}});
    RunFrames();
    Feed({.kind = InputEvent::Kind::KeyReleased, .key = {.key = key}});
    RunFrames();
  };
  Click({540, 960});
  Type("Zoë Bee");
  for (int i = 0; i < 3; ++i) press(Key::Left, false, true);
  press(Key::X, true, false);
  EXPECT_EQ(field.GetText(), "Zoë ");
  press(Key::Home, false, false);
  press(Key::V, true, false);
  press(Key::V, true, false);
  EXPECT_EQ(field.GetText(), "BeeBZoë ") << "no more than fits";
  press(Key::Home, false, true);
  press(Key::C, true, false);
  Type("M");
  EXPECT_EQ(field.GetText(), "MZoë ");
  press(Key::A, true, false);
  press(Key::V, true, false);
  EXPECT_EQ(field.GetText(), "BeeB");

  Press({345, 960});
  RunFrames();
  MouseTo({900, 960});
  RunFrames();
  Release({900, 960});
  RunFrames();
  press(Key::Backspace, false, false);
  EXPECT_EQ(field.GetText(), "") << "a drag selects";
}

TEST_F(FieldsTest, NothingIsAllocatedWhileAPlayerThinksOrDrags) {
  MakeField("");
  Click({540, 960});
  Type("Zoe");
  auto& reader = *Make(R"({ "name": "area", "rect": { "position": [0, 500], "size": [900, 300] }, "Box": {},
    "ButtonPointerListener": { "downKey": "down", "upKey": "up" },
    "CommonInputReader": { "downEventKey": "down", "upEventKey": "up" } })")
                      .Get<CommonInputReader>();
  int steps = 0;
  reader.OnDrag.Add(&owner, [&](const NewInputInfo&) { ++steps; });
  reader.Initialize();
  const auto allocationsInAFrame = [&](bool isDragging) {
    if (isDragging) Press({540, 1460});
    RunFrames(30);
    const size_t before = AllocationCount();
    RunFrames(60);
    return AllocationCount() - before;
  };
  EXPECT_EQ(allocationsInAFrame(false), 0);
  EXPECT_EQ(allocationsInAFrame(true), 0);
  EXPECT_GT(steps, 50);
}

TEST_F(FieldsTest, BlanksAroundATextAreCutOffWhenItIsWritten) {
  const InputField& field = MakeField("", R"("isTrim": true)");
  auto& universal = *field.Owner().Get<InputFieldUniversal>();
  std::vector<std::string> told;
  universal.ValueChangedAddListener({&owner, [&](const std::string& text) { told.push_back(text); }});
  universal.SetText("  by code ");
  EXPECT_EQ(field.GetText(), "by code");
  universal.SetText("");
  told.clear();
  Click({540, 960});
  for (const char* typed : {" ", "A", " ", "b", " "}) Type(typed);
  EXPECT_EQ(told, (std::vector<std::string>{"", "A", "A", "A b", "A b"})) << "a name may have two words";
  PressKey(Key::Enter);
  EXPECT_EQ(field.GetText(), "A b");
}

TEST_F(FieldsTest, AnOptionIsChosenFromTheList) {
  SceneObject& object = Make(R"({ "name": "choice", "rect": { "size": [300, 100] }, "Box": {},
    "Dropdown": { "chosen": "#choice", "list": "#list", "item": "#item" }, "DropdownItem": { "label": "#label" }, "DropdownUniversal": {},
    "children": [ { "name": "label", "rect": {}, "Text": { "raycastTarget": false } },
      { "name": "list", "rect": { "position": [0, -300], "size": [300, 400] }, "VerticalLayoutGroup": {}, "children": [
        { "name": "item", "active": false, "rect": {}, "Box": {}, "Button": {}, "DropdownItem": {}, "LayoutElement": { "preferred": [300, 100] } }] }] })");
  auto& dropdown = *object.Get<Dropdown>();
  auto& universal = *object.Get<DropdownUniversal>();
  EXPECT_EQ(universal.ValueText(), "");
  universal.AddOptions(std::vector<std::string>{"axe", "bow", "club"});
  EXPECT_EQ(universal.ValueText(), "axe");
  int told = -1;
  dropdown.onValueChanged.Add(&owner, [&](int value) { told = value; });

  const SceneObject& list = *object.FindChild("list");
  SceneObject& label = *object.FindChild("label");
  label.SetParent(nullptr);
  EXPECT_FALSE(list.IsActive());
  Click({540, 960});
  RunFrames();
  EXPECT_EQ(list.ChildCount(), 4);
  Click({540, 960 - 300 + 200 - 150});  // the second one
  EXPECT_EQ(told, 1);
  EXPECT_EQ(universal.ValueText(), "bow");
  EXPECT_EQ(label.Get<Text>()->GetText(), "bow");
  EXPECT_FALSE(list.IsActive());
  EXPECT_EQ(list.ChildCount(), 1);
  Click({540, 960});
  Click({540, 960});
  EXPECT_FALSE(dropdown.IsOpen());
}

}  // namespace
