#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "tests/engine/CanvasFixture.h"

using namespace engine;

namespace {

class LayoutTest : public CanvasTest {
 protected:
  /// Places along an axis as "from+size", from the group's left or upper side.
  static std::string PlacesOf(const SceneObject& group, int axis) {
    const Rect outer = RectOf(group)->LocalRect();
    std::string text;
    for (SceneObject* child : group.Children()) {
      const RectTransform& rect = *RectOf(*child);
      const Rect own = rect.LocalRect();
      const glm::vec2 min = own.Min() + glm::vec2(rect.LocalPosition()) - outer.Min();
      const float from = axis == 0 ? min.x : outer.height - min.y - own.height;
      text += fmt::format("{}{}+{}", text.empty() ? "" : " ", std::round(from), std::round(own.Size()[axis]));
    }
    return text;
  }
  static SceneObject& AddChild(SceneObject& group, float min, float preferred, float flexible) {
    SceneObject& child = AddRect("child", &group, {0, 0}, {10, 10});
    auto& element = child.Add<LayoutElement>();
    element.SetMinWidth(min);
    element.SetPreferredWidth(preferred);
    element.SetFlexibleWidth(flexible);
    element.SetPreferredHeight(20);
    return child;
  }
};

TEST_F(LayoutTest, ARowSharesItsWidth) {
  struct Case {
    const char* what;
    float width;
    bool expand;
    Alignment alignment;
    std::array<glm::vec3, 3> children;  // least, preferred, flexible
    const char* places;
  };
  const Case cases[] = {
      {"preferred sizes fit",
       400,
       false,
       Alignment::TopLeft,
       {{{0, 100, 0}, {0, 50, 0}, {0, 80, 0}}},
       "10+100 115+50 170+80"},
      {"in the middle", 400, false, Alignment::Top, {{{0, 100, 0}, {0, 50, 0}, {0, 80, 0}}}, "80+100 185+50 240+80"},
      {"at the right",
       400,
       false,
       Alignment::TopRight,
       {{{0, 100, 0}, {0, 50, 0}, {0, 80, 0}}},
       "150+100 255+50 310+80"},
      {"between preferred and least",
       170,
       false,
       Alignment::TopLeft,
       {{{40, 100, 0}, {10, 50, 0}, {50, 50, 0}}},
       "10+64 79+26 110+50"},
      {"too narrow", 50, false, Alignment::TopLeft, {{{40, 100, 0}, {10, 50, 0}, {50, 50, 0}}}, "10+40 55+10 70+50"},
      {"flexible ones share",
       400,
       false,
       Alignment::TopLeft,
       {{{0, 100, 1}, {0, 50, 0}, {0, 80, 3}}},
       "10+135 150+50 205+185"},
      {"all are expanded",
       400,
       true,
       Alignment::TopLeft,
       {{{0, 100, 0}, {0, 50, 0}, {0, 70, 0}}},
       "10+150 165+100 270+120"},
  };
  for (const Case& one : cases) {
    SceneObject& row = AddRect(one.what, &canvas->Owner(), {500, 500}, {one.width, 100});
    auto& group = row.Add<HorizontalLayoutGroup>();
    group.SetPadding({10, 0, 10, 0});
    group.SetSpacing(5);
    group.SetExpandsWidth(one.expand);
    group.SetChildAlignment(one.alignment);
    for (const glm::vec3& child : one.children) AddChild(row, child.x, child.y, child.z);
    RunFrames();
    EXPECT_EQ(PlacesOf(row, 0), one.places) << one.what;
    EXPECT_EQ(PlacesOf(row, 1), "0+20 0+20 0+20") << one.what;
  }
}

TEST_F(LayoutTest, AGridFillsItsLines) {
  struct Case {
    const char* what;
    GridCorner corner;
    GridAxis axis;
    GridConstraint constraint;
    Alignment alignment;
    const char *columns, *rows;
  };
  using enum GridCorner;
  // Five cells of 50 x 20 with 10 between them, in 200 x 100.
  for (const Case& one :
       {Case{"as many as fit", UpperLeft, GridAxis::Horizontal, GridConstraint::Flexible, Alignment::TopLeft,
             "0+50 60+50 120+50 0+50 60+50", "0+20 0+20 0+20 30+20 30+20"},
        Case{"from the lower right, centered", LowerRight, GridAxis::Horizontal, GridConstraint::Flexible,
             Alignment::Center, "135+50 75+50 15+50 135+50 75+50", "55+20 55+20 55+20 25+20 25+20"},
        Case{"two columns", UpperLeft, GridAxis::Horizontal, GridConstraint::FixedColumnCount, Alignment::TopLeft,
             "0+50 60+50 0+50 60+50 0+50", "0+20 0+20 30+20 30+20 60+20"},
        Case{"downwards in two rows", UpperLeft, GridAxis::Vertical, GridConstraint::FixedRowCount, Alignment::TopLeft,
             "0+50 0+50 60+50 60+50 120+50", "0+20 30+20 0+20 30+20 0+20"}}) {
    SceneObject& object = AddRect(one.what, &canvas->Owner(), {500, 500}, {200, 100});
    auto& grid = object.Add<GridLayoutGroup>();
    grid.SetCellSize({50, 20});
    grid.SetSpacing({10, 10});
    grid.SetStart(one.corner, one.axis);
    grid.SetConstraint(one.constraint, 2);
    grid.SetChildAlignment(one.alignment);
    for (int i = 0; i < 5; ++i) AddRect("cell", &object, {0, 0}, {1, 1});
    RunFrames();
    EXPECT_EQ(PlacesOf(object, 0), one.columns) << one.what;
    EXPECT_EQ(PlacesOf(object, 1), one.rows) << one.what;
  }
}

TEST_F(LayoutTest, AChangeDeepInsideReachesAllThatFitIt) {
  SceneObject& panel = AddRect("panel", &canvas->Owner(), {500, 500}, {10, 10});
  panel.Add<VerticalLayoutGroup>().SetPadding({4, 4, 4, 4});
  panel.Add<ContentSizeFitter>().SetFit(FitMode::PreferredSize, FitMode::PreferredSize);
  SceneObject& row = AddRect("row", &panel, {0, 0}, {10, 10});
  row.Add<HorizontalLayoutGroup>().SetSpacing(10);
  SceneObject& text = AddChild(row, 0, 100, 0);
  AddChild(row, 0, 30, 0);
  RunFrames();
  EXPECT_EQ(RectOf(panel)->Size(), glm::vec2(148, 28));
  text.Get<LayoutElement>()->SetPreferredWidth(200);
  RunFrames();
  EXPECT_EQ(RectOf(panel)->Size(), glm::vec2(248, 28));
  text.SetActive(false);
  RunFrames();
  EXPECT_EQ(RectOf(panel)->Size(), glm::vec2(38, 28));
}

TEST_F(LayoutTest, ListenersRunAfterTheLayoutAndTheirChangesShowAtOnce) {
  SceneObject& row = AddRect("row", &canvas->Owner(), {500, 500}, {400, 100});
  row.Add<HorizontalLayoutGroup>();
  SceneObject& first = AddChild(row, 0, 100, 0);
  AddChild(row, 0, 50, 0);
  std::string seen;
  Layout::CanvasesWillRender().Add(&row, [&] {
    seen = PlacesOf(row, 0);
    first.Get<LayoutElement>()->SetPreferredWidth(70);
  });
  RunFrames();
  EXPECT_EQ(seen, "0+100 100+50");
  EXPECT_EQ(PlacesOf(row, 0), "0+70 70+50");
}

TEST_F(LayoutTest, TheCanvasKeepsItsUnitsOnEveryScreen) {
  struct Case {
    glm::ivec2 screen;
    ScreenMatch match;
    glm::vec2 size;
  };
  for (const Case& one : {Case{{1080, 1920}, ScreenMatch::Inside, {1080, 1920}},
                          Case{{540, 1260}, ScreenMatch::Inside, {1080, 2520}},   // 9:21
                          Case{{1440, 1920}, ScreenMatch::Inside, {1440, 1920}},  // 3:4
                          Case{{1440, 1920}, ScreenMatch::Width, {1080, 1440}},
                          Case{{540, 1260}, ScreenMatch::Height, {822.857f, 1920}}}) {
    Screen::SetWindowSize(one.screen, one.screen);
    canvas->Owner().Get<CanvasScaler>()->SetMatch(one.match);
    RunFrames();
    EXPECT_NEAR(glm::distance(canvas->Rectangle().Size(), one.size), 0, 0.01f) << one.screen.x;
    EXPECT_NEAR(canvas->Rectangle().WorldCorners()[2].x, one.screen.x, 0.01f) << "an overlay's world is the screen";
  }
}

}  // namespace
