/*
 * Drives buttons, toggles, sliders and scrollbars with fed mouse and key events and checks what
 * they report. AddControl gives a control an image to be hit by the pointer, then the tests count
 * clicks, collect values or ask the event system what is selected. Fed input needs frames to take
 * effect, so positions and values are read after these have run.
 */
#include "engine/objects/Method.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/CanvasFixture.h"

using namespace engine;

namespace {

class ControlsTest : public CanvasTest {
 protected:
  template <class T>
  T& AddControl(std::string name, glm::vec2 center, glm::vec2 size = {200, 100}) {
    SceneObject& object = AddRect(std::move(name), &canvas->Owner(), center, size);
    // The image comes first, so the control finds a graphic on its object when it is added.
    object.Add<Image>();
    return object.Add<T>();
  }
};

TEST_F(ControlsTest, AButtonIsClickedUnlessItOrAGroupAboveIsLocked) {
  SceneObject& panel = AddRect("panel", &canvas->Owner(), {500, 500}, {400, 400});
  CanvasGroup& group = panel.Add<CanvasGroup>();
  auto& button = AddControl<Button>("button", {200, 200});
  // The button keeps its place on the screen and now lies outside the panel's rectangle. The
  // group's lock therefore has to reach it through the tree.
  button.Owner().SetParent(&panel, true);
  int clicks = 0;
  button.onClick.Add(&button, [&] { ++clicks; });
  Click({200, 200});
  EXPECT_EQ(clicks, 1);
  group.SetInteractable(false);
  Click({200, 200});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(button.GetState(), Selectable::State::Disabled);
  group.SetInteractable(true);
  button.SetInteractable(false);
  Click({200, 200});
  EXPECT_EQ(clicks, 1);
  // Raising the event directly goes past the lock, which holds for the pointer.
  button.onClick();
  EXPECT_EQ(clicks, 2) << "code may click a locked button";
}

TEST_F(ControlsTest, AClickMaySwitchTheInputOff) {
  auto& button = AddControl<Button>("button", {200, 200});
  int clicks = 0;
  button.onClick.Add(&button, [&] {
    ++clicks;
    // The event system is switched off while it is still handing out the click. The second round
    // shows that no press is left hanging when it returns.
    events->Owner().SetActive(false);
  });
  for (const int clicked : {1, 2}) {
    Click({200, 200});
    EXPECT_EQ(clicks, clicked);
    events->Owner().SetActive(true);
    RunFrames();
  }
}

TEST_F(ControlsTest, KeysGoFromOneToTheNextAndPassByWhatIsCovered) {
  auto& left = AddControl<Button>("left", {200, 1000});
  auto& right = AddControl<Toggle>("right", {600, 1000});
  AddControl<Button>("covered", {400, 1000}, {100, 100});
  // Added later and larger by 10 on each side, the cover hides the whole button from the pointer,
  // and the keys skip it as well.
  AddRect("cover", &canvas->Owner(), {400, 1000}, {120, 120}).Add<Image>();
  // Slightly to the right of "right" but 500 below it, so going right must not count it as a
  // neighbour.
  auto& below = AddControl<Button>("below", {620, 500});
  int clicks = 0;
  below.onClick.Add(&below, [&] { ++clicks; });

  PressKey(Key::Right);
  EXPECT_EQ(events->Selected(), &left.Owner()) << "the first key only shows where it begins";
  RunFrames(10);
  PressKey(Key::Right);
  EXPECT_EQ(events->Selected(), &right.Owner());
  PressKey(Key::Enter);
  EXPECT_TRUE(right.IsOn());
  RunFrames(10);
  PressKey(Key::Right);
  EXPECT_EQ(events->Selected(), &right.Owner()) << "what lies below is not reached by going right";
  RunFrames(10);
  PressKey(Key::Down);
  EXPECT_EQ(events->Selected(), &below.Owner());
  PressKey(Key::Enter);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, ASliderGoesWhereItIsTouchedAndFollowsTheDrag) {
  auto& slider = AddControl<Slider>("slider", {500, 500}, {400, 40});
  slider.SetRange(0, 10);
  std::vector<float> values;
  slider.onValueChanged.Add(&slider, [&](float value) { values.push_back(value); });
  // The slider reaches from 300 to 700, so 400 is a quarter of the way: 2.5 out of 10.
  Press({400, 500});
  RunFrames();
  // Far above the slider, but the drag goes on and just the horizontal place counts: 5.
  MouseTo({500, 700});
  RunFrames();
  // Past the end the value stops at 10, and the release adds no fourth report.
  MouseTo({900, 500});
  RunFrames();
  Release({900, 500});
  RunFrames();
  EXPECT_EQ(values, (std::vector<float>{2.5f, 5, 10}));
}

TEST_F(ControlsTest, AScrollbarIsHeldWhereItIsGrabbed) {
  auto& bar = AddControl<Scrollbar>("bar", {500, 500}, {400, 40});
  // Made with no width, since the bar sets it from its size: a quarter of 400 is 100.
  SceneObject& handle = AddRect("handle", &bar.Owner(), {0, 20}, {0, 40});
  handle.Add<Image>();
  bar.SetHandle(RectOf(handle));
  bar.SetSize(0.25f);
  RunFrames();
  EXPECT_NEAR(RectOf(handle)->Size().x, 100, 0.01f);
  // The handle covers 300 to 400 at value 0 and is grabbed 10 from its left edge; that offset has
  // to be kept.
  Press({310, 500});
  RunFrames();
  EXPECT_EQ(bar.Value(), 0) << "touching the handle moves nothing";
  MouseTo({460, 500});
  RunFrames();
  Release({460, 500});
  RunFrames();
  // The handle has 400 - 100 = 300 to travel, and a drag of 150 is half of that.
  EXPECT_NEAR(bar.Value(), 0.5f, 1e-4f);
}

}  // namespace
