/*
 * Checks what the physics tells its listeners and how it answers questions about space. A Witness
 * on an object copies each collision and trigger event into lists and may then run a closure,
 * through which a test changes the world in the middle of the telling. The fixture's Floor, Ball,
 * Box and Step build and advance the scene; a step lasts 0.02 seconds, and a ball rests with its
 * centre at 0.5. Tests that loop over cases destroy their objects at the end of a round, so that
 * nothing is left to touch in the next.
 */
#include "tests/engine/PhysicsFixture.h"

using namespace engine;

namespace {

/// Writes down what it is told.
class Witness : public Component {
  FIELDS(Witness, Component)
 public:
  // Holds copies, the name included, so that a hit can be read after the other object is gone.
  struct Hit {
    std::string name;
    glm::vec3 point, normal, velocity, relativeVelocity;
  };
  std::vector<Hit> hits;
  std::vector<std::string> entered, left;
  // Runs after the event has been written down, so it finds its own event at the back of the list.
  // It is the last thing a handler does, since it may destroy this very component.
  std::function<void()> then;

  void OnCollisionEnter(const Collision& collision) override {
    hits.push_back(
        {collision.object.Name(), collision.point, collision.normal, collision.velocity, collision.relativeVelocity});
    if (then) then();
  }
  void OnTriggerEnter(Collider& other) override {
    entered.push_back(other.Owner().Name());
    if (then) then();
  }
  void OnTriggerExit(Collider& other) override { left.push_back(other.Owner().Name()); }
};
REGISTER(Witness)

}  // namespace

TEST_F(PhysicsTest, EachNewPairIsToldOnceWithTheSpeedBeforeTheContact) {
  auto& floor = Floor().Owner().Add<Witness>();
  Body& ball = Ball({0, 1, 0});
  auto& witness = ball.Owner().Add<Witness>();
  ball.SetGravity(false);
  // From y = 1 the ball has half a unit to fall before it touches, which takes about eight steps
  // at speed 3. It then slides along the floor for the rest of the hundred without a second
  // report.
  ball.SetVelocity({10, -3, 0});
  Step(100);
  ASSERT_EQ(witness.hits.size(), 1u);
  const Witness::Hit& hit = witness.hits[0];
  EXPECT_EQ(hit.name, "Floor");
  // The velocity is the ball's own from before the contact; afterwards the downward part would be
  // gone.
  EXPECT_NEAR(hit.velocity.x, 10, 0.01f);
  EXPECT_NEAR(hit.velocity.y, -3, 0.01f);
  EXPECT_NEAR(hit.normal.y, 1, 0.001f);
  EXPECT_NEAR(hit.point.y, 0, 0.03f);
  ASSERT_EQ(floor.hits.size(), 1u);
  // Each side sees the contact from its own end. For the floor the relative speed is its own minus
  // the ball's, 0 - (-3) = 3, and the normal points down, away from the ball.
  EXPECT_NEAR(floor.hits[0].relativeVelocity.y, 3, 0.01f);
  EXPECT_NEAR(floor.hits[0].normal.y, -1, 0.001f);

  ball.GetTransform().SetPosition({0, 3, 0});
  // These steps away from the floor end the old pair, without which the next touch would not count
  // as new.
  Step(5);
  ball.SetVelocity({0, -5, 0});
  Step(50);
  EXPECT_EQ(witness.hits.size(), 2u) << "parted and met again: a new pair";
}

TEST_F(PhysicsTest, NothingFastPassesAWall) {
  const auto knife = [](Body& body) {  // blade and handle
    // The ball's sphere gives way to two boxes, one on a child, so the sweep has to carry a
    // compound shape that also spins.
    body.Owner().Get<SphereCollider>()->SetEnabled(false);
    body.Owner().Add<BoxCollider>().SetSize({0.4f, 0.06f, 0.02f});
    SceneObject& handle = body.Owner().AddChild("Handle");
    handle.GetTransform().SetLocalPosition({-0.3f, 0, 0});
    handle.Add<BoxCollider>().SetSize({0.2f, 0.05f, 0.05f});
  };
  // At 400 a body covers 8 units in a step, while the wall is 0.1 thick and its near face is at
  // 4.95. Without the sweep the body would simply appear behind it.
  for (const float speed : {5.f, 20.f, 70.f, 150.f, 400.f})
    for (const bool isKnife : {false, true}) {
      SCOPED_TRACE(fmt::format("{} at {}", isKnife ? "knife" : "ball", speed));
      Collider& wall = Box("Wall", {5, 0, 0}, {0.1f, 10, 4});
      Body& body = Ball({0, 0, 0});
      body.Owner().Get<SphereCollider>()->SetRadius(0.05f);
      if (isKnife) knife(body);
      auto& witness = body.Owner().Add<Witness>();
      body.SetSweeps(true);
      body.SetGravity(false);
      // Keeps the spinning knife from drifting off sideways past the wall, which is 4 deep.
      body.SetFrozen(Freeze::PositionZ);
      body.SetVelocity({speed, 0, 0});
      body.SetAngularVelocity({0, 0, isKnife ? 900.f : 0.f});
      // Enough for the slowest: at speed 5 the wall is reached after about 50 steps.
      Step(75);
      EXPECT_LT(At(body).x, 5);
      ASSERT_FALSE(witness.hits.empty());
      EXPECT_NEAR(witness.hits[0].velocity.x, speed, speed * 0.01f);
      DestroyNow(body.Owner());
      DestroyNow(wall.Owner());
    }
}

TEST_F(PhysicsTest, ThrownWeaponsStayInTheRoomAndComeToRest) {
  for (const float side : {-1.f, 1.f}) {
    // The length of 6.1 is twice 3 plus the wall's thickness, so the four walls close at the
    // corners.
    Box("Wall", {side * 3, 0, 0}, {0.1f, 6.1f, 1});
    Box("Wall", {0, side * 3, 0}, {6.1f, 0.1f, 1});
  }
  Box("Step", {2.5f, -2.6f, 0}, {0.8f, 0.8f, 1});
  std::vector<Body*> weapons;
  for (int i = 0; i < 60; ++i) {
    SceneObject& axe = Box("Axe", {0, 0, 0}, {0.08f, 0.9f, 0.05f}).Owner();
    SceneObject& blade = axe.AddChild("Blade");
    blade.GetTransform().SetLocalPosition({0.15f, 0.35f, 0});
    blade.Add<SphereCollider>().SetRadius(0.18f);
    axe.SetLayerOfTree(Layers::Find("Bullets"));  // they do not meet each other
    Body& body = axe.Add<Body>();
    body.SetFrozen(Freeze::OutOfPlane);
    body.SetSweeps(true);
    // Speeds run from 5 to 93 and spins from -1500 to 1500. The fastest cover 1.86 units in a
    // step, far more than the walls' 0.1.
    const float angle = float(i) * 0.7f, speed = 5 + float(i % 12) * 8;
    body.SetVelocity({speed * std::cos(angle), speed * std::sin(angle), 0});
    body.SetAngularVelocity({0, 0, float(i % 7 - 3) * 500});
    weapons.push_back(&body);
  }
  for (int i = 0; i < 500; ++i) {
    Step();
    // The place is checked after each step, not just at the end, so a weapon that slips out and
    // comes back is caught too.
    for (const Body* weapon : weapons) {
      const glm::vec3 place = glm::abs(At(*weapon));
      ASSERT_LT(std::max(place.x, place.y), 3) << "after step " << i;
    }
  }
  for (const Body* weapon : weapons) EXPECT_LT(glm::length(weapon->Velocity()), 0.2f);
}

TEST_F(PhysicsTest, TriggersSeeEveryKindOfBodyAndNothingElse) {
  struct Case {
    const char* name;
    // Gives the guest its body while it is still outside the zone. Lambdas without captures turn
    // into plain function pointers.
    void (*prepare)(SceneObject&);
    bool isSeen;
  };
  const Case cases[] = {
      {"falling", [](SceneObject& object) { object.Add<Body>(); }, true},
      {"kinematic", [](SceneObject& object) { object.Add<Body>().SetKinematic(true); }, true},
      {"frozen", [](SceneObject& object) { object.Add<Body>().SetFrozen(Freeze::All); }, true},
      {"trigger of a body",
       [](SceneObject& object) {
         object.Add<Body>();
         object.Get<Collider>()->SetTrigger(true);
       },
       false},
      {"without a body", [](SceneObject&) {}, false},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Collider& zone = Box("Zone", {0, 0, 0}, {2, 2, 2});
    zone.SetTrigger(true);
    auto& witness = zone.Owner().Add<Witness>();
    SceneObject& guest = Piece<SphereCollider>("Guest", {9, 0, 0}).Owner();
    one.prepare(guest);
    auto& self = guest.Add<Witness>();
    Step();
    guest.GetTransform().SetPosition({0.5f, 0, 0});
    Step(3);
    // The flag serves as the count of elements: true gives a list with one name, false an empty
    // one.
    EXPECT_EQ(witness.entered, std::vector<std::string>(one.isSeen, "Guest"));
    EXPECT_EQ(self.entered, std::vector<std::string>(one.isSeen, "Zone"));
    EXPECT_TRUE(witness.left.empty());
    guest.GetTransform().SetPosition({9, 0, 0});
    Step(2);
    EXPECT_EQ(witness.left, std::vector<std::string>(one.isSeen, "Guest"));
    DestroyNow(guest);
    DestroyNow(zone.Owner());
  }
}

TEST_F(PhysicsTest, WhatMovesWithoutABodyHitsFrozenOnes) {
  Body& standing = Ball({0, 0, 0}, "Standing");
  standing.SetFrozen(Freeze::All);
  auto& witness = standing.Owner().Add<Witness>();
  Collider& blade = Box("Blade", {2, 0, 0}, {0.2f, 1, 1});
  for (int i = 0; i < 20; ++i) {
    Step();
    // A tenth of a unit in a step of 0.02 seconds is a speed of 5. The blade has no body and
    // therefore no velocity, so that speed has to come from its changes of place.
    blade.GetTransform().SetPosition(At(blade) - glm::vec3(0.1f, 0, 0));
  }
  ASSERT_EQ(witness.hits.size(), 1u);
  // The standing ball's speed minus the blade's: 0 - (-5) = 5.
  EXPECT_NEAR(witness.hits[0].relativeVelocity.x, 5, 0.1f);
  // Compared exactly, since a frozen body must not be pushed at all.
  EXPECT_EQ(At(standing), glm::vec3(0));
}

TEST_F(PhysicsTest, TriggersFlyWithTheirBody) {
  Body& magnet = Ball({0, 5, 0}, "Magnet");
  SceneObject& field = magnet.Owner().AddChild("Field");
  field.Add<SphereCollider>().SetTrigger(true);
  // Two units to the side, the field falls over the coin while the magnet itself passes without
  // touching it.
  field.GetTransform().SetLocalPosition({2, 0, 0});
  auto& witness = field.Add<Witness>();
  Ball({2, 0, 0}, "Coin").SetKinematic(true);
  // After 0.8 seconds the field is still above the coin; after 1.4 it has gone right through, so
  // entering and leaving are both told.
  Step(40);
  EXPECT_TRUE(witness.entered.empty());
  Step(30);
  EXPECT_EQ(witness.entered, std::vector<std::string>{"Coin"});
  EXPECT_EQ(witness.left, std::vector<std::string>{"Coin"});
}

TEST_F(PhysicsTest, HandlersMayDestroyAnything) {
  Collider& floor = Floor();
  auto& floorWitness = floor.Owner().Add<Witness>();
  std::vector<std::string> told;
  // Runs in the floor's handler, so it lists the balls the floor has heard of.
  floorWitness.then = [&] { told.push_back(floorWitness.hits.back().name); };
  std::vector<Ref<SceneObject>> balls;
  for (int i = 0; i < 6; ++i) {
    // The lower edge is at 0.1 and a step covers 0.2, so all six balls hit in the same step and
    // their handlers interfere with one another.
    Body& ball = Ball({i * 2 - 6, 0.6f, 0}, fmt::format("{}", i));
    ball.SetVelocity({0, -10, 0});
    balls.push_back(&ball.Owner());
  }
  const auto on = [&](size_t index, std::function<void()> then) {
    balls[index]->Add<Witness>().then = std::move(then);
  };
  // The references in the list become empty when their objects are destroyed, which the checks
  // below rely on.
  on(0, [&] { DestroyNow(*balls[0]); });       // itself
  on(1, [&] { balls[1]->SetActive(false); });  // back to its pool
  // Ball 3 has touched the floor too, but is destroyed before its turn, so the floor must never
  // hear its name.
  on(2, [&] { DestroyNow(*balls[3]); });       // one that waits for its own call
  on(4, [&] { DestroyNow(*balls[4]->Get<Collider>()), DestroyNow(*balls[4]->Get<Body>()); });  // breaks
  on(5, [&] { DestroyNow(floor.Owner()); });
  Step(3);
  EXPECT_FALSE(balls[0] || balls[3]);
  EXPECT_EQ(std::count(told.begin(), told.end(), "1"), 1) << "what hit it is back in its pool, but did hit it";
  EXPECT_EQ(std::count(told.begin(), told.end(), "3"), 0);
  Step(50);
  // Ball 5 had the floor destroyed, so ball 2, which did no harm to itself, falls on.
  EXPECT_LT(balls[2]->GetTransform().Position().y, -3);
}

TEST_F(PhysicsTest, IgnoredPairsSurviveSwitching) {
  Collider& floor = Floor();
  Body& ball = Ball({0, 3, 0});
  Collider& skin = *ball.Owner().Get<Collider>();
  skin.Ignore(floor);
  // The first round switches everything off and the second on again, so the ball ends up as an
  // ordinary falling one. It is kinematic while its collisions are off and does not fall
  // meanwhile.
  for (const bool on : {false, true}) {
    skin.SetEnabled(on);
    ball.SetDetectsCollisions(on);
    ball.SetKinematic(!on);
    Step(2);
  }
  Step(100);
  EXPECT_LT(At(ball).y, -5);
  ball.GetTransform().SetPosition({0, 1, 0});
  ball.Stop();
  // With the pair restored the ball comes to rest on the same floor it fell through before.
  skin.Ignore(floor, false);
  Step(100);
  EXPECT_NEAR(At(ball).y, 0.5f, 0.01f);
}

TEST_F(PhysicsTest, ATreePassesThroughAnotherUntilItIsTakenBack) {
  SceneObject& stage = Floor().Owner();
  Body& figure = Ball({0, 3, 0}, "Figure");
  figure.SetKinematic(true);
  Body& limb = Ball({3, 3, 0}, "Limb");
  // The limb keeps a body of its own and falls although the figure is kinematic. As a child it
  // shares the figure's passing, while "Other", outside the tree, is held by the floor.
  limb.Owner().SetParent(&figure.Owner());
  figure.SetPassing(&stage);
  Body& other = Ball({6, 3, 0}, "Other");
  Step(100);
  EXPECT_LT(At(limb).y, -5);
  EXPECT_NEAR(At(other).y, 0.5f, 0.01f);

  limb.GetTransform().SetPosition({3, 1, 0});
  limb.Stop();
  // Null takes the passing back for the whole tree, so the limb now lands.
  figure.SetPassing(nullptr);
  Step(100);
  EXPECT_NEAR(At(limb).y, 0.5f, 0.01f);
}

TEST_F(PhysicsTest, LayersDecideWhoMeets) {
  const std::tuple<const char*, const char*, bool> pairs[] = {
      {"Ragdoll", "Character", false},       {"Weapon", "Wall", true},     {"Weapon", "Weapon", true},
      {"Weapon", "Ragdoll", true},           {"Ragdoll", "Ragdoll", true}, {"Ragdoll", "ObstacleForWeapon", false},
      {"Weapon", "ObstacleForWeapon", true},
  };
  for (const auto& [upper, lower, meets] : pairs) {
    SCOPED_TRACE(fmt::format("{} on {}", upper, lower));
    Collider& floor = Floor();
    Body& ball = Ball({0, 1, 0});
    // Changed in play, as a dropped weapon does.
    Step();
    floor.Owner().SetLayer(Layers::Find(lower));
    ball.Owner().SetLayer(Layers::Find(upper));
    Step(50);
    // In a second the ball either rests at 0.5 or has fallen well below 0, so the sign of its
    // height tells the two apart.
    EXPECT_EQ(At(ball).y > 0, meets);
    DestroyNow(floor.Owner());
    DestroyNow(ball.Owner());
  }
}

TEST_F(PhysicsTest, OverlappingBodiesWithSoftContactsPartGently) {
  const auto fastest = [](bool soft) {
    Body& a = Box("A", {0, 0, 0}, {1, 1, 1}).Owner().Add<Body>();
    // The boxes are one unit wide and 0.3 apart, so they start with an overlap of 0.7.
    Body& b = Box("B", {0.3f, 0, 0}, {1, 1, 1}).Owner().Add<Body>();
    float speed = 0;
    for (Body* body : {&a, &b}) {
      body->SetGravity(false);
      body->SetSoftContacts(soft);
    }
    for (int i = 0; i < 50; ++i) {
      const float before = At(b).x;
      Step();
      // Measured from the change of place over the step's 0.02 seconds, so it covers what the
      // solver moves, whatever velocity the body reports.
      speed = std::max(speed, (At(b).x - before) / 0.02f);
    }
    DestroyNow(a.Owner());
    DestroyNow(b.Owner());
    return speed;
  };
  EXPECT_GT(fastest(false), 1);
  EXPECT_LT(fastest(true), 0.5f);
}

// ---- Questions

TEST_F(PhysicsTest, RaysStopAtTheFirstSolid) {
  // The ray starts inside this ball, which must not count as a hit, and neither must the trigger
  // in its way.
  Ball({0, 0, 0}, "Looker").SetGravity(false);
  Box("Zone", {2, 0, 0}, {1, 1, 1}).SetTrigger(true);
  Collider& wall = Box("Wall", {5, 0, 0}, {1, 4, 1});
  wall.Owner().SetLayer(Layers::Find("Wall"));
  Box("Behind", {8, 0, 0}, {1, 1, 1});

  // The direction has a length of 2, yet the distance comes in units of the world: 4.5 to the near
  // face, not 2.25.
  const auto hit = Physics::Ray({0, 0, 0}, {2, 0, 0}, 10);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->object->Name(), "Wall");
  EXPECT_NEAR(hit->distance, 4.5f, 1e-3f);
  EXPECT_NEAR(hit->point.x, 4.5f, 1e-3f);
  EXPECT_NEAR(hit->normal.x, -1, 1e-3f);
  EXPECT_FALSE(Physics::Ray({0, 0, 0}, {1, 0, 0}, 4.4f));
  // The mask leaves out the wall's layer, so the ray goes on to the box behind it.
  EXPECT_EQ(Physics::Ray({0, 0, 0}, {1, 0, 0}, 10, {Layers::Mask({"Default"})})->object->Name(), "Behind");
  // No step runs between the move and the question: the near face at 2.5 must be found at once.
  wall.GetTransform().SetPosition({3, 0, 0});
  EXPECT_NEAR(Physics::Ray({0, 0, 0}, {1, 0, 0}, 10)->distance, 2.5f, 1e-3f) << "moved in the same frame";
}

TEST_F(PhysicsTest, OverlapsNameEachColliderOnce) {
  SceneObject& crate = Box("Crate", {0, 0, 0}, {1, 1, 1}).Owner();
  crate.Add<Body>();
  SceneObject& lid = crate.AddChild("Lid");
  lid.GetTransform().SetLocalPosition({0, 0.6f, 0});
  lid.Add<BoxCollider>();
  Box("Zone", {1, 0, 0}, {1, 1, 1}).SetTrigger(true);
  Box("Far", {4, 0, 0}, {1, 1, 1});
  std::vector<std::string> names;
  // Unlike rays, overlaps include triggers. The lid belongs to the crate's body but is named by
  // itself.
  for (Collider* collider : Physics::OverlapSphere({0, 0, 0}, 2)) names.push_back(collider->Owner().Name());
  // Sorted so that the test does not depend on the order of the answer.
  std::sort(names.begin(), names.end());
  EXPECT_EQ(names, (std::vector<std::string>{"Crate", "Lid", "Zone"}));
}

TEST_F(PhysicsTest, BoundsAreRightWhileTheColliderIsOff) {
  BoxCollider& box = Box("Box", {1, 2, 0}, {2, 4, 1});
  box.SetEnabled(false);
  Step();
  box.GetTransform().SetPosition({5, 2, 0});
  box.GetTransform().SetAngles({0, 0, 90});
  // Turned by 90 degrees, the box is 4 wide and 2 high around (5, 2): from 3 to 7 across and from
  // 1 to 3 upwards.
  EXPECT_NEAR(box.WorldBounds().min.x, 3, 1e-3f);
  EXPECT_NEAR(box.WorldBounds().max.y, 3, 1e-3f);
}

TEST_F(PhysicsTest, WhoGetsAnotherPartCanIgnoreSomebodyAtOnce) {
  Body& man = Ball({0, 0, 0}, "Man");
  Collider& neighbour = *Ball({0.1f, 0, 0}, "Neighbour").Owner().Get<Collider>();
  Ball({-0.1f, 0, 0}, "Somebody else");
  Step(1);
  // The man gains a collider while he is already touching two others, and the pair is ignored
  // before a step has run.
  Box("Weapon", {0, 0.5f, 0}, {1, 1, 1}).Owner().SetParent(&man.Owner());
  man.Owner().Get<Collider>()->Ignore(neighbour);
  Step(2);
  // Asked from the side on which Ignore was not called: the relation holds both ways.
  EXPECT_TRUE(neighbour.Ignores(*man.Owner().Get<Collider>()));
}
