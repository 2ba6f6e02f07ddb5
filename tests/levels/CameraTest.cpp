#include "levels/camera/CameraController.h"
#include "levels/camera/CameraHelpers.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class CameraTest : public CoreTest {
 protected:
  CameraTest() {
    rig = Instantiate(Read<SceneObject>(R"({ "name": "Rig", "Camera": {}, "CameraController": {
      "currentCamera": "#Rig", "cameraInfos": [
        { "type": "Default", "positionOffset": [0, 0, 10] },
        { "type": "Near", "positionOffset": [0, 0, 4], "switchDuration": 0.5, "followSpeed": 1000 },
        { "type": "Far", "positionOffset": [0, 0, 20], "switchDuration": 1, "followSpeed": 1000,
          "switchSettings": { "prevCameraTypes": ["Near"], "switchDuration": 3, "switchFollowSpeed": 500 } },
        { "type": "Still", "updateType": "None" }] } })"))
              .Get<CameraController>();
  }
  float Distance() const { return rig->GetTransform().Position().z; }
  /// Seconds until the callback of the switch.
  float Switch(const char* type) {
    bool isDone = false;
    rig->SetNewCameraInfo(type, {&owner, [&] { isDone = true; }});
    switchSpeed = rig->CurrentFollowSpeed;
    int frames = 0;
    while (!isDone && ++frames < 600) RunFrames();
    return std::round(float(frames) / 6) / 10;
  }

  Ref<CameraController> rig;
  float switchSpeed = 0;
  int calls = 0;
  const Callback<> count{&owner, [this] { ++calls; }};
};

TEST_F(CameraTest, ASwitchTakesAsLongAsWhereItComesFromSays) {
  EXPECT_EQ(Distance(), 10);
  EXPECT_EQ(Switch("Far"), 1);
  EXPECT_NEAR(Distance(), 20, 0.01f);
  EXPECT_EQ(Switch("Near"), 0.5f);
  EXPECT_EQ(Switch("Far"), 3);
  EXPECT_EQ(switchSpeed, 500);
  EXPECT_EQ(rig->CurrentFollowSpeed, 1000);
  EXPECT_EQ(Switch("Unknown"), 10);  // never
  EXPECT_EQ(rig->CurrentCameraInfo().Type, "Far");
}

TEST_F(CameraTest, ANewTargetIsFollowedFromWhereTheCameraIs) {
  Transform& target = Add("Target").GetTransform();
  target.SetPosition({5, 0, 0});
  rig->SetCurrentTarget(&target);
  RunFrames(60);
  EXPECT_NEAR(rig->GetTransform().Position().x, 0, 0.001f);
  target.SetPosition({6, 0, 0});
  RunFrames(200);
  EXPECT_NEAR(rig->GetTransform().Position().x, 1, 0.001f);
  rig->SetNewCameraInfo("Still", {}, {}, true);
  target.SetPosition({9, 0, 0});
  RunFrames(60);
  EXPECT_NEAR(rig->GetTransform().Position().x, 6, 0.001f);
}

TEST_F(CameraTest, AShakeEndsAndSaysSo) {
  const auto isShaking = [&] {
    const glm::vec3 place = rig->GetTransform().Position();
    RunFrames();
    return glm::distance(rig->GetTransform().Position(), place) > 0.01f;
  };
  rig->Shake({.Duration = 0.5f, .Amount = 0.2f}, count);
  EXPECT_TRUE(isShaking());
  EXPECT_EQ(calls, 0);
  RunFrames(120);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(isShaking());
}

TEST_F(CameraTest, AShakeInGameTimeRestsDuringAPause) {
  const auto moves = [&](float scale) {
    Time::SetScale(scale);
    RunFrames(60);
    const glm::vec3 place = rig->GetTransform().Position();
    RunFrames();
    return glm::distance(rig->GetTransform().Position(), place) > 0.001f;
  };
  rig->Shake({.Duration = 5, .Amount = 0.2f});
  EXPECT_FALSE(moves(0));
  EXPECT_TRUE(moves(1));
}

TEST_F(CameraTest, ItLooksAtWhatItsAssetNamesFromTheStart) {
  const auto* watcher = Instantiate(Read<SceneObject>(R"({ "name": "Place", "children": [
    { "name": "Seen", "position": [10, 0, 0] },
    { "name": "Rig", "CameraController": { "defaultLookTarget": "#Seen", "cameraInfos": [
        { "type": "Default", "positionOffset": [0, 0, 10], "angle": [0, 0, 0] }] } }] })"))
                            .GetInTree<CameraController>();
  const glm::vec3 way = glm::vec3(10, 0, 0) - watcher->GetTransform().Position();
  EXPECT_NEAR(glm::dot(watcher->GetTransform().Forward(), glm::normalize(way)), 1, 0.001f);
}

TEST_F(CameraTest, ANameIsReadableFromTheFrameInWhichItAppears) {
  auto& name = Add("Name").Add<LookAtCameraObject>();
  name.GetTransform().SetPosition({0, 0, 20});
  name.SetLookTarget(&rig->GetTransform());
  EXPECT_NEAR(name.GetTransform().Forward().z, -1, 0.001f);
}

TEST_F(CameraTest, ABoxFitsIntoTheWidthOfTheScreen) {
  auto& fitter =
      *Instantiate(
           Read<SceneObject>(
               R"({ "name": "Map", "Camera": { "isOrthographic": true }, "CameraController": { "currentCamera": "#Map" },
    "BoundsContainer": { "bounds": { "min": [-4, 0, -1], "max": [4, 0, 1] } },
    "CameraResolutionFitter": { "cameraController": "#Map", "boundsContainer": "#Map" } })"))
           .Get<CameraResolutionFitter>();
  fitter.Fit();
  const Camera& camera = *fitter.Owner().Get<Camera>();
  EXPECT_NEAR(camera.Size() * 2 * camera.Aspect(), 8, 0.001f);
}

TEST_F(CameraTest, AShakeEndsOnceAndTheCameraComesBack) {
  rig->Shake(count);
  RunFrames(6);
  EXPECT_NE(rig->GetTransform().Position(), glm::vec3(0, 0, 10));
  rig->Shake({1, 0.5f, 0, true}, count);  // the first one is forgotten
  RunFrames(30);
  rig->BreakShake();
  EXPECT_EQ(calls, 1);
  RunFrames(300);
  EXPECT_EQ(calls, 1);
  EXPECT_NEAR(glm::distance(rig->GetTransform().Position(), glm::vec3(0, 0, 10)), 0, 0.001f);
}

}  // namespace
