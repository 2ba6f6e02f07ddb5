/*
 * Plays the settings that DynamicUiElement can hold and checks what they do to a live scene
 * object. Most kinds go through one table: each row gives the JSON of an entry and of its target,
 * plus the texts a reader function must return when forced to the start, at half time, at the end
 * and after the way back. Time moves only through RunFrames, so the order of force, animate, run
 * and read decides each expected value. The remaining tests cover what a row can't express:
 * targets without the needed components, extensions that alter settings, pointer blocking during a
 * fade, and typing text.
 */
#include "core/scene/ComplexTransform.h"
#include "core/scene/RendererOverrides.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/render/Tilemap.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LayoutElement.h"
#include "levels/camera/CameraController.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/animation/DynamicUiElement.h"
#include "ui/texts/TextTypewriterEffect.h"

using namespace game;

namespace {

using enum AnimationTargetValueType;

// Rounds each part to a whole number, so small float errors don't reach the comparison. Halves go
// away from zero: 3.5 gives 4.
std::string Text(const glm::vec3& v) {
  // No "-0".
  const auto whole = [](float value) { return int(std::lround(value)); };
  return fmt::format("{} {} {}", whole(v.x), whole(v.y), whole(v.z));
}
std::string Anchored(SceneObject& thing) { return Text(RectOf(thing)->AnchoredPosition3D()); }
std::string Local(SceneObject& thing) { return Text(thing.GetTransform().LocalPosition()); }
std::string World(SceneObject& thing) { return Text(thing.GetTransform().Position()); }
// Brings each angle into the range from -180 to 180 before rounding, because the same turn can be
// stored in several ways. 270 becomes 270 - 360 * round(0.75) = -90, and 359.99 becomes -0.01,
// which prints as 0.
std::string Angles(SceneObject& thing) {
  const glm::vec3 angles = thing.GetTransform().LocalAngles();
  return Text(angles - 360.f * glm::round(angles / 360.f));
}
// Ten times the scale, so that tenths survive the rounding in Text: 0.4 reads as 4.
std::string Scale(SceneObject& thing) { return Text(10.f * thing.GetTransform().LocalScale()); }
std::string Size(SceneObject& thing) { return Text({RectOf(thing)->SizeDelta(), 0}); }
// Reads a renderer's override of "_Color" through the getter given as Get, for the material given
// as Slot. The property name is fixed here, so the shader rows must use "_Color" as their
// parameterName even when they set a float or an int.
template <auto Get, int Slot = 0>
std::string Override(SceneObject& thing) {
  const auto value = (RendererOverrides(*thing.Get<Renderer>(), Slot).*Get)(PropertyId("_Color"));
  // Floats and ints print as one number. Colours and vectors don't convert to float, so they go
  // through vec4 and print four parts, unrounded: half way from red to green is "0.5 0.5 0 1".
  if constexpr (std::is_convertible_v<decltype(value), float>)
    return fmt::format("{}", value);
  else {
    const glm::vec4 v = glm::vec4(value);
    return fmt::format("{} {} {} {}", v.x, v.y, v.z, v.w);
  }
}

/// An entry of one second with a straight curve, on an object called "thing".
struct Kind {
  // Becomes the last part of the test's name, so it must be unique in the table and hold only
  // letters, digits and underscores.
  const char* name;
  // JSON members without the outer braces. They are pasted after "duration": 1 and a comma, so the
  // text can't be empty.
  const char* entry;
  const char* thing;  // its transform and components
  // A plain function pointer, so a lambda used here can't capture anything.
  std::string (*read)(SceneObject& thing);
  const char *start, *middle, *end;  // forced; at half time; at the end
  // Equals start for most kinds, but not for those that don't undo themselves: RotationAddsUp
  // stays at 90, and KeepsTheStart stays at 100 instead of returning to 20.
  const char* back;                  // after the way back
};

class KindTest : public WidgetsTest, public testing::WithParamInterface<Kind> {
 protected:
  // The pictures must exist before a row is loaded, since ShaderTextureIsSwappedAtTheEnd names
  // "one" and "other" as its textures.
  KindTest() {
    for (const char* picture : {"one.svg", "other.svg"})
      Write(picture, R"(<svg width="2" height="2"><path d="M0 0 L2 2"/></svg>)");
  }
  // Builds a root that carries the element and three children: the animated "thing", and "here"
  // and "there", which rows can refer to by "#" and name. PointMove travels between those two, and
  // the Switcher rows turn "here" on and off. Doubled braces are literal ones for fmt.
  DynamicUiElement& MakeElement(const Kind& kind) {
    SceneObject& root = Make(fmt::format(
        R"({{ "rect": {{}}, "DynamicUiElement": {{ "targetObject": "#thing", "animationsSettings": [{{ "duration": 1, {} }}] }},
              "children": [{{ "name": "thing", {} }},
                           {{ "name": "here", "position": [10, 0, 0] }}, {{ "name": "there", "position": [30, 40, 0] }}] }})",
        kind.entry, kind.thing));
    // With the root at the world's origin, a child's world position equals its local one, so the
    // WorldMove and PointMove rows can expect the plain numbers of their settings.
    RectOf(root)->SetPosition(glm::vec3(0));
    return *root.Get<DynamicUiElement>();
  }
};

TEST_P(KindTest, GoesThereAndBack) {
  const Kind& kind = GetParam();
  DynamicUiElement& element = MakeElement(kind);
  SceneObject& thing = *element.Owner().FindChild("thing");
  element.ForceSetTargetValue(Start);
  EXPECT_EQ(kind.read(thing), kind.start);
  element.Animate(Target);
  // Two quarters of a second are half of the entry's one second. Quarters add up exactly in
  // binary, so four of them land on 1 with no remainder, and the element can be expected to have
  // stopped by then.
  RunFrames(2, 0.25);
  EXPECT_EQ(kind.read(thing), kind.middle);
  RunFrames(2, 0.25);
  EXPECT_EQ(kind.read(thing), kind.end);
  EXPECT_FALSE(element.IsRunning());
  element.Animate(Start);
  RunFrames(4, 0.25);
  EXPECT_EQ(kind.read(thing), kind.back);
}

constexpr const char* kRect = R"("rect": {})";
constexpr const char* kPlain = R"("position": [0, 0, 0])";

// Middles follow from the ends: a bow of height 100 is at 50, as a quadratic curve with its
// control point at 100 gives (0.5 * 100). A path reaches its second of three points at half time,
// though its legs are 10 and 90 long. With a complexKey the value is added to the thing's own: 3 +
// 50 = 53. Colours round 127.5 up to 0x80, and the int row rounds 3.5 to 4. Textures and activity
// don't blend; they hold the old state until the end.
INSTANTIATE_TEST_SUITE_P(
    , KindTest,
    testing::Values(
        Kind{"AnchoredMove", R"("class": "AnchoredMove", "startValue": [10, 20, 0], "endValue": [30, 40, 0])", kRect,
             Anchored, "10 20 0", "20 30 0", "30 40 0", "10 20 0"},
        Kind{"OnlyItsAxes", R"("class": "AnchoredMove", "endValue": [30, 40, 5], "axisConstraint": "Y")",
             R"("rect": { "position": [7, 8] })", Anchored, "7 0 0", "7 20 0", "7 40 0", "7 0 0"},
        Kind{"LocalMove", R"("class": "LocalMove", "endValue": [0, 100, 20])", kPlain, Local, "0 0 0", "0 50 10",
             "0 100 20", "0 0 0"},
        Kind{"KeepsTheStart", R"("class": "LocalMove", "endValue": [0, 100, 0], "keepValueType": "Start")",
             R"("position": [0, 20, 0])", Local, "0 20 0", "0 60 0", "0 100 0", "0 100 0"},
        Kind{"WorldMove", R"("class": "WorldMove", "startValue": [50, 0, 0], "endValue": [100, 0, 0])", kPlain, World,
             "50 0 0", "75 0 0", "100 0 0", "50 0 0"},
        Kind{"ContributionToTheMove", R"("class": "WorldMove", "complexKey": "shake", "endValue": [100, 0, 0])",
             R"("position": [3, 0, 0], "ComplexTransform": { "isPositionsLocal": true })", Local, "3 0 0", "53 0 0",
             "103 0 0", "3 0 0"},
        Kind{"BowWithItsMiddleAtOne", R"("class": "BezierMoveWorld", "endValue": [400, 0, 0],
               "heightInfoShow": { "type": "ResetY", "height": 100 })",
             kPlain, World, "0 0 0", "200 50 0", "400 0 0", "0 0 0"},
        Kind{"PathPassesItsPointsInEqualTimes",
             R"("class": "AnchoredPathMove", "path": [[0, 0, 0], [10, 0, 0], [10, 90, 0]])", kRect, Anchored, "0 0 0",
             "10 0 0", "10 90 0", "0 0 0"},
        Kind{"PathTurnsAlongTheWay",
             R"("class": "AnchoredPathMove", "path": [[0, 0, 0], [10, 0, 0], [10, 90, 0]], "isRotation": true,
                "rotationAxis": "Z", "rotationLerp": 1000)",
             kRect, Angles, "0 0 0", "0 0 90", "0 0 90", "0 0 0"},
        Kind{"PathStaysOnItsPointsWhenTheEaseOvershoots",
             R"("class": "AnchoredPathMove", "path": [[5, 0, 0], [10, 0, 0]], "ease": "OutBack", "isRotation": true)",
             kRect, Anchored, "5 0 0", "10 0 0", "10 0 0", "5 0 0"},
        Kind{"PointMove", R"("class": "PointMove", "startPoint": "#here", "endPoint": "#there")", kPlain, World,
             "10 0 0", "20 20 0", "30 40 0", "10 0 0"},
        Kind{"AnchoredPunchComesBack", R"("class": "AnchoredPunch", "punchDirection": [0, 40], "vibrato": 3)",
             R"("rect": { "position": [7, 8] })", Anchored, "7 8 0", "7 -16 0", "7 8 0", "7 8 0"},
        Kind{"PositionPunchComesBack", R"("class": "PositionPunch", "punchDirection": [0, 40, 0], "vibrato": 3)",
             kPlain, Local, "0 0 0", "0 -24 0", "0 0 0", "0 0 0"},
        Kind{"ScaleOnTwoAxes", R"("class": "Scale", "startValue": 0.4, "endValue": 0.8, "axisConstraint": "X|Y")",
             R"("scale": [2, 2, 3])", Scale, "4 4 30", "6 6 30", "8 8 30", "4 4 30"},
        Kind{"ContributionToTheScale", R"("class": "Scale", "complexKey": "pulse", "endValue": 1)",
             R"("scale": [1, 1, 1], "ComplexTransform": {})", Scale, "10 10 10", "15 15 15", "20 20 20", "10 10 10"},
        Kind{"RotationAddsUp", R"("class": "LocalRotation", "endValue": [0, 0, 90])", kPlain, Angles, "0 0 0", "0 0 45",
             "0 0 90", "0 0 90"},
        Kind{"ShakeComesBack", R"("class": "ShakeRotation", "strength": 0.2, "startRotation": [0, 0, 30])", kPlain,
             Angles, "0 0 30", "0 0 30", "0 0 30", "0 0 30"},
        Kind{"SizeDelta", R"("class": "SizeDelta", "startValue": [10, 20], "endValue": [30, 40])", kRect, Size,
             "10 20 0", "20 30 0", "30 40 0", "10 20 0"},
        Kind{"SizeFromTheRect", R"("class": "SizeDelta", "isStartFromRect": true, "endValue": [30, 40])",
             R"("rect": { "size": [50, 60] })", Size, "50 60 0", "40 50 0", "30 40 0", "50 60 0"},
        Kind{"SizeAsTheContentAsks",
             R"("class": "SizeDelta", "startValue": [100, 0], "contentSizeFitterSizeType": "Target")",
             R"("rect": {}, "LayoutElement": { "preferred": [300, 80] },
                "CustomContentSizeFitter": { "horizontalFit": "PreferredSize", "verticalFit": "PreferredSize" })",
             Size, "100 0 0", "200 40 0", "300 80 0", "100 0 0"},
        Kind{"FlexibleHeight", R"("class": "FlexHeightLE", "startValue": 20, "endValue": 40)",
             R"("rect": {}, "LayoutElement": {})",
             [](SceneObject& thing) {
               // Both values are read, so the row also shows that the width keeps its -1 while the
               // height runs from 20 to 40.
               const LayoutElement& element = *thing.Get<LayoutElement>();
               return Text({element.FlexibleWidth(), element.FlexibleHeight(), 0});
             },
             "-1 20 0", "-1 30 0", "-1 40 0", "-1 20 0"},
        Kind{"FlexibleWidth", R"("class": "FlexWidthLE", "startValue": 20, "endValue": 40)",
             R"("rect": {}, "LayoutElement": {})",
             [](SceneObject& thing) {
               // The mirror of the row above: here the height must stay at -1.
               const LayoutElement& element = *thing.Get<LayoutElement>();
               return Text({element.FlexibleWidth(), element.FlexibleHeight(), 0});
             },
             "20 -1 0", "30 -1 0", "40 -1 0", "20 -1 0"},
        Kind{"FillAmount", R"("class": "FillAmount", "startValue": 0.2, "endValue": 0.6)", R"("rect": {}, "Image": {})",
             [](SceneObject& thing) { return Text({10 * thing.Get<Image>()->FillAmount(), 0, 0}); }, "2 0 0", "4 0 0",
             "6 0 0", "2 0 0"},
        Kind{"Color", R"("class": "Color", "startColor": "#ff000080", "endColor": "#00ff0080")",
             R"("rect": {}, "Box": {})", [](SceneObject& thing) { return thing.Get<Graphic>()->GetColor().ToText(); },
             "#ff000080", "#80800080", "#00ff0080", "#ff000080"},
        Kind{"SpriteColor", R"("class": "SpriteRenderer", "startColor": "#ff0000", "endColor": "#00ff00")",
             R"("SpriteRenderer": {})",
             [](SceneObject& thing) { return thing.Get<SpriteRenderer>()->GetColor().ToText(); }, "#ff0000", "#808000",
             "#00ff00", "#ff0000"},
        Kind{"TilemapColor", R"("class": "ColorTilemapTweenSettings", "startColor": "#ff0000", "endColor": "#00ff00")",
             R"("Tilemap": {})", [](SceneObject& thing) { return thing.Get<Tilemap>()->GetColor().ToText(); },
             "#ff0000", "#808000", "#00ff00", "#ff0000"},
        Kind{"ShaderColor",
             R"("class": "ColorShader", "parameterName": "_Color", "startValue": "#ff0000", "endValue": "#00ff00")",
             R"("SpriteRenderer": {})", Override<&RendererOverrides::GetColor>, "1 0 0 1", "0.5 0.5 0 1", "0 1 0 1",
             "1 0 0 1"},
        Kind{"ShaderFloat", R"("class": "FloatShader", "parameterName": "_Color", "startValue": 0.5)",
             R"("SpriteRenderer": {})", Override<&RendererOverrides::GetFloat>, "0.5", "0.75", "1", "0.5"},
        Kind{"ShaderInt", R"("class": "IntShader", "parameterName": "_Color", "endValue": 7)",
             R"("SpriteRenderer": {})", Override<&RendererOverrides::GetInt>, "0", "4", "7", "0"},
        Kind{"ShaderVector",
             R"("class": "VectorShader", "parameterName": "_Color", "materialIndex": 1, "endValue": [1, 2, 3, 4])",
             R"("SpriteRenderer": {})", Override<&RendererOverrides::GetVector, 1>, "0 0 0 0", "0.5 1 1.5 2", "1 2 3 4",
             "0 0 0 0"},
        Kind{"ShaderTextureIsSwappedAtTheEnd",
             R"("class": "TextureShader", "parameterName": "_Color", "startValue": "one", "endValue": "other")",
             R"("SpriteRenderer": {})",
             [](SceneObject& thing) {
               // Compares by texture name, which matches the names written in the row's entry.
               return RendererOverrides(*thing.Get<Renderer>()).GetTexture(PropertyId("_Color"))->Name();
             },
             "one", "one", "other", "one"},
        Kind{"ActivityIsTheSameBothWays", R"("class": "SwitchActivity", "isActive": true)", kPlain, Activity, "gone",
             "gone", "there", "there"},
        Kind{"Switcher", R"("class": "SwitcherUiAnimationTweenSettings")",
             R"("SwitchableUiObjectElement": { "objectsSwitcher": { "enabledObjects": ["#here"] } })",
             [](SceneObject& thing) { return Activity(*thing.Parent()->FindChild("here")); }, "gone", "gone", "there",
             "gone"},
        Kind{"SwitcherTurnedRound", R"("class": "SwitcherUiAnimationTweenSettings", "isEnabledOnShow": false)",
             R"("SwitchableUiObjectElement": { "objectsSwitcher": { "enabledObjects": ["#here"] } })",
             [](SceneObject& thing) { return Activity(*thing.Parent()->FindChild("here")); }, "there", "there", "gone",
             "there"},
        Kind{"CameraSize", R"("class": "SizeCamera", "startSize": 40, "targetSize": 60)", R"("CameraController": {})",
             [](SceneObject& thing) { return Text({thing.Get<CameraController>()->CameraSize.Value(), 0, 0}); },
             "40 0 0", "50 0 0", "60 0 0", "40 0 0"}),
    [](const auto& test) { return test.param.name; });

// Walks the registered subclasses of UiTweenSettings, so a newly added kind is covered without a
// change here. An entry that doesn't find its component must still end and call back, or whoever
// waits for the animation would wait for ever.
TEST_F(WidgetsTest, EveryKindLivesWithATargetThatLacksWhatItChanges) {
  for (const ClassInfo* kind : ClassesOf(UiTweenSettings::StaticClass())) {
    // Classes without a create function can't be instantiated, so they are passed over.
    if (!kind->create) continue;
    // Adds the class name to a failure message, which would otherwise not tell which round of the
    // loop failed.
    SCOPED_TRACE(kind->name);
    SceneObject& object = Add("bare");
    auto& element = object.Add<DynamicUiElement>();
    // The cast holds because the list contains only UiTweenSettings classes. The test never
    // deletes the object itself.
    element.AnimationsSettings().emplace_back(static_cast<UiTweenSettings*>(kind->create()));
    int ended = 0;
    for (const auto direction : {Target, Start}) {
      element.ForceSetTargetValue(direction);
      element.Animate(direction, {&owner, [&] { ++ended; }});
      RunFrames(2);
    }
    // One callback for each direction. The count is checked before the object is destroyed and
    // starts again at zero for the next kind.
    EXPECT_EQ(ended, 2);
    Destroy(object);
    RunFrames();
  }
  errors.clear();  // a switch that is not there is reported
}

// The end offset piles up: each play moves the end of entry 0 by another 10, giving 10 and then
// 20. The random start has the range 5 to 5, so its result is known. The start offsets point at
// entry 1, which is a punch and not a move, and at entry 2, which doesn't exist; neither may
// disturb entry 0.
TEST_F(WidgetsTest, ExtensionsChangeTheSettingsBeforeEachPlay) {
  SceneObject& root = Make(R"({ "DynamicUiElement": {
    "animationsSettings": [{ "class": "LocalMove", "duration": 1 }, { "class": "PositionPunch" }],
    "exts": [{ "class": "MoveOffsetEndDynamicExt", "index": 0, "offset": [10, 0, 0] },
             { "class": "MoveRandomStartDynamicExt", "index": 0, "startValue": { "x": [5, 5] } },
             { "class": "MoveOffsetStartDynamicExt", "index": 1, "offset": [10, 0, 0] },
             { "class": "MoveOffsetStartDynamicExt", "index": 2, "offset": [10, 0, 0] },
             { "class": "PositionPunchDynamicUiElementExt", "vibrato": [4, 4] }] } })");
  auto& element = *root.Get<DynamicUiElement>();
  // The second round depends on the first, because the changed settings stay in the element
  // between plays.
  for (const char* end : {"10 0 0", "20 0 0"}) {
    element.Animate(Target);
    RunFrames(4, 0.25);
    EXPECT_EQ(Local(root), end);
  }
  // Shows the start that the random extension left in the settings. It is 5 and not 15, so the
  // offsets for the other indices didn't reach this entry.
  element.ForceSetTargetValue(Start);
  EXPECT_EQ(Local(root), "5 0 0");
}

// With BlockShow the group takes the pointer only once it is fully shown, and lets it through
// again only when it is fully gone. The same alpha of 0.5 is therefore "open" on the way in and
// "solid" on the way out.
TEST_F(WidgetsTest, FadedThingsLetThePointerThrough) {
  SceneObject& root = Make(R"({ "rect": {}, "Box": {}, "CanvasGroup": {}, "DynamicUiElement": {
    "animationsSettings": [{ "class": "Fade", "duration": 1, "animatingBlockType": "BlockShow" }] } })");
  const CanvasGroup& group = *root.Get<CanvasGroup>();
  auto& element = *root.Get<DynamicUiElement>();
  // Reads the group anew on each call, joining alpha and blocking so that one comparison checks
  // both at the same moment.
  const auto state = [&] { return fmt::format("{} {}", group.Alpha(), group.BlocksRaycasts() ? "solid" : "open"); };
  element.ForceSetTargetValue(Start);
  EXPECT_EQ(state(), "0 open");
  element.Animate(Target);
  RunFrames(2, 0.25);
  EXPECT_EQ(state(), "0.5 open");
  RunFrames(2, 0.25);
  EXPECT_EQ(state(), "1 solid");
  element.Animate(Start);
  RunFrames(2, 0.25);
  EXPECT_EQ(state(), "0.5 solid");
  RunFrames(2, 0.25);
  EXPECT_EQ(state(), "0 open");
  // The Box is a graphic with a colour of its own; its alpha must stay at 1, or the fade would be
  // applied twice.
  EXPECT_EQ(root.Get<Graphic>()->GetColor().a, 1) << "the group alone fades";
}

// The duration of -1 leaves the length to the text: ten letters at 0.1 seconds each take one
// second, so five are shown after half of it.
TEST_F(WidgetsTest, TypesATextLetterByLetter) {
  // The font has to be on disk before the scene with the Text component is made.
  Write("fonts/Title.json", R"({ "class": "Font", "files": ["truetype/noto/NotoSans-Black.ttf"] })");
  SceneObject& root =
      Make(R"({ "rect": {}, "Text": {}, "TextUniversal": {}, "TextTypewriterEffect": { "defaultCharsDelay": 0.1 },
    "DynamicUiElement": { "animationsSettings": [{ "class": "TextTypewriterSettings", "duration": -1 }] } })");
  root.SetParent(nullptr);  // drawing it would take a graphics card
  root.Get<TextTypewriterEffect>()->Show();
  root.Get<TextUniversal>()->SetText("0123456789");
  auto& element = *root.Get<DynamicUiElement>();
  // The engine:: prefix is needed because the helper function Text in this namespace has the same
  // name as the component.
  const auto shown = [&] { return *root.Get<engine::Text>()->ShownText(); };
  // The full text is already set at this point; forcing the start hides all of it without changing
  // the text itself, so the animation can bring it back.
  element.ForceSetTargetValue(Start);
  EXPECT_EQ(shown(), "");
  element.Animate(Target);
  RunFrames(2, 0.25);
  EXPECT_EQ(shown(), "01234");
  RunFrames(2, 0.25);
  EXPECT_EQ(shown(), "0123456789");
  // The way back takes the same second and ends with no letters shown.
  element.Animate(Start);
  RunFrames(4, 0.25);
  EXPECT_EQ(shown(), "");
}

}  // namespace
