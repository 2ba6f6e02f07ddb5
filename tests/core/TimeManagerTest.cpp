/*
 * Checks how named factors are multiplied into the time scale, and what follows from that for
 * tweens, the physics step and frozen bodies. Each caller owns a factor under its own key, so a
 * pause and a slow motion can overlap and end in any order. Tweens run on in real time while the
 * scale is 0, and bodies with a handler are frozen at 0 and released with the motion they had.
 */
#include "core/time/TimeManager.h"
#include "core/time/TimeScaleHandler.h"
#include "tests/core/CoreTest.h"
#include "tests/engine/PhysicsFixture.h"

using namespace game;

namespace {

// Points the assets to the folder of the game for as long as it lives.
struct GameAssets {
  GameAssets() { Assets::SetFolders({SOURCE_FOLDER "/assets"}); }
  ~GameAssets() { Assets::SetFolders({}); }
};

class TimeManagerTest : public CoreTest {
 protected:
  // Has to stand before the manager, since members are set up in this order and the folder must be
  // known when the manager is first asked for.
  const GameAssets assets;
  TimeManager& time = TimeManager::Instance();
};

TEST_F(TimeManagerTest, TheScaleIsTheProductOfAllFactors) {
  std::string told;
  time.OnZeroTimeScaleSet.Add(Callback<>(&owner, [&] { told += "zero "; }));
  time.OnDefaultTimeScaleSet.Add(Callback<>(&owner, [&] { told += "default "; }));
  // CurrentValue still gives the old scale during this event, which is why the text can say
  // "after".
  time.OnValueChanged.Add(Callback<float>(
      &owner, [&](float value) { told += fmt::format("{} after {}, ", value, TimeManager::CurrentValue()); }));
  time.SetTimeScale(0.5f, "aim");
  time.SetTimeScale(0.25f, "revive");
  EXPECT_FLOAT_EQ(Time::Scale(), 0.125f);
  time.SetZeroImmediate("pause");
  EXPECT_EQ(Time::Scale(), 0);
  time.RemoveTimeScale("aim");
  time.RemoveTimeScale("pause");
  time.RemoveTimeScale("never there");
  EXPECT_FLOAT_EQ(Time::Scale(), 0.25f);
  time.SetDefaultImmediate("revive");
  // Removing "aim" during the pause leaves the product at 0 but is told again ("zero 0 after 0").
  // Removing an unknown key is not told.
  EXPECT_EQ(told,
            "0.5 after 1, 0.125 after 0.5, zero 0 after 0.125, zero 0 after 0, 0.25 after 0, default 1 after 0.25, ");
}

TEST_F(TimeManagerTest, AChangeRunsInRealTimeWhateverTheScale) {
  std::string told;
  const Callback<> done(&owner, [&] { told += "done"; });
  time.SetZeroImmediate("pause");
  time.SetTimeScaleTween(TimeChangeInfo::DefaultSlowMo(), "aim", done);
  RunFrames(20);
  // As long as "pause" is 0 the product hides the factor of "aim", so it has to go before the
  // progress can be seen.
  time.RemoveTimeScale("pause");
  EXPECT_GT(Time::Scale(), 0.02f) << "a key without a factor begins at 0 and rises";
  EXPECT_LT(Time::Scale(), 0.05f);
  RunFrames(15);
  EXPECT_FLOAT_EQ(Time::Scale(), 0.05f);
  EXPECT_EQ(told, "done");

  time.SetDefaultTween(0.5f, "aim", done);
  RunFrames(10);
  time.SetTimeScale(0.5f, "aim");
  RunFrames(30);
  EXPECT_EQ(Time::Scale(), 0.5f);
  EXPECT_EQ(told, "done") << "a change that is cut short does not complete";

  TimeChangeInfo held = TimeChangeInfo::To(1, 0.5f);
  held.Ease = Ease::Custom;
  // A curve that is always at 0.5 holds the factor halfway between 0.5 and 1, at 0.75.
  held.SwitchCurve = Curve::Constant(0.5f);
  time.SetTimeScaleTween(held, "aim");
  RunFrames(10);
  EXPECT_FLOAT_EQ(Time::Scale(), 0.75f);
}

TEST_F(TimeManagerTest, APhysicsStepKeepsItsLengthInRealTime) {
  const float normal = Time::PhysicsStep();
  // Sixty frames are one second of real time. The step is read after the frames and must not be 0,
  // because it is the divisor.
  const auto stepsInASecond = [] {
    const double before = Time::PhysicsTime();
    RunFrames(60);
    return std::lround((Time::PhysicsTime() - before) / double(Time::PhysicsStep()));
  };
  time.SetTimeScale(0.05f, "aim");
  EXPECT_FLOAT_EQ(Time::PhysicsStep(), normal * 0.05f);
  // A second of real time is 0.05 seconds of game time here. With the step scaled as well that
  // still makes 50 steps; with the normal one it would be two or three.
  EXPECT_NEAR(stepsInASecond(), 50, 1);
  time.SetZeroImmediate("pause");
  EXPECT_FLOAT_EQ(Time::PhysicsStep(), normal * 0.05f) << "a length of 0 would never end a second";
  EXPECT_EQ(stepsInASecond(), 0);

  Restart();
  Time::SetScale(1);
  TimeManager::Instance();
  EXPECT_FLOAT_EQ(Time::PhysicsStep(), normal) << "a restart in slow motion leaves nothing behind";
}

class ChosenStepTest : public ContentTest {
 protected:
  ~ChosenStepTest() override { RestartManagers(); }
};

TEST_F(ChosenStepTest, AGameMayKeepItsPhysicsStepInSlowMotion) {
  // Written before the manager is first used, so that the setting is there when it starts.
  Write("Prefabs/GameContainer.json",
        R"({ "name": "GameContainer", "GameContainer": { "shouldChangeFixedDeltaTimeInTimeManager": false } })");
  const float normal = Time::PhysicsStep();
  TimeManager::Instance().SetTimeScale(0.05f, "aim");
  EXPECT_EQ(Time::PhysicsStep(), normal);
}

class FrozenBodyTest : public PhysicsTest {
 protected:
  // The body of a destructor runs before the members end, so the managers go while the asset
  // folder is still set.
  ~FrozenBodyTest() override { RestartManagers(); }
  const GameAssets assets;
};

TEST_F(FrozenBodyTest, ABodyGoesOnAsItWasAfterAPause) {
  Body& free = Ball({0, 0, 0});
  Body& held = Ball({5, 0, 0});
  // This body is kinematic of its own accord and must stay so when the pause ends.
  held.SetKinematic(true);
  for (Body* body : {&free, &held}) {
    body->SetGravity(false);
    body->SetDrag(0);
    body->SetAngularDrag(0);
    body->Owner().Add<RigidbodyTimeScaleHandler>();
  }
  free.SetVelocity({3, 0, 0});
  free.SetAngularVelocity({0, 0, 90});
  Step();
  TimeManager& time = TimeManager::Instance();
  time.SetZeroImmediate("pause");
  // A second pause must not take the frozen state for the one to restore.
  time.SetZeroImmediate("pause");
  EXPECT_TRUE(free.IsKinematic());
  RunFrames(10);
  time.SetTimeScale(0.5f, "pause");
  EXPECT_FALSE(free.IsKinematic());
  EXPECT_TRUE(held.IsKinematic());
  const float start = At(free).x;
  RunFrames(60);
  EXPECT_NEAR(free.Velocity().x, 3, 0.01f);
  EXPECT_NEAR(free.AngularVelocity().z, 90, 1);
  // 3 units per second at half speed for one second make 1.5 units; the velocity itself is not
  // scaled.
  EXPECT_NEAR(At(free).x - start, 1.5f, 0.1f);

  time.SetZeroImmediate("pause");
  free.Owner().SetActive(false);
  time.RemoveTimeScale("pause");
  free.Owner().SetActive(true);
  EXPECT_FALSE(free.IsKinematic()) << "it was switched off when the pause ended";
}

}  // namespace
