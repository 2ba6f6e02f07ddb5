#include "engine/ui/RectTransform.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class SizeListener : public Component {
  FIELDS(SizeListener, Component)
 public:
  void OnRectChanged() override { ++calls; }
  int calls = 0;
};
REGISTER(SizeListener)

class RectTest : public ContentTest {
 protected:
  /// 400 x 200 with its lower left at the world's origin.
  RectTransform& AddParent() {
    RectTransform& parent = AddRect(nullptr);
    parent.SetPivot({0, 0});
    parent.SetSizeDelta({400, 200});
    return parent;
  }
  static RectTransform& AddRect(RectTransform* parent) {
    auto object = SceneObject::Make("rect", &RectTransform::StaticClass());
    SceneObject& added =
        parent ? parent->Owner().AddChild(std::move(object)) : Scenes::Active().Adopt(std::move(object));
    return *RectOf(added);
  }
};

TEST_F(RectTest, PlaceFollowsFromAnchorsPivotAndOffsets) {
  struct Case {
    const char* anchors;
    glm::vec2 pivot, position, size;
    glm::vec2 lowerLeft, upperRight;  // in the world
  };
  const Case cases[] = {
      {"Center", {.5f, .5f}, {0, 0}, {100, 50}, {150, 75}, {250, 125}},
      {"TopLeft", {0, 1}, {10, -20}, {100, 50}, {10, 130}, {110, 180}},
      {"TopRight", {.5f, .5f}, {-60, -35}, {100, 50}, {290, 140}, {390, 190}},
      {"Fill", {.5f, .5f}, {0, 0}, {-20, -40}, {10, 20}, {390, 180}},
      {"Fill", {0, 0}, {10, 20}, {-20, -40}, {10, 20}, {390, 180}},
      {"FillBottom", {.5f, 0}, {0, 5}, {0, 30}, {0, 5}, {400, 35}},
      {"[0.25,0,0.75,1]", {1, 1}, {0, 0}, {0, 0}, {100, 0}, {300, 200}},
  };
  RectTransform& parent = AddParent();
  for (const Case& one : cases) {
    RectTransform& rect = AddRect(&parent);
    Anchors anchors;
    ASSERT_TRUE(Anchors::Parse(one.anchors, anchors)) << one.anchors;
    rect.SetAnchors(anchors.min, anchors.max);
    rect.SetPivot(one.pivot);
    rect.SetAnchoredPosition(one.position);
    rect.SetSizeDelta(one.size);
    const auto corners = rect.WorldCorners();
    EXPECT_EQ(glm::vec2(corners[0]), one.lowerLeft) << one.anchors;
    EXPECT_EQ(glm::vec2(corners[2]), one.upperRight) << one.anchors;

    // The same place from its offsets, its size, and its place relative to the parent.
    const glm::vec2 min = rect.OffsetMin(), max = rect.OffsetMax();
    const glm::vec3 local = rect.LocalPosition();
    rect.SetOffsets({1, 2}, {30, 40});
    rect.SetOffsets(min, max);
    EXPECT_EQ(glm::vec2(rect.WorldCorners()[0]), one.lowerLeft) << one.anchors;
    rect.SetAnchoredPosition({7, 7});
    rect.SetLocalPosition(local);
    EXPECT_EQ(rect.AnchoredPosition(), one.position) << one.anchors;
    rect.SetSize({70, 60});
    EXPECT_EQ(rect.Size(), glm::vec2(70, 60)) << one.anchors;
  }
}

TEST_F(RectTest, ChangingAnchorsKeepsPositionAndSizeDelta) {
  RectTransform& rect = AddRect(&AddParent());
  rect.SetAnchoredPosition({5, 6});
  rect.SetSizeDelta({70, 80});
  rect.SetAnchors({0, 0}, {1, 1});
  rect.SetPivot({0, 1});
  EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(5, 6));
  EXPECT_EQ(rect.SizeDelta(), glm::vec2(70, 80));
}

TEST_F(RectTest, MarginsOfAnAssetKeepTheirDistanceWhateverThePivot) {
  Write("panel.json", R"({"rect": {"anchors": "Center", "pivot": [0, 0], "size": [400, 200]},
    "children": [
      {"name": "corner", "rect": {"anchors": "TopRight", "pivot": [0.2, 0.3], "margins": [0, 0, 10, 20], "size": [50, 40]}},
      {"name": "bar", "rect": {"anchors": "FillTop", "pivot": [0.2, 0.3], "margins": [5, 0, 15, 20], "size": [0, 30]}},
      {"name": "plain", "position": [3, 4], "rect": {"size": [10, 10]}}]})");
  SceneObject& panel = Instantiate(Assets::Load<SceneObject>("panel"));
  const auto corner = [&](const char* name, int which) {
    return glm::vec2(RectOf(*panel.FindChild(name))->WorldCorners()[size_t(which)]);
  };
  EXPECT_NEAR(glm::distance(corner("corner", 2), {390, 180}), 0, 1e-3);
  EXPECT_NEAR(glm::distance(corner("corner", 0), {340, 140}), 0, 1e-3);
  EXPECT_NEAR(glm::distance(corner("bar", 0), {5, 150}), 0, 1e-3);
  EXPECT_NEAR(glm::distance(corner("bar", 2), {385, 180}), 0, 1e-3);
  EXPECT_NEAR(glm::distance(corner("plain", 0), {198, 99}), 0, 1e-3);
}

TEST_F(RectTest, AChangedSizeIsToldToThoseWhoHangOnIt) {
  RectTransform& parent = AddParent();
  RectTransform& wide = AddRect(&parent);
  wide.SetAnchors({0, 0}, {1, 1});
  RectTransform& fixed = AddRect(&parent);
  auto& first = wide.Owner().Add<SizeListener>();
  auto& second = fixed.Owner().Add<SizeListener>();
  parent.SetSizeDelta({500, 200});
  parent.SetAnchoredPosition({9, 9});
  EXPECT_EQ(first.calls, 1);
  EXPECT_EQ(second.calls, 0);
}

}  // namespace
