#include "engine/physics/Collider.h"
#include "engine/render/TrailRenderer.h"
#include "engine/render/particles/ParticleSystem.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class HitNotes : public Component {
  FIELDS(HitNotes, Component)
 public:
  void OnParticleCollision(SceneObject& other) override { hits.push_back(other.Name()); }
  std::vector<std::string> hits;
};
REGISTER(HitNotes)

class ParticleTest : public ContentTest {
 protected:
  /// With the fields in the text.
  ParticleSystem& Make(std::string_view fields, std::string_view rest = "") {
    Write("effect.json", fmt::format(R"({{"name": "effect", "ParticleSystem": {{{}}} {}}})", fields, rest));
    return Instantiate(Assets::Load<ParticleSystem>("effect"));
  }
};

TEST_F(ParticleTest, BurstsAndRatesGiveTheirCountAndLivesEnd) {
  ParticleSystem& system = Make(R"("seconds": 1, "rate": 10, "life": [0.5, 0.5],
                                   "bursts": [{"time": 0.25, "count": [7, 7], "cycles": 2, "interval": 0.5}])");
  RunFrames(12, 0.02);
  EXPECT_EQ(system.Particles().size(), 2u);
  RunFrames(1, 0.02);
  EXPECT_EQ(system.Particles().size(), 9u);
  RunFrames(37, 0.02);
  EXPECT_FALSE(system.IsPlaying());
  EXPECT_TRUE(system.IsAlive());
  RunFrames(26, 0.02);
  EXPECT_FALSE(system.IsAlive());
  system.Play();
  RunFrames(15, 0.02);
  EXPECT_EQ(system.Particles().size(), 10u) << "it plays again from its start";
  system.Stop();
  RunFrames(5, 0.02);
  EXPECT_EQ(system.Particles().size(), 10u);
  system.Clear();
  EXPECT_TRUE(system.Particles().empty());
}

TEST_F(ParticleTest, UnscaledSystemsRunWhileTheGameStandsStill) {
  ParticleSystem& system = Make(R"("isLooping": true, "rate": 100, "life": [9, 9])");
  Time::SetScale(0);
  RunFrames(10, 0.02);
  EXPECT_TRUE(system.Particles().empty());
  system.SetUnscaled(true);
  RunFrames(10, 0.02);
  EXPECT_EQ(system.Particles().size(), 20u);
}

TEST_F(ParticleTest, CodeMovesLiveParticlesAndTheCountStaysWithinTheMost) {
  ParticleSystem& system = Make(R"("most": 5, "startSpeed": [0, 0], "bursts": [{"count": [20, 20]}], "life": [9, 9])");
  RunFrames(1, 0.02);
  ASSERT_EQ(system.Particles().size(), system.MostParticles());
  for (Particle& particle : system.Particles()) particle.velocity = {0, 50, 0};
  RunFrames(1, 0.02);
  for (const Particle& particle : system.Particles()) EXPECT_NEAR(particle.position.y, 1, 1e-4f);
}

TEST_F(ParticleTest, WorldParticlesStayBehindAndLocalOnesGoAlong) {
  for (const char* space : {"World", "Local"}) {
    ParticleSystem& system = Make(
        fmt::format(R"("space": "{}", "startSpeed": [0, 0], "bursts": [{{"count": [1, 1]}}], "life": [9, 9])", space));
    RunFrames(1, 0.02);
    system.GetTransform().SetPosition({5, 0, 0});
    EXPECT_NEAR(system.WorldBounds().Center().x, *space == 'W' ? 0 : 5, 1e-4f);
    DestroyNow(system.Owner());
  }
}

TEST_F(ParticleTest, EndsSendSubEmissionsWhereTheyHappen) {
  ParticleSystem& system = Make(
      R"("startSpeed": [0, 0], "source": {"shape": "Point"}, "gravity": -50, "bursts": [{"count": [2, 2]}], "life": [0.2, 0.2],
         "startColors": [[0, "#ff0000"]], "subEmissions": [{"moment": "End", "system": "#Stars", "count": 3}])",
      R"(, "children": [{"name": "Stars", "ParticleSystem": {"playsAtOnce": false, "startSpeed": [0, 0], "life": [9, 9]}}])");
  auto& stars = *system.Owner().FindChild("Stars")->Get<ParticleSystem>();
  RunFrames(12, 0.02);
  ASSERT_EQ(stars.Particles().size(), 6u);
  EXPECT_GT(stars.Particles()[0].position.y, 0.5f);
  EXPECT_EQ(stars.Particles()[0].color, Color(1, 0, 0));
}

TEST_F(ParticleTest, CollisionsBounceAndAreToldToBothSides) {
  SceneObject& floor = Add("floor");
  floor.GetTransform().SetPosition({0, -1, 0});
  floor.Add<BoxCollider>().SetSize({10, 1, 10});
  HitNotes& onFloor = floor.Add<HitNotes>();
  ParticleSystem& system = Make(R"("startSpeed": [0, 0], "gravity": 10, "bursts": [{"count": [3, 3]}], "life": [9, 9],
                                   "collisions": {"isOn": true, "bounce": 0.5, "lifeLoss": 0})");
  HitNotes& onSystem = system.Owner().Add<HitNotes>();
  for (int i = 0; i < 40 && onFloor.hits.empty(); ++i) RunFrames(1, 0.02);
  EXPECT_EQ(onFloor.hits, std::vector<std::string>{"effect"});
  EXPECT_EQ(onSystem.hits, std::vector<std::string>{"floor"});
  for (const Particle& particle : system.Particles()) EXPECT_GT(particle.velocity.y, 0.5f);
}

TEST_F(ParticleTest, TrailsFollowAndFade) {
  TrailRenderer& trail = Add("axe").Add<TrailRenderer>();
  trail.SetSeconds(0.2f);
  for (int i = 0; i < 30; ++i) {
    trail.GetTransform().SetPosition({float(i), 0, 0});
    RunFrames(1, 0.02);
  }
  EXPECT_NEAR(trail.WorldBounds().Size().x, 10, 1.5f);
  trail.SetEmitting(false);
  RunFrames(15, 0.02);
  EXPECT_EQ(trail.PointCount(), 0u);
}

}  // namespace
