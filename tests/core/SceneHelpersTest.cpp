/*
 * Tests the helpers that tie a scene together: game states with their camera and fog, speed
 * limits, triggers, followers, tweens, skeleton conversion and name or colour utilities. Objects
 * come from JSON through Make or from Add, and RunFrames moves time and physics on before results
 * are read. States and surroundings are shared, so the fixture resets the surroundings before a
 * test and restarts the managers after it. DynamicTriggerTest adds a room and a visitor whose
 * Guest counter shows enters and exits as a balance.
 */
#include "core/config/GameContainer.h"
#include "core/scene/BehaviourUtils.h"
#include "core/scene/components/Lifetimes.h"
#include "core/scene/components/Motions.h"
#include "core/scene/components/PhysicsParts.h"
#include "core/utils/ColorUtils.h"
#include "core/utils/LayerUtills.h"
#include "core/utils/TweenUtils.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "levels/GameStateEntity.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class SceneHelpersTest : public ContentTest {
 protected:
  // Fog decides between a blend and a sudden change by what is already there, so a test must not
  // start with another's fog.
  SceneHelpersTest() { Surroundings::Current() = {}; }
  ~SceneHelpersTest() override { RestartManagers(); }
  SceneObject& Make(std::string_view json) {
    Write("thing.json", json);
    return Instantiate(Assets::Load<SceneObject>("thing"));
  }
  Object owner;
};

class ShopScene : public GameStateEntity<ShopScene> {
  // The fields come from the base class but are listed here for reading; the prefab names them
  // without the underscore, as in gameState.
  FIELDS(ShopScene, GameStateEntity<ShopScene>, _stateObject, _gameState, _gameStateEntityInfo)
};
REGISTER(ShopScene)
class LobbyScene : public GameStateEntity<LobbyScene> {
  FIELDS(LobbyScene, GameStateEntity<LobbyScene>, _stateObject, _gameState, _gameStateEntityInfo)
};
REGISTER(LobbyScene)

TEST_F(SceneHelpersTest, EachStateBringsItsCameraAndLight) {
  // The prefabs have to be in place before the first Instance calls, which build their objects
  // from them.
  Write("Prefabs/GameContainer.json", R"({ "name": "GameContainer", "GameContainer": {} })");
  Write("Prefabs/GameStateManager.json", R"({ "name": "GameStateManager", "GameStateManager": {} })");
  Write("Prefabs/ShopScene.json", R"({ "name": "ShopScene", "ShopScene": { "gameState": "Shop", "stateObject": "#Room",
    "gameStateEntityInfo": { "applyInfo": "HasCamera|Camera|Fog", "camera": "#Shop camera", "fog": { "isOn": true, "end": 50 } } },
    "children": [{ "name": "Room", "children": [{ "name": "Shop camera", "Camera": {} }] }] })");
  Write("Prefabs/LobbyScene.json", R"({ "name": "LobbyScene", "LobbyScene": { "gameState": "Revive",
    "gameStateEntityInfo": { "applyInfo": "Camera", "camera": "#LobbyScene" } }, "Camera": {} })");
  GameStateManager& states = GameStateManager::Instance();
  // Set before the shop exists, so the shop wakes up in its own state and sees no change to it.
  // That is why it is active while its fog has not been applied.
  states.SetState(GameState::Shop);
  ShopScene& shop = ShopScene::Instance();
  LobbyScene& lobby = LobbyScene::Instance();
  EXPECT_TRUE(shop.IsActive());
  EXPECT_FALSE(lobby.IsActive());
  EXPECT_FALSE(Surroundings::Current().fog.isOn) << "its state was there already";

  const auto shownCamera = [] { return GameContainer::Instance().MainCamera(); };
  // Leaving and coming back makes the next switch to Shop a real change, which applies its camera
  // and fog.
  states.SetState(GameState::Revive);
  // The state object named in the prefab is the child Room, so that child is what gets switched
  // off, not the scene object itself.
  EXPECT_FALSE(shop.Owner().Child(0)->IsActive());
  EXPECT_TRUE(lobby.IsActive());
  EXPECT_NE(shownCamera(), lobby.Owner().Get<Camera>()) << "a camera counts only with HasCamera";
  states.SetState(GameState::Shop);
  EXPECT_EQ(shownCamera()->Owner().Name(), "Shop camera");
  EXPECT_EQ(Surroundings::Current().fog.end, 50);
  states.SetState(GameState::Menu);
  // There may be no camera at all in this state, so the pointer is checked before its name is
  // read.
  EXPECT_NE(shownCamera() ? shownCamera()->Owner().Name() : "", "Shop camera");
  EXPECT_TRUE(Surroundings::Current().fog.isOn) << "until another state brings its own";
  errors.clear();  // without a camera of its own the container asks for a level, and there is none
}

TEST_F(SceneHelpersTest, FogBlendsInRealTimeAndTheNewestChangeWins) {
  RendererUtils::Apply({.isOn = true, .end = 100}, 2);
  // There was no fog to blend from, so the duration of 2 has no effect on this first call.
  EXPECT_EQ(RendererUtils::CurrentFogConfiguration().end, 100) << "fog comes at once";
  Time::SetScale(0);
  RendererUtils::Apply({.isOn = true, .end = 200}, 2);
  // With game time stopped, 60 frames are still one real second, half of the 2 s blend: from 100
  // towards 200 gives 150.
  RunFrames(60);
  EXPECT_NEAR(RendererUtils::CurrentFogConfiguration().end, 150, 2);
  RendererUtils::Apply({.isOn = true, .end = 50}, 1);
  // The new blend starts from the 150 just reached, so half of its one second leads to 100 on the
  // way to 50. If the older blend went on as well, it would pull the value back towards 200.
  RunFrames(30);
  EXPECT_NEAR(RendererUtils::CurrentFogConfiguration().end, 100, 3);
  RunFrames(35);
  EXPECT_EQ(RendererUtils::CurrentFogConfiguration().end, 50);
  Time::SetScale(1);
}

TEST_F(SceneHelpersTest, SpeedsAreCapped) {
  // Gravity and drag are off, so nothing but the clamper can change the speed.
  SceneObject& ball =
      Make(R"({ "name": "ball", "SphereCollider": {}, "Body": { "useGravity": false, "drag": 0, "angularDrag": 0 },
    "RigidbodyClamper": { "clampInfos": [["Velocity", 10], ["Velocity", 5]] } })");
  Body& body = *ball.Get<Body>();
  // Both limits apply and the lower one decides: (6, 8, 0) has length 10 and is cut to 5 along the
  // same direction, giving (3, 4, 0). A speed of 3 is under both and stays.
  for (const auto& [before, after] : {std::pair{glm::vec3(6, 8, 0), glm::vec3(3, 4, 0)}, {{3, 0, 0}, {3, 0, 0}}}) {
    body.SetVelocity(before);
    RunFrames(2);
    EXPECT_LT(glm::distance(body.Velocity(), after), 1e-4f);
  }
}

TEST_F(SceneHelpersTest, ACappedBodyComesToRest) {
  Make(R"({ "name": "floor", "position": [0, -1, 0], "BoxCollider": { "size": [10, 1, 10] } })");
  const SceneObject& crate = Make(R"({ "name": "crate", "BoxCollider": {}, "Body": { "maySleep": true },
    "RigidbodyClamper": { "clampInfos": [["Velocity", 10], ["AngularVelocity", 90]] } })");
  // Four seconds to land and settle. A clamper that kept acting on a body slower than its limits
  // could hold it awake.
  RunFrames(240);
  EXPECT_TRUE(crate.Get<Body>()->IsAsleep());
}

/// Counts who holds it.
class Guest : public Component, public IDynamicTriggerListener {
  FIELDS(Guest, Component)
 public:
  // A counter rather than a flag, so a second enter without an exit shows as 2 and a surplus exit
  // as -1.
  int inside = 0;
  void OnDynamicTriggerEnter(Collider&) override { ++inside; }
  void OnDynamicTriggerExit(Collider&) override { --inside; }
};
REGISTER(Guest)

class DynamicTriggerTest : public SceneHelpersTest {
 protected:
  // The room reaches 2 units from its centre at the origin, so x = 20 is well clear of it.
  static constexpr glm::vec3 kInside{0}, kOutside{20, 0, 0};
  DynamicTrigger& trigger =
      *Make(R"({ "name": "room", "BoxCollider": { "size": [4, 4, 4], "isTrigger": true }, "DynamicTrigger": {} })")
           .Get<DynamicTrigger>();
  // Made after the room, from the same file name; the room was instantiated before its description
  // is replaced.
  SceneObject& visitor = Make(R"({ "name": "visitor", "position": [20, 0, 0], "SphereCollider": {},
    "Body": { "useGravity": false }, "Guest": {} })");

  // Physics has to take up the new position before enters and exits can be told, hence the frames
  // after the move.
  void GoTo(const glm::vec3& place) {
    visitor.GetTransform().SetPosition(place);
    RunFrames(3);
  }
  int Inside() const { return visitor.Get<Guest>()->inside; }
};

TEST_F(DynamicTriggerTest, APauseLetsGuestsGoAndFindsThemAgain) {
  GoTo(kOutside);
  EXPECT_EQ(Inside(), 0);
  GoTo(kInside);
  EXPECT_EQ(Inside(), 1);
  // No frames run between stopping, resuming and the checks, so both must tell the guests directly
  // instead of waiting for physics.
  trigger.StopTracking();
  EXPECT_EQ(Inside(), 0);
  trigger.ResumeTracking();
  EXPECT_EQ(Inside(), 1);
  GoTo(kOutside);
  EXPECT_EQ(Inside(), 0);
  trigger.StopTracking();
  // Entering during a pause is not counted, but resuming has to find whoever stands inside by
  // then.
  GoTo(kInside);
  EXPECT_EQ(Inside(), 0);
  trigger.ResumeTracking();
  EXPECT_EQ(Inside(), 1) << "came while it paused";
}

TEST_F(DynamicTriggerTest, EachGuestCountsOnceAfterItWasOff) {
  const auto byItself = [this](bool on) { trigger.SetActivity(on); };
  const auto withItsObject = [this](bool on) { trigger.Owner().SetActive(on); };
  // A round ends with the trigger on and the guest outside at 0, so the second way of switching
  // starts under the same conditions.
  for (const std::function<void(bool)>& switchTo : {std::function<void(bool)>(byItself), {withItsObject}}) {
    GoTo(kInside);
    switchTo(false);
    EXPECT_EQ(Inside(), 0);
    RunFrames(3);
    switchTo(true);
    EXPECT_EQ(Inside(), 1) << "at once";
    // Physics may report the overlap again once frames run; a guest already listed must not be
    // counted twice.
    RunFrames(3);
    EXPECT_EQ(Inside(), 1) << "and not again when the physics finds it";
    switchTo(false);
    // The guest leaves while the trigger cannot notice. Switching on must look at who is inside
    // now, as restoring the old list would give 1.
    GoTo(kOutside);
    switchTo(true);
    EXPECT_EQ(Inside(), 0) << "left while it was off";
  }
}

TEST_F(DynamicTriggerTest, AGuestThatWasSwitchedOffInsideComesInAnew) {
  GoTo(kInside);
  // Switched off inside, the visitor has to drop out of the trigger's list. A leftover entry would
  // keep its next entrance from counting, and the balance would stay at 0.
  visitor.SetActive(false);
  RunFrames(3);
  visitor.Get<Guest>()->inside = 0;  // as things from a pool begin anew
  visitor.GetTransform().SetPosition(kOutside);
  visitor.SetActive(true);
  GoTo(kInside);
  EXPECT_EQ(Inside(), 1);
  GoTo(kOutside);
  EXPECT_EQ(Inside(), 0);
  // A stale entry would get one more exit here and push the counter to -1.
  trigger.StopTracking();
  EXPECT_EQ(Inside(), 0) << "nobody is left in the list";
}

TEST_F(SceneHelpersTest, FollowersTakeOnlyWhatTheyAreToldTo) {
  // The leader starts as a child so that "#leader" can be resolved inside the same description.
  SceneObject& follower =
      Make(R"({ "name": "follower", "AttachedObject": { "target": "#leader", "shouldAttachRotation": false },
    "children": [{ "name": "leader" }] })");
  SceneObject& other = Add("other");
  // As a child it would be carried along by its own follower, so it is detached before it moves.
  follower.Child(0)->SetParent(nullptr);
  SceneObject& leader = *Scenes::Find("leader");
  leader.GetTransform().SetPose({1, 2, 3}, FromAngles({0, 90, 0}));
  RunFrames();
  EXPECT_EQ(follower.GetTransform().Position(), glm::vec3(1, 2, 3));
  // The leader is turned by 90 degrees, so zero angles show that the rotation was really left out.
  EXPECT_EQ(follower.GetTransform().Angles(), glm::vec3(0));
  auto& attached = *follower.Get<AttachedObject>();
  attached.SetTarget(&other.GetTransform());
  RunFrames();
  EXPECT_EQ(follower.GetTransform().Position(), glm::vec3(0));
  // Switching off and on drops the target given through SetTarget and returns to the one from the
  // description.
  attached.SetEnabled(false);
  attached.SetEnabled(true);
  EXPECT_EQ(attached.CurrentTarget(), &leader.GetTransform()) << "its own target counts again";
}

TEST_F(SceneHelpersTest, TurningThingsFollowTheirClockAndSpace) {
  struct Case {
    std::string fields;
    glm::vec3 up;  // after a second at half speed, from lying on its side
  };
  // One second at half speed turns 45 degrees at 90 a second, and the sine and cosine of 45
  // degrees are both the root of 0.5.
  const float half = std::sqrt(0.5f);
  // Lying on its side, the object has its up direction at (-1, 0, 0). A local turn goes around
  // that very direction and leaves it alone. A turn in world space swings it by 45 degrees to
  // (-half, 0, half), or by the full 90 to (0, 0, 1) when the clock ignores the time scale.
  for (const Case& one : {Case{R"("rotateSpace": "Local")", {-1, 0, 0}},
                          {R"("rotateSpace": "World")", {-half, 0, half}},
                          {R"("rotateSpace": "World", "updateType": "Unscaled")", {0, 0, 1}},
                          {R"("rotateSpace": "World", "updateType": "None")", {-1, 0, 0}}}) {
    const SceneObject& object = Make(fmt::format(
        R"({{ "name": "it", "rotation": [0, 0, 90], "AutoRotationComponent": {{ "speed": 90, {} }} }})", one.fields));
    Time::SetScale(0.5f);
    RunFrames(60);
    Time::SetScale(1);
    EXPECT_LT(glm::distance(object.GetTransform().Up(), one.up), 0.05f) << one.fields;
  }
}

TEST_F(SceneHelpersTest, AMovingTargetDragsItsFollowerAlong) {
  Transform& target = Add("target").GetTransform();
  Transform& follower = Add("follower").GetTransform();
  follower.SetPosition({4, 0, 0});
  TweenUtils::TweenMoveInTargetLocalSpace(follower, target, {0, 2, 0}, 0.5f);
  RunFrames(10);
  // Moves the target 10 frames into a tween of 30. The end is worked out from where the target is
  // now, so the follower lands at (100, 2, 0) and not at the old (0, 2, 0).
  target.SetPosition({100, 0, 0});
  RunFrames(30);
  EXPECT_EQ(follower.Position(), glm::vec3(100, 2, 0));

  // The delay lasts about 6 frames, so the target is gone before the tween moves anything.
  TweenUtils::TweenMoveInTargetLocalSpace(follower, target, {0, 0, 0}, 0.5f).Delay(0.1);
  Destroy(target.Owner());
  RunFrames(30);
  EXPECT_EQ(follower.Position(), glm::vec3(100, 2, 0)) << "without its target it stays";
}

TEST_F(SceneHelpersTest, BonesTakeThePosesOfTheirNamesakes) {
  SceneObject& tool =
      Make(R"({ "name": "tool", "RagdollSkeletonConverter": { "fromRagdollRoot": "#Hips", "toRagdollRoot": "#Rig Hips",
      "checkType": "ContainsInTo", "shouldRename": true },
    "children": [
      { "name": "Hips", "children": [{ "name": "Spine", "position": [0, 1, 0], "rotation": [0, 0, 30] }] },
      { "name": "Rig Hips", "scale": 2, "children": [{ "name": "Rig Spine", "position": [0, 3, 0] }, { "name": "Tail", "position": [0, -1, 0] }] }] })");
  auto& converter = *tool.Get<RagdollSkeletonConverter>();
  // Tail sits at -1 under a scale of 2, which puts it at -2 in the world. Once the scale is
  // removed, its own position has to become -2 to keep it there.
  converter.FixScale();
  const SceneObject& tail = *BehaviourUtils::FindDeepChild(tool, "Tail");
  EXPECT_EQ(tail.GetTransform().Position(), glm::vec3(0, -2, 0)) << "without the scale it is where it was";
  // "Rig Spine" contains "Spine", so the two are paired: the rig's bone takes over the name, the
  // position (0, 1, 0) and the 30 degrees.
  converter.ChangeRig();
  // Reached as the first child of Tail's parent, because its name is part of what is being
  // checked.
  const SceneObject& spine = *tail.Parent()->Child(0);
  EXPECT_EQ(spine.Name(), "Spine");
  EXPECT_EQ(spine.GetTransform().LocalPosition(), glm::vec3(0, 1, 0));
  EXPECT_NEAR(spine.GetTransform().LocalAngles().z, 30, 1e-3);
}

TEST_F(SceneHelpersTest, JumpsAreSoftenedForAWhile) {
  SceneObject& object = Make(R"({ "name": "it", "TransformInterpolator": { "interpolatePositionFactor": 0.5 } })");
  auto& soft = *object.Get<TransformInterpolator>();
  soft.Refresh();
  soft.Interpolate(0.05f);
  object.GetTransform().SetLocalPosition({8, 0, 0});
  RunFrames();
  // Half of the jump is taken in the first frame: 0 to 8 shows as 4.
  EXPECT_EQ(object.GetTransform().LocalPosition().x, 4);
  RunFrames(5);
  // The 0.05 s are 3 frames, so after 6 it has switched itself off and the next jump shows in
  // full.
  EXPECT_FALSE(soft.IsEnabled());
  object.GetTransform().SetLocalPosition({8, 0, 0});
  RunFrames();
  EXPECT_EQ(object.GetTransform().LocalPosition().x, 8);
}

TEST_F(SceneHelpersTest, SafeAreasKeepTheSidesThatTouchTheScreen) {
  struct Case {
    Rect area;
    glm::ivec2 screen;
    Rect corrected;
  };
  // A side on the screen's edge stays put. Otherwise the far side moves out by 5, as 90 becomes
  // 95, and the near side moves in by 20. In the last case the area from 10 to 110 becomes 30 to
  // 115, which leaves a height of 85.
  for (const Case& one :
       {Case{{0, 0, 50, 100}, {50, 100}, {0, 0, 50, 100}}, Case{{0, 0, 50, 90}, {50, 100}, {0, 0, 50, 95}},
        Case{{0, 10, 50, 100}, {50, 120}, {0, 30, 50, 85}}})
    EXPECT_EQ(BehaviourUtils::ApplyOffsets(one.area, one.screen, 5, 20), one.corrected);
}

TEST_F(SceneHelpersTest, NamesLayersAndColours) {
  SceneObject& root = Add("Fighter (Copy) (Copy)");
  root.AddChild("A").AddChild("Hand").SetActive(false);
  root.AddChild("B").AddChild("x").AddChild("Hand");
  EXPECT_EQ(BehaviourUtils::OriginalName(root), "Fighter");
  // The Hand under A is two levels down and the one under x three, so depth decides here.
  EXPECT_EQ(BehaviourUtils::FindDeepChild(root, "Hand")->Parent()->Name(), "A") << "the nearest one, active or not";
  // A part of the name is enough for this search, and the switched-off Hand under A is passed
  // over.
  EXPECT_EQ(BehaviourUtils::FindChildRecursively(root, "and")->Parent()->Name(), "x") << "the first active one";
  // Layer 33 wraps around at 32 to bit 1, the one that is set in 0b10.
  EXPECT_TRUE(LayerUtills::Contains({0b10}, 33));
  // Half of 255 is 127.5 and is rounded up to 128; the alpha that was not given counts as 255.
  EXPECT_EQ(ColorUtils::Hash({0.5f, 0.5f, 0.5f}), "128_128_128_255");
  EXPECT_EQ(ColorUtils::ToHex({1, 0, 0, 0.5f}), "FF000080");
  EXPECT_THROW(ColorUtils::HashInt({1, 1, 1}), std::out_of_range);
}

}  // namespace
