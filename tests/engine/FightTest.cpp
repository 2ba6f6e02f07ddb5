#include "engine/render/Mesh.h"
#include "tests/Allocations.h"
#include "tests/engine/PhysicsFixture.h"

using namespace engine;

namespace {

/// Figures as the game has them, among walls and crates.
class FightTest : public PhysicsTest {
 protected:
  FightTest() { Assets::SetFolders({"assets", "gallery"}); }
  ~FightTest() override {
    Frame::Clear();
    Assets::SetFolders({});
  }

  static SceneObject& Figure(const glm::vec3& position, float yaw = -58) {
    SceneObject& figure =
        Instantiate(Assets::Load<SceneObject>("Prefabs/figure/Ragdoll"), position, FromAngles({0, yaw, 0}));
    const auto parts = figure.GetAllInTree<Collider>();
    for (size_t i = 0; i < parts.size(); ++i)
      for (size_t j = 0; j < i; ++j) parts[i]->Ignore(*parts[j]);
    return figure;
  }
  static Body& Part(SceneObject& figure, std::string_view path) { return *figure.FindChild(path)->Get<Body>(); }
  static float WorstGap(SceneObject& figure) {
    float worst = 0;
    for (Joint* joint : figure.GetAllInTree<Joint>()) worst = std::max(worst, joint->Gap());
    return worst;
  }
};

/// Three figures in a heap of crates, blow after blow. Gives every pose after 500 steps.
std::vector<glm::mat4> Fight(SceneObject& (*figure)(const glm::vec3&, float), float firstBlow) {
  std::vector<Ref<SceneObject>> roots;
  const auto box = [&](const glm::vec3& position, const glm::vec3& size) -> SceneObject& {
    SceneObject& object = Scenes::Active().Add("Box");
    object.GetTransform().SetPosition(position);
    object.Add<BoxCollider>().SetSize(size);
    roots.push_back(&object);
    return object;
  };
  box({0, -0.5f, 0}, {8, 1, 4});
  box({4, 2, 0}, {1, 6, 4});
  box({-4, 2, 0}, {1, 6, 4});
  for (int i = 0; i < 4; ++i) box({i - 1.5f, 0.4f, 0}, {0.8f, 0.8f, 0.8f}).Add<Body>();
  for (int i = 0; i < 3; ++i) roots.push_back(&figure({i * 1.5f - 1.5f, 1, 0}, i % 2 ? 58 : -58));
  for (int step = 0; step < 500; ++step) {
    if (step % 50 == 0) {
      SceneObject& target = *roots[size_t(7 + step / 50 % 3)];
      const float side = step / 50 % 2 ? -40 : 40;
      target.FindChild("Hips/Spine")->Get<Body>()->AddImpulse({step ? side : firstBlow, 20, 0});
    }
    Frame::Run(double(Time::PhysicsStep()));
  }
  std::vector<glm::mat4> poses;
  for (const auto& root : roots)
    root->VisitTree([&](SceneObject& object) { poses.push_back(object.GetTransform().ToWorld()); });
  for (const auto& root : roots) DestroyNow(*root);
  return poses;
}

}  // namespace

TEST_F(FightTest, SameStartAndInputGiveTheSameFight) {
  const auto first = Fight(Figure, 40);
  EXPECT_TRUE(first == Fight(Figure, 40));
  EXPECT_FALSE(first == Fight(Figure, 40.00001f)) << "the comparison must be able to fail";
}

TEST_F(FightTest, SameFightInAWorldThatNeverEmpties) {
  Ball({50, 0, 0}, "Display").SetKinematic(true);
  const auto first = Fight(Figure, 40);
  Fight(Figure, 10);
  Physics::Renew();
  EXPECT_TRUE(first == Fight(Figure, 40));
}

TEST_F(FightTest, FallenFiguresLieStillInOnePiece) {
  Floor();
  SceneObject& figure = Figure({0, 2, 0});
  Step();
  Part(figure, "Hips/Spine").SetVelocity({-6, 3, 0});
  float worst = 0;
  for (int i = 0; i < 200; ++i) {
    Step();
    worst = std::max(worst, WorstGap(figure));
  }
  EXPECT_LT(worst, 0.03f);
  std::vector<glm::vec3> before;
  for (Body* body : figure.GetAllInTree<Body>()) before.push_back(At(*body));
  float moved = 0;
  for (int i = 0; i < 100; ++i) {
    Step();
    size_t at = 0;
    for (Body* body : figure.GetAllInTree<Body>()) moved = std::max(moved, glm::distance(before[at++], At(*body)));
  }
  EXPECT_LT(moved, 0.005f);
  EXPECT_LT(WorstGap(figure), 0.002f);
}

TEST_F(FightTest, HangsFromSomethingKinematic) {
  const std::pair<const char*, void (*)(SceneObject&, Body&)> ways[] = {
      {"Hips/Spine/UpperArmL/LowerArmL/HandL",
       [](SceneObject& hand, Body& weapon) {
         auto& joint = hand.Add<LinkJoint>();
         joint.SetLimits(-180, 180);
         joint.SetConnectedBody(&weapon);
       }},
      {"Hips/Spine", [](SceneObject& spine, Body& weapon) { spine.Add<FixedJoint>().SetConnectedBody(&weapon); }}};
  for (const auto& [path, attach] : ways) {
    SCOPED_TRACE(path);
    SceneObject& figure = Figure({0, 0, 0});
    Body& weapon = Ball({0, 5, 0}, "Weapon");
    weapon.SetKinematic(true);
    weapon.SetDetectsCollisions(false);
    Body& held = Part(figure, path);
    figure.GetTransform().SetPosition(At(weapon) - At(held));
    attach(held.Owner(), weapon);
    Step(400);
    EXPECT_EQ(At(weapon), glm::vec3(0, 5, 0));
    EXPECT_LT(glm::distance(At(held), At(weapon)), 0.01f);
    EXPECT_LT(WorstGap(figure), 0.01f);
    DestroyNow(figure);
    DestroyNow(weapon.Owner());
  }
}

namespace {

/// What a character does with its bodies: a carrier stands for the whole figure until the parts fall by themselves, and
/// is then kept where the hips are, though they are below it in the tree.
class Carried : public Component {
  FIELDS(Carried, Component)
 public:
  void SetFallen(bool fallen) {
    _fallen = fallen;
    Switch(*Owner().Get<Body>(), !fallen);
    for (Body* part : Owner().FindChild("Hips")->GetAllInTree<Body>()) Switch(*part, fallen);
  }
  void OnPhysicsStep() override {
    if (!_fallen) return;
    Transform& self = GetTransform();
    Transform& hips = Owner().FindChild("Hips")->GetTransform();
    const glm::vec3 a = self.Position(), b = hips.Position();
    self.SetPosition({b.x, b.y, 0});
    hips.SetPosition(a - b + hips.Position());
  }

 private:
  static void Switch(Body& body, bool on) {
    body.SetKinematic(!on);
    body.SetDetectsCollisions(on);
    body.Owner().Get<Collider>()->SetEnabled(on);
  }
  bool _fallen = false;
};
REGISTER(Carried)

}  // namespace

TEST_F(FightTest, CarriersAndTheirFiguresTakeTurns) {
  Floor();
  SceneObject& figure = Figure({0, 0.05f, 0});
  figure.SetLayer(Layers::Find("Character"));
  auto& capsule = figure.Add<CapsuleCollider>();
  capsule.SetCenter({0, 0.9f, 0});
  capsule.SetHeight(1.8f);
  capsule.SetRadius(0.3f);
  Body& carrier = figure.Add<Body>();
  carrier.SetFrozen(Freeze::PositionZ | Freeze::Rotation);
  auto& carried = figure.Add<Carried>();
  carried.SetFallen(false);
  const Body& head = Part(figure, "Hips/Spine/Head");
  const glm::vec3 above = At(head) - At(carrier);
  for (int i = 0; i < 50; ++i) {  // walks
    carrier.SetVelocity({2, carrier.Velocity().y, 0});
    Step();
  }
  EXPECT_NEAR(At(carrier).x, 2, 0.1f);
  EXPECT_LT(glm::distance(At(head), At(carrier) + above), 0.001f);

  // A figure that nobody carries falls the same way.
  SceneObject& free = Figure(At(carrier));
  for (Collider* one : free.GetAllInTree<Collider>())
    for (Collider* other : figure.GetAllInTree<Collider>()) one->Ignore(*other);
  carried.SetFallen(true);
  for (SceneObject* one : {&figure, &free}) {
    Part(*one, "Hips/Spine").SetVelocity({3, 2, 0});
  }
  Step(25);
  EXPECT_LT(glm::distance(At(head), At(Part(free, "Hips/Spine/Head"))), 0.02f);
  Step(75);
  const glm::vec3 hips = At(Part(figure, "Hips"));
  EXPECT_LT(hips.y, 0.5f);
  EXPECT_LT(glm::distance(At(carrier), hips), 0.02f);
  EXPECT_LT(WorstGap(figure), 0.005f);

  carried.SetFallen(false);
  carrier.GetTransform().SetPosition({0, 1, 0});
  Step(100);
  EXPECT_NEAR(At(carrier).y, 0, 0.02f);
}

TEST_F(FightTest, SlowMotionDoesNotKick) {
  SceneObject& figure = Figure({0, 5, 0});
  Body& hook = Ball({0, 0, 0}, "Hook");
  hook.SetKinematic(true);
  hook.SetDetectsCollisions(false);
  hook.GetTransform().SetPosition(At(Part(figure, "Hips/Spine")));
  figure.FindChild("Hips/Spine")->Add<FixedJoint>().SetConnectedBody(&hook);
  Step(600);
  const Body& foot = Part(figure, "Hips/UpperLegL/LowerLegL/FootL");
  const glm::vec3 before = At(foot);
  for (const float step : {0.001f, 0.02f, 0.004f, 0.02f}) {
    Time::SetPhysicsStep(step);
    for (int i = 0; i < 50; ++i) {
      Step();
      ASSERT_LT(glm::distance(before, At(foot)), 0.03f) << "step " << step;
    }
  }
}

TEST_F(FightTest, MeshesBecomeHullsAndSurfaces) {
  const auto& piece = [](const char* mesh, const glm::vec3& position) -> SceneObject& {
    SceneObject& object = Add(mesh);
    object.GetTransform().SetPosition(position);
    return object;
  };
  piece("Floor", {0, 0, 0}).Add<MeshCollider>().SetMesh(&Assets::Load<Mesh>("meshes/arena/floor"));
  SceneObject& crate = piece("Crate", {0, 2, 0});
  crate.Add<HullCollider>().SetMesh(&Assets::Load<Mesh>("meshes/props/crate"));
  crate.Add<Body>();
  Step(150);
  EXPECT_NEAR(crate.GetTransform().Position().y, 0.42f, 0.04f);
  EXPECT_EQ(Physics::Ray({2, 3, 0}, {0, -1, 0}, 9)->object->Name(), "Floor");
}

TEST_F(FightTest, ASteadyStepAllocatesNothing) {
  Floor();
  SceneObject& figure = Figure({0, 1, 0});
  Body& hips = Part(figure, "Hips");
  const auto struggle = [&] {
    const size_t before = AllocationCount();
    for (int i = 0; i < 200; ++i) {
      hips.AddForce({i % 20 < 10 ? 300 : -300, 200, 0});
      Step();
    }
    return AllocationCount() - before;
  };
  struggle();
  EXPECT_EQ(struggle(), 0u);
}
