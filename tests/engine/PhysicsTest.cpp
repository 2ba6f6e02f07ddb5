#include "tests/engine/PhysicsFixture.h"

using namespace engine;

// ---- Bodies

TEST_F(PhysicsTest, ImpulsesActAtOnceAndForcesForOneStep) {
  Body& ball = Ball({0, 0, 0});
  ball.SetMass(2);
  ball.SetGravity(false);
  ball.AddImpulse({6, 0, 0});
  EXPECT_EQ(ball.Velocity().x, 3);
  ball.AddForce({0, 50, 0});
  ball.AddForce({0, 50, 0});
  Step(5);
  EXPECT_NEAR(ball.Velocity().y, 100 * 0.02f / 2, 1e-4f);
  EXPECT_NEAR(At(ball).x, 3 * 0.1f, 1e-4f);
}

TEST_F(PhysicsTest, DragMayExceedOne) {
  Body& ball = Ball({0, 0, 0});
  ball.SetGravity(false);
  ball.SetDrag(5);
  ball.SetVelocity({10, 0, 0});
  Step();
  EXPECT_NEAR(ball.Velocity().x, 9, 1e-3f);
  ball.SetDrag(200);
  Step();
  EXPECT_EQ(ball.Velocity().x, 0);
}

TEST_F(PhysicsTest, FrozenDirectionsTakeNoWrittenSpeedButTakePoses) {
  Body& ball = Ball({0, 0, 0});
  ball.SetFrozen(Freeze::PositionZ | Freeze::Rotation);
  ball.SetGravity(false);
  ball.SetVelocity({1, 0, 3});
  ball.SetAngularVelocity({0, 0, 90});
  Step(50);
  EXPECT_NEAR(At(ball).x, 1, 1e-3f);
  EXPECT_EQ(At(ball).z, 0);
  EXPECT_EQ(ball.GetTransform().Angles().z, 0);

  ball.GetTransform().SetPosition({1, 0, 0.4f});
  Step(10);
  EXPECT_NEAR(At(ball).z, 0.4f, 1e-5f);
  EXPECT_NEAR(At(ball).x, 1.2f, 1e-3f) << "a written pose must not stop the body";
}

TEST_F(PhysicsTest, KinematicBodyHoldsWhatHangsFromItAndFallsWhenReleased) {
  Body& hook = Ball({0, 5, 0}, "Hook");
  hook.SetKinematic(true);
  Body& load = Ball({0, 3, 0}, "Load");
  load.SetMass(20);
  load.Owner().Add<FixedJoint>().SetConnectedBody(&hook);
  Step(50);
  EXPECT_EQ(At(hook), glm::vec3(0, 5, 0));
  EXPECT_NEAR(At(load).y, 3, 0.01f);

  hook.SetKinematic(false);
  Step(25);
  EXPECT_NEAR(At(hook).y, 5 - 9.81f * 0.25f / 2, 0.06f);
  EXPECT_NEAR(At(hook).y - At(load).y, 2, 0.01f);
}

TEST_F(PhysicsTest, SwitchingToKinematicAndBackClearsTheMotion) {
  Body& ball = Ball({0, 0, 0});
  ball.SetGravity(false);
  ball.SetVelocity({3, 0, 0});
  ball.SetKinematic(true);
  ball.SetKinematic(false);
  Step(5);
  EXPECT_EQ(At(ball).x, 0);
}

TEST_F(PhysicsTest, SleepersWakeWhenTheirWorldChanges) {
  const std::pair<const char*, void (*)(Collider&, Body&)> changes[] = {
      {"floor moved", [](Collider& floor, Body&) { floor.GetTransform().SetPosition({0, -50, 0}); }},
      {"floor off", [](Collider& floor, Body&) { floor.SetEnabled(false); }},
      {"floor lets pass", [](Collider& floor, Body&) { floor.SetTrigger(true); }},
      {"floor destroyed", [](Collider& floor, Body&) { DestroyNow(floor.Owner()); }},
      {"velocity written", [](Collider&, Body& crate) { crate.SetVelocity({0, 8, 0}); }},
      {"now ignored", [](Collider& floor, Body& crate) { floor.Ignore(*crate.Owner().Get<Collider>()); }},
  };
  for (const auto& [name, change] : changes) {
    SCOPED_TRACE(name);
    Collider& floor = Floor();
    const Ref<SceneObject> ground = &floor.Owner();
    Body& crate = Box("Crate", {0, 0.5f, 0}, {1, 1, 1}).Owner().Add<Body>();
    crate.SetMaySleep(true);
    Step(300);
    ASSERT_TRUE(crate.IsAsleep());
    const float height = At(crate).y;
    change(floor, crate);
    Step(10);
    EXPECT_GT(std::abs(At(crate).y - height), 0.1f);
    DestroyNow(crate.Owner());
    if (ground) DestroyNow(*ground);
  }
}

TEST_F(PhysicsTest, ANewPartIsIgnoredAtOnce) {
  Collider& floor = Floor();
  Body& crate = Box("Crate", {0, 0.5f, 0}, {1, 1, 1}).Owner().Add<Body>();
  Step(10);
  for (int i = 0; i < 20; ++i) {  // more than the crate has had room for
    SceneObject& foot = crate.Owner().AddChild("Foot");
    foot.GetTransform().SetLocalPosition({0, -1, 0});
    foot.Add<SphereCollider>().Ignore(floor);
  }
  Step(50);
  EXPECT_NEAR(At(crate).y, 0.5f, 0.02f);
}

TEST_F(PhysicsTest, PartsOfTheLevelPushWhenTheyMove) {
  Floor();
  Body& ball = Ball({1.2f, 0.5f, 0});
  Collider& wall = Box("Wall", {0, 1, 0}, {1, 2, 1});
  for (int i = 0; i < 25; ++i) {
    wall.GetTransform().SetPosition(At(wall) + glm::vec3(0.08f, 0, 0));
    Step();
  }
  EXPECT_GT(At(ball).x, 2.9f);
  EXPECT_GT(ball.Velocity().x, 2) << "pushed at 4 units a second";
}

// ---- Poses in the tree

TEST_F(PhysicsTest, BodiesBelowBodiesKeepTheirOwnWay) {
  Body& carrier = Ball({0, 0, 0}, "Carrier");
  SceneObject& child = carrier.Owner().AddChild("Hips");
  child.GetTransform().SetPosition({3, 0, 0});
  Body& hips = child.Add<Body>();
  child.Add<SphereCollider>();
  for (Body* body : {&carrier, &hips}) body->SetGravity(false);
  hips.SetVelocity({0, 1, 0});
  carrier.SetVelocity({-1, 0, 0});
  Step(50);
  EXPECT_NEAR(At(carrier).x, -1, 1e-3f);
  EXPECT_NEAR(At(hips).x, 3, 1e-3f);
  EXPECT_NEAR(At(hips).y, 1, 1e-3f);

  // Moved with its parent, the child goes along and keeps its speed.
  carrier.GetTransform().SetPosition({-1, 10, 0});
  Step(50);
  EXPECT_NEAR(At(hips).y, 12, 2e-3f);
}

TEST_F(PhysicsTest, ScaleAndPlaceOfTheObjectShapeTheCollider) {
  Floor();
  SceneObject& object = Add("Crate");
  object.GetTransform().SetLocalScale(glm::vec3(2));
  object.GetTransform().SetPosition({0, 5, 0});
  object.Add<BoxCollider>();
  Body& crate = object.Add<Body>();
  crate.SetFrozen(Freeze::Rotation);
  SceneObject& foot = object.AddChild("Foot");  // reaches 1.5 units below the middle
  foot.GetTransform().SetLocalPosition({0, -0.5f, 0});
  foot.Add<SphereCollider>().SetRadius(0.25f);
  Step(150);
  EXPECT_NEAR(At(crate).y, 1.5f, 0.02f);
  EXPECT_NEAR(foot.Get<Collider>()->WorldBounds().min.y, 0, 0.02f);
  object.GetTransform().SetLocalScale(glm::vec3(1));
  Step(100);
  EXPECT_NEAR(At(crate).y, 0.75f, 0.02f);
}

namespace {

/// Where the picture sees its object.
class Seen : public Component {
  FIELDS(Seen, Component)
 public:
  std::vector<float> places;
  void OnLateFrame() override { places.push_back(GetTransform().Position().x); }
};
REGISTER(Seen)

}  // namespace

TEST_F(PhysicsTest, PictureGlidesBetweenStepsAndTheGameSeesTheTruth) {
  Body& carrier = Ball({0, 0, 0}, "Carrier");
  SceneObject& child = carrier.Owner().AddChild("Child");
  child.Add<SphereCollider>().Ignore(*carrier.Owner().Get<Collider>());
  child.Add<Body>();
  for (Body* body : {&carrier, child.Get<Body>()}) {
    body->SetGravity(false);
    body->SetVelocity({10, 0, 0});
  }
  Step(3);
  auto& seen = child.Add<Seen>();
  RunFrames(60, 1 / 144.0);
  for (size_t i = 1; i < seen.places.size(); ++i) EXPECT_NEAR(seen.places[i] - seen.places[i - 1], 10 / 144.f, 1e-3f);
  const float steps = At(child.GetTransform()).x / (10 * Time::PhysicsStep());
  EXPECT_NEAR(steps, std::round(steps), 1e-3f);

  // Moved by the game in each frame, as a thrown weapon that finds back into the plane.
  seen.places.clear();
  for (int i = 1; i < 30; ++i) {
    Transform& transform = carrier.GetTransform();
    transform.SetPosition({transform.Position().x, 0, float(i) * 0.02f});
    RunFrames(1, 1 / 144.0);
  }
  for (size_t i = 1; i < seen.places.size(); ++i) EXPECT_NEAR(seen.places[i] - seen.places[i - 1], 10 / 144.f, 1e-3f);

  carrier.GetTransform().SetPosition({100, 0, 0});
  RunFrames(1, 1 / 144.0);
  EXPECT_GT(seen.places.back(), 99) << "put elsewhere, it does not fly there";
}

namespace {

/// Asks the world while the picture shows it between two steps, as a cone of light does.
class Asking : public Component {
  FIELDS(Asking, Component)
 public:
  void OnLateFrame() override { Physics::Ray({0, 9, 0}, {0, -1, 0}, 1); }
};
REGISTER(Asking)

}  // namespace

TEST_F(PhysicsTest, WhoAsksBetweenStepsHoldsNobodyBack) {
  Body& ball = Ball({0, 0, 0});
  ball.SetGravity(false);
  ball.SetVelocity({10, 0, 0});
  ball.Owner().Add<Asking>();
  RunFrames(144, 1 / 144.0);
  EXPECT_NEAR(At(ball).x, 10, 0.21f);
}

// ---- Joints

/// A rod that sticks out from a fixed point toward +x, and turns about z.
struct Rod {
  explicit Rod(Collider& box) : body(box.Owner().Add<Body>()), joint(box.Owner().Add<LinkJoint>()) {
    body.SetFrozen(Freeze::OutOfPlane);
    joint.SetAnchor({-0.5f, 0, 0});
  }
  float Angle() const { return glm::degrees(std::atan2(body.GetTransform().Right().y, body.GetTransform().Right().x)); }
  Body& body;
  LinkJoint& joint;
};

TEST_F(PhysicsTest, LinksStopAtTheirLimits) {
  Rod rod(Box("Rod", {0.5f, 0, 0}, {1, 0.1f, 0.1f}));
  rod.joint.SetLimits(-30, 50);
  Step(100);
  EXPECT_NEAR(rod.Angle(), -30, 1.5f);
  Physics::SetGravity({0, 9.81f, 0});
  Step(100);
  EXPECT_NEAR(rod.Angle(), 50, 1.5f);
  Physics::SetGravity({0, -9.81f, 0});
  EXPECT_LT(rod.joint.Gap(), 0.002f);
}

TEST_F(PhysicsTest, DrivesHoldTheRestPoseAndBearAnyStiffness) {
  for (const float spring : {50.f, 200.f, 2000.f, 100000.f}) {
    SCOPED_TRACE(spring);
    Rod rod(Box("Rod", {0.5f, 0, 0}, {1, 0.1f, 0.1f}));
    rod.joint.SetLimits(-170, 170);
    rod.joint.SetAngularXDrive({spring, spring / 10});
    Step(200);
    const float angle = glm::radians(rod.Angle());
    // The torque of the weight against that of the spring.
    EXPECT_NEAR(-angle, 9.81f * 0.5f * std::cos(angle) / spring, 0.008f);
    DestroyNow(rod.body.Owner());
  }
}

TEST_F(PhysicsTest, LinksComeBackToTheTemplatesRestPose) {
  Body& chest = Ball({-0.5f, 0, 0}, "Chest");
  chest.SetKinematic(true);
  Rod arm(Box("Arm", {0.5f, 0, 0}, {1, 0.1f, 0.1f}));
  arm.joint.SetConnectedBody(&chest);
  arm.joint.SetLimits(-10, 10);
  Step();
  // Let go, it turns away; taken back, the limits count from the old pose.
  arm.joint.SetConnectedBody(nullptr);
  arm.body.GetTransform().SetPose({0, -0.5f, 0}, FromAngles({0, 0, -90}));
  arm.joint.SetConnectedBody(&chest);
  Step(100);
  EXPECT_NEAR(arm.Angle(), -10, 1.5f);
}

TEST_F(PhysicsTest, DestroyedJointsAndBodiesLetGo) {
  Body& hook = Ball({0, 5, 0}, "Hook");
  hook.SetKinematic(true);
  Body& a = Ball({0, 3, 0}, "A");
  Body& b = Ball({3, 3, 0}, "B");
  for (Body* load : {&a, &b}) load->Owner().Add<FixedJoint>().SetConnectedBody(&hook);
  Step(5);
  DestroyNow(*a.Owner().Get<FixedJoint>());
  Step(25);
  EXPECT_LT(At(a).y, 2);
  EXPECT_NEAR(At(b).y, 3, 0.01f);
  DestroyNow(hook.Owner());
  Step(25);
  EXPECT_LT(At(b).y, 2);
}
