#include "engine/ui/layout/Layout.h"
#include "tests/services/TestAdverts.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/layout/AutoResizeRectUiController.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/layout/ImageScaler.h"

using namespace game;

namespace {

glm::vec2 SizeOf(const SceneObject& object) { return glm::round(RectOf(object)->Size()); }

TEST_F(WidgetsTest, TheBannerTakesItsStripAndGivesItBack) {
  AddScreensManager();
  Write("settings.json", R"({ "class": "TestAdvertsSettings", "bannerHeightRatio": 0.078125 })");
  Write("adverts.json", R"({ "class": "AdvertisementManagerConfig", "platformSettings": { "android": "settings" } })");
  SceneObject& object = Make(R"({ "name": "content", "rect": { "anchors": "Fill", "size": [0, 0] },
    "AutoResizeRectUiController": { "offsets": [0, -10] } })");
  AdvertisementManager::Config = &Assets::Load<AdvertisementManagerConfig>("adverts");
  IScreenComponent& controller = *object.Get<IScreenComponent>();
  controller.IScreenComponentCreate::Create(nullptr);
  controller.Show();
  EXPECT_EQ(SizeOf(object), glm::vec2(1080, 1920));
  AdvertisementManager::Instance().ShowBanner("");
  EXPECT_EQ(SizeOf(object), glm::vec2(1080, 1760)) << "with a gap of its own";
  EXPECT_NEAR(RectOf(object)->WorldCorners()[0].y, 150, 0.1);
  AdvertisementManager::Instance().HideBanner();
  EXPECT_EQ(SizeOf(object), glm::vec2(1080, 1920));
  controller.Hide();
}

struct Fit {
  const char* name;
  const char* component;
  glm::vec2 size, fitted;
};
class FitTest : public WidgetsTest, public testing::WithParamInterface<Fit> {};

TEST_P(FitTest, GivesTheSize) {
  SceneObject& object = Make(fmt::format(R"({{ "name": "it", "rect": {{ "size": [{}, {}] }}, {} }})", GetParam().size.x,
                                         GetParam().size.y, GetParam().component));
  RunFrames(2);
  EXPECT_EQ(SizeOf(object), GetParam().fitted);
}

INSTANTIATE_TEST_SUITE_P(
    , FitTest,
    testing::Values(
        Fit{"KeepsWidth",
            R"("LayoutAspectRatioFitter": { "aspectRatio": [16, 9], "sizingMode": "KeepWidth" })",
            {320, 10},
            {320, 180}},
        Fit{"KeepsHeight",
            R"("LayoutAspectRatioFitter": { "aspectRatio": [16, 9], "sizingMode": "KeepHeight" })",
            {10, 90},
            {160, 90}},
        Fit{"FitsInside",
            R"("LayoutAspectRatioFitter": { "aspectRatio": [1, 2], "sizingMode": "FitInside" })",
            {100, 100},
            {50, 100}},
        Fit{"NothingOfNothing", R"("LayoutAspectRatioFitter": { "aspectRatio": [1, 2] })", {0, 100}, {0, 100}},
        Fit{"AsLargeAsItsContent",
            R"("CustomContentSizeFitter": { "horizontalFit": "PreferredSize", "horizontalPadding": 20,
            "horizontalRange": [0, 200] }, "LayoutElement": { "preferred": [150, -1] })",
            {10, 70},
            {170, 70}},
        Fit{"ButNotLarger",
            R"("CustomContentSizeFitter": { "horizontalFit": "PreferredSize", "horizontalPadding": 20,
            "horizontalRange": [0, 200] }, "LayoutElement": { "preferred": [190, -1] })",
            {10, 70},
            {200, 70}}),
    [](const auto& test) { return test.param.name; });

TEST_F(WidgetsTest, WhoNeedsARectangleSaysSo) {
  for (const char* name : {"CustomScrollRect", "KeepOnScreen", "LayoutAspectRatioFitter", "Text"})
    EXPECT_THROW(Make(fmt::format(R"({{ "name": "it", "{}": {{}} }})", name)), AssetError) << name;
}

TEST_F(WidgetsTest, ARectangleTakesTheProportionsOfItsPicture) {
  Write("wide.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><path d="M0 0H200V100Z"/></svg>)");
  for (const auto& [rect, size] : {std::pair(R"("size": [400, 90])", glm::vec2(400, 200)),
                                   {R"("anchors": "FillX", "size": [0, 90])", {1080, 540}}}) {
    SceneObject& object =
        Make(fmt::format(R"({{ "rect": {{ {} }}, "Image": {{ "sprite": "wide" }}, "ImageScaler": {{}} }})", rect));
    for (int i = 0; i < 3; ++i) object.Get<ImageScaler>()->Refresh();
    EXPECT_EQ(SizeOf(object), size) << "and does not grow with each refresh";
  }
}

TEST_F(WidgetsTest, WordsBesideAThingStayOnTheScreenAndOffTheThing) {
  struct Case {
    const char* name;
    int thing, words, width, shown;
  };
  const Case cases[] = {{"where they belong", -400, 456, 400, 456},
                        {"on the other side", 260, 456, 400, -456},
                        {"moved aside, as neither has room", 0, 456, 1000, 16},
                        {"moved aside from above", 260, 0, 860, -174}};
  for (const Case& one : cases) {
    SceneObject& thing = Make(fmt::format(R"({{ "rect": {{ "position": [{}, 0] }}, "children": [
      {{ "rect": {{ "position": [{}, 0], "size": [{}, 180] }}, "KeepOnScreen": {{}} }}] }})",
                                          one.thing, one.words, one.width));
    RunFrames(2);
    EXPECT_NEAR(thing.Child(0)->GetTransform().LocalPosition().x, one.shown, 0.1) << one.name;
  }
}

/// Counts how often it is built.
class Counted : public CustomResizableRect {
  FIELDS(Counted, CustomResizableRect)
 public:
  int rebuilds = 0;
  void ExecuteForceRebuild() override { ++rebuilds; }
};
REGISTER(Counted)

TEST_F(WidgetsTest, ManyForcedRefreshesAreOneRebuildOfTheOutermost) {
  SceneObject& outer = Make(R"({ "name": "outer", "rect": {}, "Counted": {}, "children": [
    { "name": "a", "rect": {}, "Counted": {} }, { "name": "b", "rect": {}, "Counted": {} }] })");
  RunFrames();
  for (int i = 0; i < 3; ++i)
    for (Counted* one : outer.GetAllInTree<Counted>()) one->ForceRefresh();
  RunFrames(3);
  EXPECT_EQ(outer.Get<Counted>()->rebuilds, 1);
  EXPECT_EQ(outer.Child(0)->Get<Counted>()->rebuilds, 0);

  outer.Child(0)->SetActive(false);
  outer.Child(0)->Get<Counted>()->ForceRefresh();
  RunFrames(2);
  EXPECT_EQ(outer.Get<Counted>()->rebuilds, 1) << "an inactive one waits";
  outer.Child(0)->SetActive(true);
  RunFrames();
  EXPECT_EQ(outer.Get<Counted>()->rebuilds, 2);
}

}  // namespace
