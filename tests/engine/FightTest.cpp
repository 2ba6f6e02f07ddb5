#include "engine/render/Mesh.h"
#include "tests/Allocations.h"
#include "tests/engine/PhysicsFixture.h"

using namespace engine;

namespace {

/// Figures as the game has them, among walls and crates.
class FightTest : public PhysicsTest {
 protected:
  FightTest() { Assets::SetFolders({"assets"}); }
  ~FightTest() override {
    Frame::Clear();
    Assets::SetFolders({});
  }

  static SceneObject& Figure(const glm::vec3& position, float yaw = -58) {
    SceneObject& figure =
        Instantiate(Assets::Load<SceneObject>("prefabs/figure/Ragdoll"), position, FromAngles({0, yaw, 0}));
    const auto parts = figure.GetAllInTree<Collider>();
    for (Collider* a : parts)
      for (Collider* b : parts)
        if (a < b) a->Ignore(*b);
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
