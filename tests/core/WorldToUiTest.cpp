/*
 * Checks the conversions between places in the world, on the screen and on the canvas of the
 * screens, along with helpers that place, anchor and turn rectangles. Every test runs twice, with
 * the canvas over everything and with the canvas in the view of its own camera, and has to give
 * the same results. The fixture writes the prefabs for the chosen mode, hands over the main
 * camera, and only then lets the screens be created.
 */
#include <glm/gtx/string_cast.hpp>

#include "core/config/GameContainer.h"
#include "core/scene/BehaviourUtils.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "screens/ScreensManager.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

/// The screens' canvas over everything, or in the view of a camera of its own.
class WorldToUiTest : public ContentTest, public testing::WithParamInterface<bool> {
 protected:
  WorldToUiTest() {
    // The window has 540 x 960 pixels, but the canvas comes out at 1080 x 1920 units, so canvas
    // numbers in the tests are twice those of the screen.
    Screen::SetWindowSize({540, 960}, {540, 960});
    Picture::SetSize({540, 960});
    Write("Prefabs/GameContainer.json", R"({ "name": "GameContainer", "GameContainer": {} })");
    Write("Prefabs/ScreensManager.json",
          fmt::format(R"({{ "name": "ScreensManager",
      "ScreensManager": {{ "mainCanvas": "#Canvas", "canvasScaler": "#Canvas", "screensTransform": "#Canvas" {} }},
      "children": [
        {{ "name": "UI camera", "position": [500, 0, 0], "Camera": {{ "isOrthographic": true }} }},
        {{ "name": "Canvas", "rect": {{}}, "CanvasScaler": {{}}, "Canvas": {{ {} }} }}] }})",
                      GetParam() ? R"(, "guiCamera": "#UI camera")" : "",
                      GetParam() ? R"("mode": "Camera", "camera": "#UI camera", "planeDistance": 20)" : ""));
    GameContainer::Instance().SetMainCamera(&camera);
    camera.GetTransform().SetPose({1, 2, 10}, FromAngles({0, 180, 0}));
    ScreensManager::Instance();
    RunFrames(2);
  }
  ~WorldToUiTest() override { RestartManagers(); }

  // Inside the fixture this hides the class of the same name, which is why the tests write
  // engine::Canvas for that one.
  static RectTransform& Canvas() { return *ScreensManager::Instance().MainCanvasRect(); }
  RectTransform& AddRect(const glm::vec2& position, const glm::vec2& size) {
    SceneObject& object = Canvas().Owner().AddChild("rect", &RectTransform::StaticClass());
    auto& rect = *object.Get<RectTransform>();
    rect.SetAnchoredPosition(position);
    rect.SetSizeDelta(size);
    return rect;
  }

  // Members are set up before the body of the constructor runs, so the camera is there when the
  // container gets it.
  Camera& camera = Add("Camera").Add<Camera>();
};
INSTANTIATE_TEST_SUITE_P(, WorldToUiTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "WithItsCamera" : "OverEverything"; });

// Both sides must be vectors of the same size, which is why places on the screen are cut to two
// components. It ends in a stream, so more text can follow.
#define EXPECT_AT(actual, expected) EXPECT_LT(glm::distance(actual, expected), 0.01f) << glm::to_string(actual)

TEST_P(WorldToUiTest, APointIsSeenAtOnePlaceAndComesBack) {
  // All the points have z = 0. A place on the screen has no depth of its own, so only points in a
  // known plane can be found again from it.
  for (const glm::vec3& point : {glm::vec3(1, 2, 0), {3, -1, 0}, {-2, 4, 0}}) {
    const glm::vec3 inUi = BehaviourUtils::GetUiPositionFromWorld(point);
    EXPECT_AT(engine::Canvas::Of(Canvas().Owner())->WorldToScreen(inUi), glm::vec2(camera.WorldToScreen(point)));
    EXPECT_AT(BehaviourUtils::GetWorldPositionFromUi(inUi), point);

    const glm::vec2 onCanvas = BehaviourUtils::GetScreenPosition(point);
    EXPECT_AT(BehaviourUtils::GetWorldPosition(onCanvas), point);
    // Canvas places count from the lower left corner, anchored ones from the middle; half the size
    // lies between them.
    const glm::vec2 fromMiddle = onCanvas - Canvas().Size() / 2.f;
    EXPECT_AT(BehaviourUtils::GetWorldPositionFromUiAnchored(fromMiddle), point);
    EXPECT_AT(BehaviourUtils::GetScreenAnchoredPosition(inUi), fromMiddle);
  }
  EXPECT_AT(BehaviourUtils::GetUiCenterPosition(), Canvas().Position());
}

TEST_P(WorldToUiTest, RectanglesAreMeasuredFromAPointOfTheCanvas) {
  const RectTransform& rect = AddRect({100, -50}, {200, 100});
  EXPECT_AT(BehaviourUtils::GetScreenAnchoredPosition(rect), glm::vec2(100, -50));
  // Seen from the corner the middle is at (540, 960), so the result is (540 + 100, 960 - 50).
  EXPECT_AT(BehaviourUtils::GetScreenAnchoredPosition(rect, 0, 0), glm::vec2(640, 910));
}

TEST_P(WorldToUiTest, BubblesStayInsideTheCanvas) {
  struct Case {
    float x;  // of the bubble's middle
    float shift;
  };
  // The canvas reaches 540 units to each side. A bubble at 500 that is 200 wide ends at 600; with
  // the margin of 10 it is 70 too far, hence -70. At 400 it ends at 510 with the margin and may
  // stay.
  for (const Case& one : {Case{0, 0}, {400, 0}, {500, -70}, {-500, 70}}) {
    RectTransform& bubble = AddRect({one.x, 30}, {200, 100});
    RectTransform& moving = AddRect({7, 40}, {10, 10});
    BehaviourUtils::MoveFromBoundsX(moving, bubble, 10);
    // The shift replaces the old x of 7 and is not added to it; y is kept.
    EXPECT_AT(moving.AnchoredPosition(), glm::vec2(one.shift, 40)) << one.x;
  }
}

TEST_P(WorldToUiTest, PartsOfTheScreenBecomeAnchors) {
  RectTransform& rect = AddRect({0, 0}, {0, 0});
  // Pixels become shares of the window: 54 / 540 = 0.1 and (54 + 270) / 540 = 0.6, and likewise
  // for the height.
  BehaviourUtils::ApplyAnchoredRect(rect, {54, 96, 270, 480});
  EXPECT_AT(rect.AnchorMin(), glm::vec2(0.1f, 0.1f));
  EXPECT_AT(rect.AnchorMax(), glm::vec2(0.6f, 0.6f));
  // From the middle, -96 gives 0.5 - 96 / 960 = 0.4, and the height adds 0.1. The x of 0 is not
  // moved and stays at the left edge.
  BehaviourUtils::ApplyAnchoredRect(rect, {0, -96, 540, 96}, true);
  EXPECT_AT(rect.AnchorMin(), glm::vec2(0, 0.4f)) << "counted from the middle, but for 0";
  EXPECT_AT(rect.AnchorMax(), glm::vec2(1, 0.5f));
  // Only the size is compared; the position of (5, 5) does not matter.
  EXPECT_TRUE(BehaviourUtils::IsSameWithScreen({5, 5, 540, 960}));
  EXPECT_FALSE(BehaviourUtils::IsSameWithScreen({0, 0, 540, 959}));
}

TEST_P(WorldToUiTest, ArrowsPointFromOnePlaceToAnother) {
  RectTransform& arrow = AddRect({0, 0}, {10, 10});
  // An angle of 0 points up and angles grow counterclockwise, so left is 90 and right is 270, not
  // -90. Two equal places give no direction and leave 0.
  for (const auto& [to, angle] :
       {std::pair(glm::vec2(5, 5), 0.f), {{5, 9}, 0.f}, {{0, 5}, 90.f}, {{9, 5}, 270.f}, {{5, 0}, 180.f}}) {
    BehaviourUtils::RotateDirection(arrow, {5, 5}, to);
    EXPECT_NEAR(arrow.LocalAngles().z, angle, 1e-3f);
  }
}

}  // namespace
