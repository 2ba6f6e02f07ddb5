/*
 * Lets the figures of a gallery level fight and checks that their ragdolls hold together, that
 * nobody gets stuck in a wall, that idle frames take no memory and that a fight can be repeated
 * from its seed. The constructor sets the level up but does not start it, so a test chooses
 * whether there is a fight at all. Load stands apart from the constructor because the test of the
 * seed builds the level anew for each fight.
 */
#include "characters/Character.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "engine/physics/Collider.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"
#include "tests/Allocations.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// Eight figures of the gallery that throw at one another between thin ledges.
class BrawlTest : public ServicesTest {
 protected:
  BrawlTest() {
    Start(SOURCE_FOLDER "/gallery");
    Load();
  }
  ~BrawlTest() override { level->Dispose(); }

  void Load() {
    level = &Instantiate(Assets::Load<LevelBase>("brawlBoard/Brawl"));
    level->Create();
    level->FinishSetup();
    level->Initialize();
  }

  Ref<LevelBase> level;
};

/// How long something has been wrong with a part of a figure, without a break.
struct Trouble {
  float now = 0, longest = 0;
  // A single good frame sets the running time back to 0, while the longest stretch is kept. Wrong
  // for 0.1, right, then wrong for 0.15 seconds gives 0.15 and not 0.25.
  void Note(bool isWrong, float seconds) {
    now = isWrong ? now + seconds : 0;
    longest = std::max(longest, now);
  }
};

}  // namespace

TEST_F(BrawlTest, FiguresStayWholeAndInTheOpen) {
  // The budget is shared among the figures, so the cost stays about the same however many there
  // are. Eight figures get 3750 frames, a little over a minute.
  constexpr int kFigureFrames = 30'000;
  constexpr float kSeconds = 1 / 60.f, kGap = 0.15f, kLongest = 0.2f;
  level->StartLevel();
  const Bounds room = level->Owner().GetInTree<LevelMap>()->Room();
  std::vector<Bounds> walls;
  // Colliders with a body move and triggers let everything through, so neither is a wall. The
  // bounds are taken once, before the first frame.
  for (const Collider* collider : level->Owner().GetAllInTree<Collider>())
    if (!collider->GetBody() && !collider->IsTrigger()) walls.push_back(collider->WorldBounds());

  std::map<const Object*, Trouble> torn, stuck;
  const auto figures = level->Characters();
  for (int frame = 0; frame < kFigureFrames / int(figures.size()); ++frame) {
    RunFrames();
    for (const Character* figure : figures) {
      const CharacterRagdollController& ragdoll = *figure->CharacterRagdollController();
      // Parts without a joint hang on nothing and are left out. A gap counts while the figure is a
      // ragdoll; in any other frame the running time falls back to 0.
      for (const CollisionEntity* part : ragdoll.RagdollEntities())
        if (const LinkJoint* joint = part->ConfigurableJoint())
          torn[joint].Note(ragdoll.IsRagdoll() && joint->Gap() > kGap, kSeconds);
      const glm::vec3 hips = figure->CenterPoint()->Position();
      const auto holds = [&](const Bounds& wall) { return wall.Contains(hips); };
      // The hips may neither leave the room nor lie inside a wall. Short visits are allowed up to
      // 0.2 seconds, 12 frames, because a hard hit can push a body in before physics pushes it
      // out.
      stuck[figure].Note(!room.Contains(hips) || std::any_of(walls.begin(), walls.end(), holds), kSeconds);
    }
  }
  for (const auto& [joint, trouble] : torn)
    EXPECT_LE(trouble.longest, kLongest) << static_cast<const LinkJoint*>(joint)->Owner().PathName();
  for (const auto& [figure, trouble] : stuck) EXPECT_LE(trouble.longest, kLongest);
}

TEST_F(BrawlTest, FramesInWhichNothingHappensAllocateNothing) {
  const auto allocated = [] {
    const size_t before = AllocationCount();
    RunFrames(300);
    return AllocationCount() - before;
  };
  allocated();  // all that is made once
  EXPECT_EQ(allocated(), 0u);
}

TEST_F(BrawlTest, TheSameSeedGivesTheSameFight) {
  // Each fight, the first included, is built up from the same restart and the same start time, so
  // the seed is the one thing that differs between them.
  const auto fight = [this](uint64_t seed) {
    level->Dispose();
    Restart();
    Frame::Clear();
    Frame::Start(true, 1'780'000'000'000'000);
    Scenes::Create("Test");
    Start();
    Load();
    // Seeded after Load, so that random numbers drawn while loading cannot shift those of the
    // fight.
    Random::Seed(seed);
    level->StartLevel();
    RunFrames(600);
    std::vector<glm::vec3> places;
    for (const Character* figure : level->Characters()) places.push_back(figure->CenterPoint()->Position());
    return places;
  };
  const auto first = fight(7);
  // The places are compared exactly, without a tolerance, so the smallest difference in 600 frames
  // fails the test. The other seed below proves that chance has a say at all.
  EXPECT_EQ(fight(7), first);
  EXPECT_NE(fight(8), first);
}
