/*
 * Runs scene components inside real frames and compares transforms, renderers and surroundings
 * with worked-out values. Most tests describe an object in JSON, let Make write and instantiate
 * it, step time with RunFrames and then look at the result. A default frame lasts a sixtieth of a
 * second, so frame counts stand for times. Fog and ambient light live in the shared
 * Surroundings::Current(), which the tests that change it reset at their end.
 */
#include "audio/TimelineUtils.h"
#include "core/scene/ComplexTransformUtils.h"
#include "core/scene/RendererUtils.h"
#include "core/scene/SortingData.h"
#include "core/scene/components/Lifetimes.h"
#include "core/scene/components/Looks.h"
#include "core/scene/components/Motions.h"
#include "core/utils/LayerUtills.h"
#include "engine/render/MeshRenderer.h"
#include "tests/Allocations.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class SceneComponentsTest : public ContentTest {
 protected:
  // Managers outlive a single test, so they are restarted before the next one can meet their
  // state.
  ~SceneComponentsTest() override { RestartManagers(); }
  // Calls share one file name, so each replaces the description written by the one before.
  SceneObject& Make(std::string_view json) {
    Write("thing.json", json);
    return Instantiate(Assets::Load<SceneObject>("thing"));
  }
};

TEST_F(SceneComponentsTest, ThingsShrinkAndEndInGameTime) {
  constexpr std::string_view kThing =
      R"({ "name": "it", "ScalingObject": { "time": 0.5, "scaleDuration": 0.5 }, "AutoDestroyObject": { "destroyTime": 1.5 } })";
  const Ref<SceneObject> object = &Make(kThing);
  const Ref<SceneObject> endsEarly = &Make(kThing);
  // The clock counts unpaused frames: 10 + 35 = 45 are 0.75 s, halfway through a shrink that runs
  // from 0.5 s to 1 s. After 65 frames the scale is 0, and after 105, or 1.75 s, the destroy time
  // of 1.5 s has passed.
  RunFrames(10);
  Time::SetScale(0);
  RunFrames(200);
  EXPECT_EQ(object->GetTransform().LocalScale().x, 1) << "a pause stops its clock, too";
  Time::SetScale(1);
  // Ends the second object while its shrinking and destruction are still ahead, so the later
  // frames also show that nothing pending reaches for it.
  DestroyNow(*endsEarly);
  RunFrames(35);
  EXPECT_NEAR(object->GetTransform().LocalScale().x, 0.5f, 0.05f);
  RunFrames(20);
  EXPECT_EQ(object->GetTransform().LocalScale(), glm::vec3(0));
  RunFrames(40);
  EXPECT_FALSE(object);
}

TEST_F(SceneComponentsTest, AWheelTurnsAsFastInASlowPicture) {
  for (const char* updateType : {"Default", "Fixed"})
    for (const int frames : {60, 20}) {
      SceneObject& wheel = Make(
          fmt::format(R"({{ "RotatableObject": {{ "rotateVector": [0, 0, 90], "updateType": "{}" }} }})", updateType));
      // Both rates cover one second, as 60 steps of 1/60 s or 20 of 1/20 s, so 90 degrees a second
      // must give 90 either way.
      RunFrames(frames, 1.0 / frames);
      EXPECT_NEAR(glm::degrees(glm::angle(wheel.GetTransform().Rotation())), 90, 3) << updateType << " " << frames;
      DestroyNow(wheel);
    }
}

TEST_F(SceneComponentsTest, MovingThingsCostNoMemory) {
  SceneObject& root = Make(R"({ "name": "root", "children": [
    { "name": "wheel", "RotatableObject": { "rotateVector": [0, 0, 90] }, "children": [{ "name": "seat", "position": [1, 0, 0] }] },
    { "name": "guest", "AttachedObject": { "target": "#seat", "updateType": "Default" }, "AutoRotationComponent": {},
      "TransformInterpolator": { "interpolatePositionFactor": 0.5, "targetTransforms": ["#guest"] } },
    { "name": "fast", "SphereCollider": {}, "Body": { "drag": 0 }, "RigidbodyClamper": { "clampInfos": [["Velocity", 1]] } },
    { "name": "moved", "ComplexTransform": {} }] })");
  // The durations of 100 here and below far exceed the 90 frames that run, so the blends and
  // tweens are still busy while memory is counted.
  root.FindChild("guest")->Get<TransformInterpolator>()->Interpolate(100);
  auto& moved = *root.FindChild("moved")->Get<ComplexTransform>();
  ComplexTransformUtils::TweenMove(moved, "way", {9, 9, 9}, 100);
  ComplexTransformUtils::TweenRotate(moved, "turn", {0, 90, 0}, 100);
  RendererUtils::Apply({.isOn = true, .end = 10});
  RendererUtils::Apply({.isOn = true, .end = 90}, 100);
  // Lets one-time allocations, such as buffers growing to their size, happen before counting
  // starts.
  RunFrames(30);
  const size_t before = AllocationCount();
  RunFrames(60);
  EXPECT_EQ(AllocationCount() - before, 0);
  // The fog blend changed shared state, which the next test must not inherit.
  Surroundings::Current() = {};
}

TEST_F(SceneComponentsTest, RenderersGetTheirPlaceAndMaterials) {
  Write("paint.json", R"({ "class": "Material" })");
  // Both slots name the same asset, so a cloner that made one copy for the two would be caught
  // when slot 0 turns red and slot 1 has to stay white.
  const std::string_view json =
      R"({ "name": "it", "MeshRenderer": { "materials": ["paint", "paint"] }, "MaterialCloner": {},
    "SortingOrder": { "sortingRender": 20 } })";
  const SceneObject& object = Make(json);
  const auto& renderer = *object.Get<MeshRenderer>();
  EXPECT_EQ(renderer.GetSorting().order, 20);
  // The order also lifts the object slightly: 20 gives a height of 0.02, or 0.001 for each step.
  EXPECT_NEAR(object.GetTransform().Position().y, 0.02f, 1e-6f);
  Material& shared = Assets::Load<Material>("paint");
  EXPECT_NE(renderer.SharedMaterial(0), &shared);
  renderer.SharedMaterial(0)->SetColor({1, 0, 0});
  EXPECT_EQ(shared.GetColor(), Color(1, 1, 1));
  EXPECT_EQ(renderer.SharedMaterial(1)->GetColor(), Color(1, 1, 1)) << "each slot has its own";
}

TEST_F(SceneComponentsTest, PlacesInTheOrderOfDrawingAreCarriedOver) {
  SortingGroup& from = Add("from").Add<SortingGroup>();
  SortingGroup& to = Add("to").Add<SortingGroup>();
  // The second pass starts with true left in the target, so it shows that false is carried over as
  // well and not merely skipped.
  for (const bool sortsAtRoot : {true, false}) {
    from.SetSorting({{1}, 7});
    from.SetSortsAtRoot(sortsAtRoot);
    SortingData::From(from).Apply(to);
    EXPECT_EQ(to.GetSorting(), from.GetSorting());
    EXPECT_EQ(to.SortsAtRoot(), sortsAtRoot);
  }
}

TEST_F(SceneComponentsTest, AmbientLightLeavesWhatItsModeDoesNotUse) {
  Ambient& ambient = Surroundings::Current().ambient;
  const Color red(1, 0, 0), green(0, 1, 0), blue(0, 0, 1), grey(0.5f, 0.5f, 0.5f);
  const AmbientConfiguration wanted{AmbientMode::Flat, red, green, blue, 0.3f};
  struct Case {
    AmbientMode mode;
    Ambient result;
  };
  // Sky takes the intensity of 0.3 and no colour, Trilight the three colours, Flat the first
  // colour alone, and Custom nothing but the mode. Whatever a mode leaves out keeps the grey or
  // the 1 it had.
  for (const Case& one : {Case{AmbientMode::Sky, {AmbientMode::Sky, grey, grey, grey, 0.3f}},
                          Case{AmbientMode::Trilight, {AmbientMode::Trilight, red, green, blue, 1}},
                          Case{AmbientMode::Flat, {AmbientMode::Flat, red, grey, grey, 1}},
                          Case{AmbientMode::Custom, {AmbientMode::Custom, grey, grey, grey, 1}}}) {
    // Starts each case from the same grey light; otherwise colours from the case before could pass
    // for untouched ones.
    ambient = {AmbientMode::Flat, grey, grey, grey, 1};
    AmbientConfiguration configuration = wanted;
    configuration.AmbientMode = one.mode;
    configuration.Apply();
    EXPECT_EQ(ambient, one.result) << int(one.mode);
  }
  Surroundings::Current() = {};
}

TEST_F(SceneComponentsTest, FogComesFromAnAsset) {
  Write("fog.json",
        R"({ "class": "FogConfigurationConfig", "configuration": { "isOn": true, "start": 5, "end": 30 } })");
  RendererUtils::Apply(Assets::Load<FogConfigurationConfig>("fog"));
  EXPECT_TRUE(RendererUtils::CurrentFogConfiguration().isOn);
  EXPECT_EQ(RendererUtils::CurrentFogConfiguration().end, 30);
  Surroundings::Current() = {};
}

TEST_F(SceneComponentsTest, ThingsAreSetOnTheGround) {
  Make(R"({ "name": "floor", "layer": "Wall", "position": [0, -3, 0], "BoxCollider": { "size": [10, 2, 10] } })");
  Transform& thing = Add("thing").GetTransform();
  RunFrames();
  const auto locate = [&](std::string_view layer, const glm::vec3& point) {
    // A place that no search would yield, so a search without a hit shows as an unmoved object.
    thing.SetPosition({9, 9, 9});
    LayerUtills::LocateToNearestLayer(thing, point, LayerUtills::GetLayerMask(layer));
    return thing.Position();
  };
  // The floor is 2 high around y = -3, so its top lies at -2; the object is set 0.1 above it.
  EXPECT_LT(glm::distance(locate("Wall", {1, 5, 2}), glm::vec3(1, -1.9f, 2)), 1e-3f);
  EXPECT_EQ(locate("Obstacles", {1, 5, 2}), glm::vec3(9)) << "another layer";
  // From 98 the top of the floor is 100 away, against 7 in the first search.
  EXPECT_EQ(locate("Wall", {1, 98, 2}), glm::vec3(9)) << "too far down";
}

TEST_F(SceneComponentsTest, TheEndOfATimelineIsToldAlsoWhenPlayingStartsBehindIt) {
  Write("play.json",
        R"({ "class": "Timeline", "length": 1, "markers": [{ "class": "TimelineEndMarker", "time": 0.8 }] })");
  // From 0.0, three frames reach about 0.05 s, well before the marker at 0.8, so nothing is told
  // yet. From 0.9 the marker is already passed and must be told within those frames. The 60 frames
  // after that show that it is told once in both cases.
  for (const double start : {0.0, 0.9}) {
    const SceneObject& stage = Make(
        R"({ "name": "stage", "TimelineDirector": { "timeline": "play", "playsOnStart": false }, "TimelineEndReceiver": {} })");
    int ends = 0;
    stage.Get<TimelineEndReceiver>()->OnTimelineEnd.Add(&stage.GetTransform(), [&ends] { ++ends; });
    auto& director = *stage.Get<TimelineDirector>();
    director.SetCurrentTime(start);
    director.Play();
    RunFrames(3);
    EXPECT_EQ(ends, start > 0.8 ? 1 : 0);
    RunFrames(60);
    EXPECT_EQ(ends, 1);
  }
}

}  // namespace
