#include "engine/tween/Tween.h"

#include "engine/maths/Bounds.h"
#include "engine/maths/Path.h"
#include "tests/Allocations.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class Dial : public Component {
  FIELDS(Dial, Component)
 public:
  float Value() const { return value; }
  void SetValue(float now) { value = now; }
  float value = 0;
};
REGISTER(Dial)

class TweenTest : public EngineTest {
 protected:
  TweenTest() : dial(Add("dial").Add<Dial>()) { Time::SetMaximumDelta(100); }

  Tween Turn(float to, double seconds) {
    return Tween::To(&dial, &Dial::Value, &Dial::SetValue, to, seconds).Ease(Ease::Linear);
  }
  Callback<> Note(std::string what) {
    return {&dial, [this, what] { notes.push_back(what); }};
  }
  void Run(double seconds) { RunFrames(1, seconds); }

  Dial& dial;
  std::vector<std::string> notes;
};

// ---- Where a sequence puts its parts

struct Part {
  enum Kind { Append, Join, Wait, Call, Delay } kind;
  double delay = 0, length = 0;
  int loops = 1;
  bool isSequence = false;
};
struct Placement {
  const char* name;
  std::vector<Part> parts;
  std::vector<double> starts;  // of the tweens and calls, in the order of `parts`
  double end;
};

class PlacementTest : public TweenTest, public testing::WithParamInterface<Placement> {};

TEST_P(PlacementTest, PartsStartAndEndWhereTheRulesSay) {
  constexpr double frame = 1 / 128.0;
  Sequence sequence(&dial);
  std::vector<double> starts;
  double now = 0;
  for (const Part& part : GetParam().parts) {
    if (part.kind == Part::Wait) {
      sequence.Wait(part.length);
      continue;
    }
    if (part.kind == Part::Delay) {
      sequence.Delay(part.length);
      continue;
    }
    const size_t at = starts.size();
    starts.push_back(-1);
    const auto begun = [&starts, &now, at](float) {
      if (starts[at] < 0) starts[at] = now;
    };
    if (part.kind == Part::Call) {
      sequence.Call({&dial, [begun] { begun(0); }});
      continue;
    }
    Tween tween = Tween::Between(&dial, 0, 1, part.length, begun);
    if (part.isSequence) tween = Sequence(&dial).Append(tween);
    tween.Delay(part.delay).Loops(part.loops);
    if (part.kind == Part::Append)
      sequence.Append(tween);
    else
      sequence.Join(tween);
  }
  double end = -1;
  sequence.OnComplete({&dial, [&] { end = now; }});
  for (; end < 0 && now < 20; now += frame) Run(now > 0 ? frame : 0);
  ASSERT_EQ(starts.size(), GetParam().starts.size());
  for (size_t i = 0; i < starts.size(); ++i) EXPECT_NEAR(starts[i], GetParam().starts[i], frame) << i;
  EXPECT_NEAR(end, GetParam().end, frame);
}

INSTANTIATE_TEST_SUITE_P(
    , PlacementTest,
    testing::Values(
        Placement{"Empty", {}, {}, 0},  //
        Placement{"Appended", {{Part::Append, 0, 0.2}, {Part::Append, 0, 0.3}}, {0, 0.2}, 0.5},
        Placement{"Joined", {{Part::Join, 0, 0.2}, {Part::Join, 0, 0.3}}, {0, 0}, 0.3},
        Placement{"JoinedDelaysAddUp",
                  {{Part::Join, 0.1, 1}, {Part::Join, 0.1, 1}, {Part::Join, 0.1, 1}},
                  {0.1, 0.2, 0.3},
                  1.3},
        Placement{"AppendedDelaysWaitAfterTheEnd",
                  {{Part::Append, 0, 0.5}, {Part::Append, 0.1, 0.5}, {Part::Append, 0.1, 0.5}},
                  {0, 0.6, 1.2},
                  1.7},
        Placement{"JoinedSequencesWaitInsideThemselves",
                  {{Part::Join, 0.1, 1, 1, true}, {Part::Join, 0.1, 1, 1, true}, {Part::Join, 0.3, 1, 1, true}},
                  {0.1, 0.1, 0.3},
                  1.3},
        Placement{"ASequenceJoinsWhereTheLastTweenStarted",
                  {{Part::Join, 0.1, 0.2}, {Part::Join, 0.2, 0.3, 1, true}, {Part::Join, 0, 0.1}},
                  {0.1, 0.3, 0.1},
                  0.6},
        Placement{"LoopsCountForTheEnd",
                  {{Part::Append, 0, 0.2, 3}, {Part::Append, 0, 0.1}, {Part::Join, 0, 0.5}},
                  {0, 0.6, 0.6},
                  1.1},
        Placement{"JoinsStandWithTheLastTweenNotWithPausesAndCalls",
                  {{Part::Append, 0, 0.2}, {Part::Wait, 0, 0.3}, {Part::Call}, {Part::Join, 0, 0.1}, {Part::Append}},
                  {0, 0.5, 0, 0.5},
                  0.5},
        Placement{"ADelayOfTheWholeMovesAllAndJoinsBeginAtTheFrontAgain",
                  {{Part::Append, 0, 0.2}, {Part::Append, 0, 0.2}, {Part::Delay, 0, 0.4}, {Part::Join, 0.1, 0.1}},
                  {0.4, 0.6, 0.1},
                  0.8}),
    [](const auto& info) { return std::string(info.param.name); });

// ---- Values

TEST_F(TweenTest, StartsFromTheValueAtItsStartAndEndsExactly) {
  const Tween tween = Turn(10, 1).Delay(0.5);
  dial.value = 3;
  Run(0.25);  // the frame in which it was made counts from now on
  dial.value = 6;
  Run(0.75);
  EXPECT_FLOAT_EQ(dial.value, 8);
  EXPECT_TRUE(tween);
  Run(5);
  EXPECT_EQ(dial.value, 10);
  EXPECT_FALSE(tween);
}

TEST_F(TweenTest, RunsByItsOwnClock) {
  Time::SetScale(0.5f);
  Turn(1, 1).OnComplete(Note("scaled"));
  Turn(1, 1).Unscaled().OnComplete(Note("real"));
  Turn(1, 1).Unscaled().TimeScale(2).OnComplete(Note("fast"));
  const Tween paused = Turn(1, 1).Unscaled().OnComplete(Note("paused"));
  paused.Pause();
  for (int i = 0; i < 21; ++i) Run(0.1);
  EXPECT_EQ(notes, (std::vector<std::string>{"fast", "real", "scaled"}));
  paused.Resume();
  for (int i = 0; i < 11; ++i) Run(0.1);
  EXPECT_EQ(notes.back(), "paused");
}

TEST_F(TweenTest, TwoChangesShareAVectorByTheirAxes) {
  Transform& transform = dial.GetTransform();
  transform.SetPosition({1, 1, 1});
  Tween::Move(transform, {5, 0, 0}, 1).Only(AxisConstraint::X);
  Tween::Move(transform, {0, 9, 0}, 2).Only(AxisConstraint::Y).Snap().Ease(Ease::Linear);
  Run(0);
  Run(1.1);
  EXPECT_EQ(transform.Position(), glm::vec3(5, 5, 1));
}

TEST_F(TweenTest, RotatesByEachMode) {
  const std::tuple<RotateMode, bool, glm::vec3, float, float> cases[] = {
      // mode, relative, angles, turned about z at half of the time and at the end, from 350 degrees
      {RotateMode::Shortest, false, {0, 0, 30}, 10, 30},   {RotateMode::Shortest, false, {0, 0, 270}, 310, 270},
      {RotateMode::Full, false, {0, 0, 360}, 175, 0},      {RotateMode::Full, true, {0, 0, 360}, 170, 350},
      {RotateMode::AddInWorld, false, {0, 0, 90}, 35, 80}, {RotateMode::AddInLocal, false, {0, 0, 720}, 350, 350},
  };
  for (const auto& [mode, relative, angles, middle, end] : cases) {
    Transform& transform = Add("turned").GetTransform();
    transform.SetAngles({0, 0, 350});
    const Tween tween = Tween::Rotate(transform, angles, 1, mode).Ease(Ease::Linear);
    if (relative) tween.Relative();
    const auto near = [&](float wanted) {
      return std::abs(glm::dot(transform.Rotation(), FromAngles({0, 0, wanted}))) > 0.99999f;
    };
    Run(0);
    Run(0.5);
    EXPECT_TRUE(near(middle)) << int(mode) << ": " << transform.Angles().z;
    Run(0.5);
    EXPECT_TRUE(near(end)) << int(mode) << ": " << transform.Angles().z;
  }
}

TEST_F(TweenTest, PunchesAndShakesComeBack) {
  Transform& transform = dial.GetTransform();
  for (const bool punch : {true, false}) {
    transform.SetPosition({1, 2, 3});
    const auto get = &Transform::LocalPosition;
    const auto set = &Transform::SetLocalPosition;
    const Tween tween = punch ? Tween::Punch(&transform, get, set, {0, 4, 0}, 1, 10, 0)
                              : Tween::Shake(&transform, get, set, {2, 2, 0}, 1);
    Bounds reach = Bounds::Nothing();
    while (tween) {
      Run(0.01);
      reach.Add(transform.Position());
    }
    EXPECT_EQ(transform.Position(), glm::vec3(1, 2, 3));
    if (punch) {
      EXPECT_NEAR(reach.max.y, 6, 0.1);
      EXPECT_NEAR(reach.min.y, 2, 1e-5);
    } else {
      EXPECT_GT(glm::length(reach.Size()), 1);
      EXPECT_LT(glm::length(reach.Size()), 4 * std::sqrt(2.f));
      EXPECT_EQ(reach.Size().z, 0);
    }
  }
}

TEST_F(TweenTest, WalksAPathAtAnEvenPace) {
  Transform& transform = dial.GetTransform();
  const Path corner({{0, 0, 0}, {3, 0, 0}, {3, 1, 0}});
  Tween::Along(&transform, corner, 4, &Transform::SetPosition).Ease(Ease::Linear);
  Run(0);
  Run(1);
  EXPECT_EQ(transform.Position(), glm::vec3(1, 0, 0));
  Run(2.5);
  EXPECT_EQ(transform.Position(), glm::vec3(3, 0.5f, 0));
  const Path curve({{0, 0, 0}, {1, 1, 0}, {2, 0, 0}}, Path::Kind::Curved);
  EXPECT_LT(glm::distance(curve.At(0.5f), glm::vec3(1, 1, 0)), 1e-5f);
  EXPECT_GT(curve.Length(), 2 * std::sqrt(2.f));
}

// ---- Sequences and callbacks

TEST_F(TweenTest, ALongFrameRunsEveryStepInOrder) {
  Sequence inner(&dial);
  inner.Append(Turn(5, 1).OnComplete(Note("turned"))).Call(Note("step")).OnComplete(Note("inner"));
  Sequence(&dial).Append(inner).Append(Turn(7, 1).Relative()).Loops(2).OnComplete(Note("all"));
  Run(0);
  Run(10);
  // The second loop starts where the first one did.
  EXPECT_EQ(dial.value, 12);
  EXPECT_EQ(notes, (std::vector<std::string>{"turned", "step", "inner", "turned", "step", "inner", "all"}));
}

TEST_F(TweenTest, EndlessLoopsGoOnAndDoNotComplete) {
  const Tween tween = Turn(1, 0.5).Loops(-1).OnComplete(Note("never"));
  const Tween inside = Sequence(&dial).Append(Tween::Timer(&dial, 0.1).Loops(-1)).Call(Note("never"));
  Run(0);
  Run(90.125);
  EXPECT_FLOAT_EQ(dial.value, 0.25f);
  EXPECT_TRUE(inside);
  tween.Complete();
  EXPECT_EQ(dial.value, 1);
  EXPECT_TRUE(notes.empty());
}

TEST_F(TweenTest, KillsByTargetReachOnlyOutermostTweens) {
  SceneObject& icon = dial.Owner();
  const Tween single = Turn(1, 1).Target(icon).OnComplete(Note("single"));
  const Tween nested = Turn(2, 1).Target(icon).OnComplete(Note("nested"));
  const Tween whole = Sequence(&dial).Append(nested).OnComplete(Note("whole"));
  Tween::KillAll(icon, true);
  EXPECT_EQ(dial.value, 1);
  EXPECT_EQ(notes, std::vector<std::string>{"single"});
  EXPECT_FALSE(single);
  EXPECT_TRUE(nested);
  Tween::KillAll(dial);
  EXPECT_FALSE(whole);
  EXPECT_FALSE(nested);
  Run(5);
  EXPECT_EQ(notes.size(), 1u);
}

TEST_F(TweenTest, CompletingAllEndsEvenWhenEachStartsTheNext) {
  std::function<void()> start = [&] { Turn(1, 1).OnComplete({&dial, [&] { notes.push_back("again"), start(); }}); };
  start();
  Tween::KillAll(dial, true);
  EXPECT_EQ(notes.size(), 1u);
}

TEST_F(TweenTest, CompletionIsReplacedOrAddedTo) {
  const Tween tween = Turn(1, 1).OnComplete(Note("old")).OnComplete(Note("new")).AlsoOnComplete(Note("more"));
  tween.Complete();
  EXPECT_EQ(notes, (std::vector<std::string>{"new", "more"}));
}

TEST_F(TweenTest, EndsWithItsOwner) {
  const Tween tween = Turn(1, 1).OnComplete(Note("done"));
  const Tween endless = Sequence(&dial).Append(Tween::Timer(&dial, 1)).Loops(-1);
  DestroyNow(dial);
  Run(2);
  EXPECT_FALSE(tween);
  EXPECT_FALSE(endless);
  EXPECT_TRUE(notes.empty());
}

/// Every place where a callback may run, crossed with all that it may do there.
TEST_F(TweenTest, CallbacksMayEndAndStartAnything) {
  enum Place { Step, Setter, Completion, NestedStep, NestedCompletion, CallOfSequence, kPlaces };
  enum Deed { KillItself, KillWhole, KillAll, CompleteWhole, KillByTarget, DestroyOwner, StartMore, kDeeds };
  for (int place = 0; place < kPlaces; ++place)
    for (int deed = 0; deed < kDeeds; ++deed) {
      SCOPED_TRACE(fmt::format("place {}, deed {}", place, deed));
      Dial& owner = Add("owner").Add<Dial>();
      Tween itself, whole, more;
      int runs = 0;
      const auto act = [&] {
        ++runs;
        if (deed == KillItself) itself.Kill();
        if (deed == KillWhole) whole.Kill();
        if (deed == KillAll) Tween::KillAll();
        if (deed == CompleteWhole) whole.Complete();
        if (deed == KillByTarget) Tween::KillAll(owner, true);
        if (deed == DestroyOwner) DestroyNow(owner);
        if (deed == StartMore)
          for (int i = 0; i < 50; ++i) more = Tween::Timer(&dial, 0);
      };
      const Callback<> callback(&dial, act);
      itself = Tween::Between(&owner, 0, 1, 1, [&](float) {
        if (place == Setter) act();
      });
      if (place == Step || place == NestedStep) itself.OnStep(callback);
      if (place == Completion || place == NestedCompletion) itself.OnComplete(callback);
      whole = itself;
      if (place >= NestedStep) {
        const Sequence sequence(&owner);
        sequence.Append(itself).Append(Tween::Timer(&owner, 1));
        if (place == CallOfSequence) sequence.Call(callback);
        whole = Sequence(&owner).Append(sequence).Loops(2);
      }
      for (int i = 0; i < 8; ++i) Run(0.75);
      EXPECT_GT(runs, 0);
      EXPECT_LT(runs, 12);
      EXPECT_FALSE(itself);
      EXPECT_FALSE(whole);
      EXPECT_FALSE(more);
    }
}

TEST_F(TweenTest, ASteadyFrameAllocatesNothing) {
  Transform& transform = dial.GetTransform();
  for (int i = 0; i < 100; ++i) {
    Turn(1, 5).Loops(-1);
    Sequence(&dial)
        .Append(Tween::Move(transform, {1, 2, 3}, 3).Ease(Curve()))
        .Join(Tween::Rotate(transform, {1, 2, 3}, 3).Delay(1))
        .Join(Tween::Punch(&transform, &Transform::LocalScale, &Transform::SetLocalScale, {1, 1, 1}, 3));
  }
  RunFrames(100);
  const size_t before = AllocationCount();
  RunFrames(60);
  EXPECT_EQ(AllocationCount(), before);
}

TEST_F(TweenTest, AnErrorEndsOnlyItsTween) {
  const Tween broken = Tween::Between(&dial, 0, 1, 1, [](float) { throw std::runtime_error("no dial"); });
  Turn(1, 1);
  Run(0);
  Run(1);
  EXPECT_FALSE(broken);
  EXPECT_EQ(dial.value, 1);
  EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>{"A tween of Dial: no dial"});
}

}  // namespace
