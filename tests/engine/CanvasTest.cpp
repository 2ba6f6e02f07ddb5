/*
 * Checks which graphics a pointer hits and which handlers then hear of it. Plates are invisible
 * graphics whose hit area a test can shape; HitsAt lists them topmost first, through siblings,
 * groups, masks and nested canvases. The listeners write "name.event" into one shared list, and
 * Calls joins and empties it, so each expectation covers just what happened since the previous
 * one.
 */
#include "tests/engine/CanvasFixture.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/events/Handlers.h"

using namespace engine;

namespace {

// Shared by the listeners of a test, so that the order between different objects shows as well.
// The fixture's constructor empties it.
std::vector<std::string> pointerCalls;

class Plate : public Graphic {
  FIELDS(Plate, Graphic)
 public:
  void Draw(std::vector<Quad>&) override {}
  // Points closer to the origin of the plate's own space than the hole's radius fall through; with
  // the default of 0 none do.
  bool IsHit(const glm::vec2& point) const override { return glm::length(point) >= hole; }
  float hole = 0;
};
REGISTER(Plate)

/// Notes every event of the pointer that it gets.
class PointerListener : public Component,
                        public IPointerEnterHandler,
                        public IPointerExitHandler,
                        public IPointerDownHandler,
                        public IPointerUpHandler,
                        public IPointerClickHandler {
  FIELDS(PointerListener, Component)
 public:
  void OnPointerEnter(PointerEvent&) override { Note("enter"); }
  void OnPointerExit(PointerEvent&) override { Note("exit"); }
  void OnPointerDown(PointerEvent&) override { Note("down"); }
  void OnPointerUp(PointerEvent&) override { Note("up"); }
  void OnPointerClick(PointerEvent& event) override { Note(fmt::format("click{}", event.clickCount)); }

 protected:
  void Note(std::string_view what) { pointerCalls.push_back(fmt::format("{}.{}", Owner().Name(), what)); }
};
// The derived listener below inherits these five handlers and Note, so it reports the plain
// pointer events too.
REGISTER(PointerListener)

class DragListener : public PointerListener,
                     public IPotentialDragHandler,
                     public IBeginDragHandler,
                     public IDragHandler,
                     public IEndDragHandler,
                     public IDropHandler {
  FIELDS(DragListener, PointerListener)
 public:
  void OnInitializePotentialDrag(PointerEvent&) override { Note("potential"); }
  void OnBeginDrag(PointerEvent&) override { Note("begin"); }
  void OnDrag(PointerEvent&) override { Note("drag"); }
  void OnEndDrag(PointerEvent&) override { Note("end"); }
  void OnDrop(PointerEvent&) override { Note("drop"); }
};
REGISTER(DragListener)

class CanvasHitTest : public CanvasTest {
 protected:
  CanvasHitTest() { pointerCalls.clear(); }
  SceneObject& AddPlate(std::string name, SceneObject* parent, glm::vec2 center, glm::vec2 size = {200, 200}) {
    SceneObject& object = AddRect(std::move(name), parent ? parent : &canvas->Owner(), center, size);
    object.Add<Plate>();
    return object;
  }
  /// What was noted since the last call.
  static std::string Calls() { return fmt::format("{}", fmt::join(std::exchange(pointerCalls, {}), " ")); }
};

TEST_F(CanvasHitTest, LaterSiblingsAreOnTopAndEverythingBetweenCanLetThePointerThrough) {
  SceneObject& low = AddPlate("low", nullptr, {300, 300});
  // The panel has no graphic and is never hit itself. Its lower left corner is at (100, 100),
  // which puts "high" at (300, 300), right over "low".
  SceneObject& panel = AddRect("panel", &canvas->Owner(), {300, 300}, {400, 400});
  SceneObject& high = AddPlate("high", &panel, {200, 200});
  EXPECT_EQ(HitsAt({300, 300}), "high low");
  // An index past the end makes it the last sibling, and so the topmost.
  low.SetSiblingIndex(9);
  EXPECT_EQ(HitsAt({300, 300}), "low high");

  Plate& plate = *low.Get<Plate>();
  plate.SetRaycastTarget(false);
  EXPECT_EQ(HitsAt({300, 300}), "high");
  plate.SetRaycastTarget(true);
  // (300, 300) is the middle of the plate and lies in the hole; (360, 300) is 60 away and hits.
  plate.hole = 50;
  EXPECT_EQ(HitsAt({300, 300}), "high");
  EXPECT_EQ(HitsAt({360, 300}), "low high");
  // A negative padding widens and a positive one narrows: the plate reaches from 180 to 370
  // instead of from 200 to 400. So 190 is outside "high" but in "low", and 380 the other way
  // round.
  plate.SetRaycastPadding({-20, 0, 30, 0});
  EXPECT_EQ(HitsAt({190, 300}), "low");
  EXPECT_EQ(HitsAt({380, 300}), "high");

  CanvasGroup& group = panel.Add<CanvasGroup>();
  EXPECT_EQ(HitsAt({300, 300}), "high");
  // The plate "low" still has its hole here, so once the group lets the pointer through nothing is
  // left to hit.
  group.SetBlocksRaycasts(false);
  EXPECT_EQ(HitsAt({300, 300}), "");
  // A group of its own does not free "high" from the panel's group until it ignores its parents.
  CanvasGroup& own = high.Add<CanvasGroup>();
  EXPECT_EQ(HitsAt({300, 300}), "");
  own.SetIgnoresParentGroups(true);
  EXPECT_EQ(HitsAt({300, 300}), "high");

  Mask& mask = panel.Add<Mask>();
  // The panel ends at 500, so a right padding of 210 cuts off what lies beyond 290, children
  // included.
  mask.SetPadding({0, 0, 210, 0});
  EXPECT_EQ(HitsAt({295, 300}), "");
  EXPECT_EQ(HitsAt({285, 300}), "high");
}

TEST_F(CanvasHitTest, HitsFollowWhatIsTurnedAndStretched) {
  SceneObject& plate = AddPlate("plate", nullptr, {500, 500}, {200, 20});
  EXPECT_EQ(HitsAt({590, 500}), "plate");
  // The long side now runs from 400 to 600 upwards, and the old point is outside the thin one.
  plate.GetTransform().SetLocalAngles({0, 0, 90});
  EXPECT_EQ(HitsAt({590, 500}), "");
  EXPECT_EQ(HitsAt({500, 590}), "plate");
  // Scaling acts along the plate's own axis, which points upwards after the turn: it now reaches
  // from 450 to 550, short of 590.
  plate.GetTransform().SetLocalScale({0.5f, 1, 1});
  EXPECT_EQ(HitsAt({500, 590}), "");
}

TEST_F(CanvasHitTest, CanvasesSortByOrderThenByTree) {
  Canvas& first = AddCanvas("first", &canvas->Owner());
  Canvas& second = AddCanvas("second", &canvas->Owner());
  AddPlate("a", &first.Owner(), {100, 100});
  AddPlate("b", &second.Owner(), {100, 100});
  AddPlate("c", nullptr, {100, 100});
  // Nested canvases that do not override their sorting take their turn in the tree, and "c" was
  // added last.
  EXPECT_EQ(HitsAt({100, 100}), "c b a");
  first.SetOverridesSorting(true);
  second.SetOverridesSorting(true);
  // Both orders lift the canvases above "c". Between equal orders the later one in the tree wins.
  first.SetSortingOrder(10);
  second.SetSortingOrder(10);
  EXPECT_EQ(HitsAt({100, 100}), "b a c");
  first.Owner().SetSiblingIndex(9);
  EXPECT_EQ(HitsAt({100, 100}), "a b c");
  // A higher order beats the place in the tree, where "first" is now the last.
  second.SetSortingOrder(20);
  EXPECT_EQ(HitsAt({100, 100}), "b a c");
}

TEST_F(CanvasHitTest, ASwitchedOffCanvasIsNotHitButGoesOn) {
  Canvas& screen = AddCanvas("screen", &canvas->Owner());
  Canvas& inner = AddCanvas("inner", &screen.Owner());
  inner.SetOverridesSorting(true);
  SceneObject& plate = AddPlate("plate", &screen.Owner(), {100, 100});
  AddPlate("deep", &inner.Owner(), {100, 100});
  EXPECT_EQ(HitsAt({100, 100}), "deep plate");
  // This takes the nested canvas out of the hits as well, although it sorts by itself, but the
  // components below keep running.
  screen.SetEnabled(false);
  EXPECT_EQ(HitsAt({100, 100}), "");
  EXPECT_TRUE(plate.Get<Plate>()->IsRunning());
  screen.SetEnabled(true);
  EXPECT_EQ(HitsAt({100, 100}), "deep plate");
  // The nested canvases here have no raycaster of their own until now; one that is off silences
  // its whole subtree.
  screen.Owner().Add<GraphicRaycaster>().SetEnabled(false);
  EXPECT_EQ(HitsAt({100, 100}), "");
}

TEST_F(CanvasHitTest, APressAndItsReleaseComeInOrder) {
  SceneObject& panel = AddPlate("panel", nullptr, {300, 300}, {400, 400});
  SceneObject& button = AddPlate("button", &panel, {200, 200});
  panel.Add<PointerListener>();
  button.Add<PointerListener>();
  MouseTo({300, 300});
  RunFrames();
  // Entering is told to the hit object and then to its parent, whereas a press goes to the button
  // alone.
  EXPECT_EQ(Calls(), "button.enter panel.enter");
  Click({300, 300});
  EXPECT_EQ(Calls(), "button.down button.up button.click1");
  RunFrames(6);  // a tenth of a second
  Click({300, 300});
  EXPECT_EQ(Calls(), "button.down button.up button.click2");
  // After eighteen frames, three tenths of a second at the same pace, the count begins again at 1.
  RunFrames(18);
  Click({300, 300});
  EXPECT_EQ(Calls(), "button.down button.up button.click1");

  // The finger is a pointer of its own: the button is entered again although the mouse still rests
  // there.
  Feed({.kind = InputEvent::Kind::TouchBegan, .position = {300, 300}, .finger = 1});
  RunFrames();
  // Move and end are fed together, and the release is told before the exits.
  Feed({.kind = InputEvent::Kind::TouchMoved, .position = {900, 300}, .finger = 1});
  Feed({.kind = InputEvent::Kind::TouchEnded, .position = {900, 300}, .finger = 1});
  RunFrames(2);
  EXPECT_EQ(Calls(), "button.enter panel.enter button.down button.up button.exit panel.exit")
      << "let go elsewhere: no click";
}

TEST_F(CanvasHitTest, ADragTakesThePressAway) {
  SceneObject& list = AddPlate("list", nullptr, {300, 300}, {400, 400});
  SceneObject& row = AddPlate("row", &list, {200, 200});
  list.Add<DragListener>();
  row.Add<PointerListener>();
  MouseTo({900, 900});
  Press({300, 300});
  RunFrames();
  MouseTo({310, 300});
  RunFrames();
  // The row takes no drags, so the potential drag goes to the list above it. The press comes
  // before the enters, as both happen in one frame.
  EXPECT_EQ(Calls(), "row.down list.potential row.enter list.enter") << "ten pixels are no drag yet";
  MouseTo({350, 300});
  RunFrames();
  // At 50 pixels from the press the drag begins, and the row gets its release early. That is why
  // no click follows when the button is let go.
  EXPECT_EQ(Calls(), "list.begin row.up list.drag");
  Release({350, 300});
  RunFrames();
  EXPECT_EQ(Calls(), "list.drop list.end");
}

}  // namespace
