#include <numeric>

#include "tests/Allocations.h"
#include "tests/GpuTest.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/scroll/CustomScrollRect.h"
#include "ui/scroll/OptimizedGridLayout.h"

using namespace game;

namespace {

/// A view of 500 x 500 units in the middle of the screen, over a content of 500 x 2000.
class ScrollTest : public WidgetsTest {
 protected:
  ScrollTest() {
    scroll = Make(R"({ "name": "View", "rect": { "size": [500, 500] },
      "CustomScrollRect": { "horizontal": false, "content": "#Content" }, "Box": {},
      "children": [{ "name": "Content", "rect": { "anchors": "FillTop", "pivot": [0.5, 1], "position": [0, 0], "size": [0, 2000] } }] })")
                 .Get<CustomScrollRect>();
    RunFrames(2);
  }
  float Way() const { return scroll->Content()->AnchoredPosition().y; }
  Ref<CustomScrollRect> scroll;
};
using enum InputEvent::Kind;

TEST_F(ScrollTest, OneFingerLeadsAndTheEndsGiveWay) {
  // Ten pixels are lost before a press is a drag.
  Touch(TouchBegan, 1, {540, 900});
  Touch(TouchMoved, 1, {540, 950});
  Touch(TouchMoved, 1, {540, 1050});
  EXPECT_FLOAT_EQ(Way(), 100);
  Touch(TouchBegan, 2, {540, 900});
  Touch(TouchMoved, 2, {540, 700});
  EXPECT_FLOAT_EQ(Way(), 100) << "the second finger moves nothing";
  Touch(TouchMoved, 1, {540, 850});
  EXPECT_NEAR(Way(), -49.5f, 0.1f) << "100 units past the end";
  Touch(TouchEnded, 1, {540, 850});
  RunFrames(90);
  EXPECT_NEAR(Way(), 0, 0.5f);
}

TEST_F(ScrollTest, GoesOnWhenItIsLetGo) {
  Touch(TouchBegan, 1, {540, 800});
  for (int i = 1; i <= 10; ++i) Touch(TouchMoved, 1, {540, 800 + i * 20});
  Touch(TouchEnded, 1, {540, 1000});
  const float released = Way();
  RunFrames(60);
  EXPECT_GT(Way(), released + 200);
  Touch(TouchBegan, 1, {540, 960});
  const float caught = Way();
  RunFrames(10);
  EXPECT_FLOAT_EQ(Way(), caught);
  Touch(TouchEnded, 1, {540, 960});
  Feed({.kind = MouseMoved, .position = {540, 960}});
  float farthest = 0;
  for (int i = 0; i < 200; ++i) {
    if (i < 60) Feed({.kind = Scrolled, .position = {0, -1}});
    RunFrames();
    farthest = std::max(farthest, Way());
  }
  EXPECT_LT(farthest, 1750) << "the end gives way a little";
  EXPECT_NEAR(Way(), 1500, 0.5f) << "the wheel leads to the end and not beyond";
  EXPECT_NEAR(scroll->VerticalNormalizedPosition(), 0, 0.001f);
}

TEST_F(ScrollTest, SwitchedOffInTheMiddleOfADragItEndsIt) {
  std::string told;
  scroll->OnDragStateChangedEvent.Add(&owner, [&](bool isDragging) { told += isDragging ? '1' : '0'; });
  Touch(TouchBegan, 1, {540, 900});
  Touch(TouchMoved, 1, {540, 950});
  scroll->Owner().SetActive(false);
  scroll->Owner().SetActive(true);
  Touch(TouchMoved, 1, {540, 1050});
  EXPECT_EQ(told, "10");
  EXPECT_FLOAT_EQ(Way(), 0);
}

class TestRow : public Component {
  FIELDS(TestRow, Component)
 public:
  int number = 0;
};
REGISTER(TestRow)
class TestGrid : public OptimizedGridLayout<TestRow, int> {
  FIELDS(TestGrid, OptimizedGrid)
};
REGISTER(TestGrid)

TEST_F(ScrollTest, AThousandRowsHaveADozenViews) {
  Write("Row.json", R"({ "name": "Row", "rect": {}, "TestRow": {} })");
  TestGrid& grid =
      *Make(
           R"({ "name": "Grid", "rect": { "size": [500, 500] }, "CustomScrollRect": { "horizontal": false, "content": "#Items" },
    "TestGrid": { "basicView": "Row", "content": "#Items", "scrollRect": "#Grid", "childForceExpandWidth": true, "cellSize": [400, 50], "spacing": [0, 10] },
    "children": [{ "name": "Items", "rect": { "anchors": "FillTop", "pivot": [0.5, 1], "position": [0, 0], "size": [0, 0] } }] })")
           .Get<TestGrid>();
  RunFrames(2);
  grid.Initialize({&owner, [](const TestGrid::ActiveElement& row) { row.View->number = row.Data; }});
  std::vector<int> numbers(1000);
  std::iota(numbers.begin(), numbers.end(), 1);
  grid.AddItems(numbers);
  CustomScrollRect& list = *grid.Owner().Get<CustomScrollRect>();
  EXPECT_FLOAT_EQ(list.Content()->Size().y, 1000 * 60 + 10);
  const auto shown = [&grid] {
    int least = 2000, most = 0;
    for (const auto& row : grid.ActiveElements()) {
      least = std::min(least, row.Data);
      most = std::max(most, row.Data);
      EXPECT_EQ(row.View->number, row.Data);
    }
    return fmt::format("{}-{}", least, most);
  };
  EXPECT_EQ(shown(), "1-9");
  list.SetVerticalNormalizedPosition(0);
  RunFrames();
  EXPECT_EQ(shown(), "992-1000");
  list.SetVerticalNormalizedPosition(1);
  RunFrames();
  grid.Sort([](int a, int b) { return a > b; });
  list.SetVerticalNormalizedPosition(0);
  RunFrames();
  EXPECT_EQ(shown(), "1-9");
  TestGrid::ActiveElement row;
  ASSERT_TRUE(grid.TryGetActiveElement(9, row));
  grid.DisposeActiveElement(row);
  grid.DestroyActiveElement(row);
  grid.RemoveActiveElement(row);
  EXPECT_EQ(shown(), "1-8");
  grid.Refresh();
  EXPECT_EQ(shown(), "1-9");
}

/// The rows come from the pool, which ends with the test.
class ListsTest : public GpuTest {
 protected:
  ~ListsTest() override { RestartManagers(); }
};

TEST_F(ListsTest, ScrollsWithoutAnAllocationWhileNoRowComes) {
  Scenes::Load("lists");
  RunFrames(30);
  CustomScrollRect* list = nullptr;
  for (CustomScrollRect* one : Scenes::FindAll<CustomScrollRect>())
    if (one->IsVertical()) list = one;
  const auto framesThatAllocate = [list](int frames, float velocity) {
    int count = 0;
    while (frames-- > 0) {
      list->SetVelocity({0, velocity});
      const size_t before = AllocationCount();
      RunFrames();
      Picture::Draw();
      if (AllocationCount() != before) ++count;
    }
    return count;
  };
  framesThatAllocate(200, 2400);
  EXPECT_LE(framesThatAllocate(100, 60), 2) << "one row comes and one goes on a way of 100 units";
}

}  // namespace
