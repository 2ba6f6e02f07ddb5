#include "core/events/MulticallLocker.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/Singleton.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/DelayManager.h"
#include "core/time/Timer.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

std::string steps;

class Notes : public Singleton<Notes> {
 public:
  Notes() { steps += "made "; }
  void Initialize() override { steps += IsCreated() ? "early " : "initialize "; }
  void PostInitialize() override { steps += IsCreated() ? "post " : "late "; }
  void DestroyImpl() override { steps += "destroy "; }
  void Listen() { steps += "told "; }
};

class GameLoopTest : public EngineTest {
 protected:
  GameLoopTest() { steps.clear(); }
  ~GameLoopTest() override { RestartManagers(); }
  struct Steps : Object {
    void Add() { steps += '.'; }
    void AddTick(float) { steps += 't'; }
  } listener;
  Callback<> Note(std::string text) {
    return Callback<>(&listener, [text = std::move(text)] { steps += text; });
  }
};

TEST_F(GameLoopTest, ASingletonIsStoredAfterItsInitializationAndReleasedByARestart) {
  Notes::AddCreateListener(Note("told"));
  Notes::Instance();
  EXPECT_EQ(steps, "made initialize post told");
  const Ref<Notes> first = &Notes::Instance();
  RestartManagers();
  EXPECT_EQ(first, nullptr);
  EXPECT_FALSE(Notes::IsCreated());
  EXPECT_EQ(steps, "made initialize post tolddestroy ");
  Notes::Instance();
  EXPECT_TRUE(errors.empty());
}

TEST_F(GameLoopTest, AManagerThatFailsToEndKeepsNoOtherFromIt) {
  struct Bad : Singleton<Bad> {
    void DestroyImpl() override { throw std::runtime_error("broken"); }
  };
  Bad::Instance();
  Notes::Instance();
  steps.clear();
  RestartManagers();
  EXPECT_EQ(steps, "destroy ");
  EXPECT_FALSE(Bad::IsCreated());
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();
}

TEST_F(GameLoopTest, ABehaviourSingletonGoesWithItsObject) {
  const Ref<SceneObject> object = &DelayManager::Instance().Owner();
  EXPECT_EQ(object->Name(), "DelayManager");
  RestartEvent::OnGameRestart()(GameRestartState::Prepare);
  EXPECT_FALSE(object->Get<DelayManager>()->IsEnabled());
  RestartManagers();
  EXPECT_EQ(object, nullptr);
  EXPECT_FALSE(DelayManager::IsCreated());
}

TEST_F(GameLoopTest, TimedEventsCarryTheirLateness) {
  auto& loop = MainGameBehaviour::Instance();
  loop.OftenUpdateEvent.Add(Note("1"));
  loop.OnConditionRefresh.Add(Note("c"));
  loop.SometimeUpdateEvent.Add(Note("5"));
  loop.RarelyUpdateEvent.Add(Note("30"));
  loop.UpdateEvent.Add(Note("."));
  RunFrames(2, 0.016);
  EXPECT_EQ(steps, "1c530.1c.") << "all three at first, then the 1 s event once more";
  steps.clear();
  RunFrames(1, 3.5);
  RunFrames(4, 0.01);
  EXPECT_EQ(steps, "1c.1c.1c...");
  steps.clear();
  loop.UpdateAll();
  EXPECT_EQ(steps, "1530");
}

TEST_F(GameLoopTest, APauseSavesLastWhateverFailsBefore) {
  auto& loop = MainGameBehaviour::Instance();
  loop.ApplicationTryExitEventForSaving.Add(Note("save "));
  loop.ApplicationTryExitEvent.Add(Note("exit "));
  loop.ApplicationTryExitEvent.Add(Callback<>(&listener, [] { throw std::runtime_error("broken"); }));
  loop.ApplicationPauseEvent.Add(
      Callback<bool>(&listener, [](bool paused) { steps += paused ? "pause " : "resume "; }));
  Frame::SetPaused(true);
  Frame::SetPaused(false);
  EXPECT_EQ(steps, "pause exit save resume ");
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();
}

TEST_F(GameLoopTest, DelaysFollowTheirClocks) {
  auto& delays = DelayManager::Instance();
  delays.ExecuteInNFrames(0, Note("now "));
  delays.WaitAll({}, Note("none "));
  EXPECT_EQ(steps, "now none ");
  steps.clear();
  delays.ExecuteInEndOnFrame(Note("end "));
  delays.ExecuteBeforeLateUpdate(Note("late "));
  delays.ExecuteInOneFrame(Note("next "));
  Task<> stopped = delays.ExecuteInTime(0.01f, Note("never "));
  DelayManager::StopExecuter(stopped);
  Time::SetScale(0);
  std::vector<Task<>> both;
  both.push_back(delays.ExecuteInTime(0.05f, Note("scaled ")));
  both.push_back(delays.ExecuteInTimeUnscaled(0.05f, Note("real ")));
  delays.WaitAll(both, Note("both "));
  RunFrames();
  EXPECT_EQ(steps, "next late end ");
  RunFrames(5);
  Time::SetScale(1);
  RunFrames(6);
  EXPECT_EQ(steps, "next late end real scaled both ");
}

TEST_F(GameLoopTest, AFailingLateCallbackCostsOnlyItself) {
  auto& delays = DelayManager::Instance();
  delays.ExecuteBeforeLateUpdate(Note("a"));
  delays.ExecuteBeforeLateUpdate(Callback<>(&listener, [] { throw std::runtime_error("broken"); }));
  delays.ExecuteBeforeLateUpdate(Note("b"));
  RunFrames(3);
  EXPECT_EQ(steps, "ab");
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();
}

TEST_F(GameLoopTest, ATimerTicksFromTheNextFrameOnAndReadsZeroAtItsEnd) {
  CustomUpdater::Instance();
  Timer timer(1);
  timer.OnTick.Add(&listener, &Steps::AddTick);
  timer.OnComplete.Add(
      Callback<>(&listener, [&] { steps += fmt::format("end{}{}", timer.CurrentValue(), timer.IsRunning()); }));
  timer.Start();
  RunFrames(5, 0.25);
  EXPECT_EQ(steps, "ttttend0false");
  steps.clear();
  timer.Start();
  timer.Stop();
  RunFrames(2, 0.25);
  EXPECT_EQ(steps, "");
}

TEST_F(GameLoopTest, AnErrorInRealTimeTicksDoesNotStopThem) {
  CustomUpdater::Instance();
  UnscaledTimer bad(10), good(0.1f);
  bad.OnTick.Add(Callback<float>(&listener, [](float) { throw std::runtime_error("broken"); }));
  good.OnComplete.Add(Note("good"));
  good.Start();
  bad.Start();
  RunFrames(10, 0.02);
  EXPECT_EQ(steps, "good");
  EXPECT_FALSE(errors.empty());
  errors.clear();
}

TEST_F(GameLoopTest, ALockedCallMayRepeatAfterItsTime) {
  const auto info = MulticallInfo::CoinsFinishFlyIteraction();
  EXPECT_TRUE(MulticallLockerUtils::TryPlay(info));
  EXPECT_FALSE(MulticallLockerUtils::TryPlay(info));
  RunFrames(5);
  EXPECT_TRUE(MulticallLockerUtils::TryPlay(info));
}

TEST_F(GameLoopTest, AnExtensionTakesEachStepOnceWheneverItJoins) {
  struct Ext : Object {
    std::string life;
  };
  Ext early, inCreate, inInitialize, late, afterEnd;
  ExtController<Ext> list;
  list = ExtController<Ext>(Callback<Ext&>(&listener,
                                           [&](Ext& ext) {
                                             ext.life += 'c';
                                             if (&ext == &early) list.AddExt(inCreate);
                                           }),
                            Callback<Ext&>(&listener,
                                           [&](Ext& ext) {
                                             ext.life += 'i';
                                             if (&ext == &early) list.AddExt(inInitialize);
                                           }),
                            Callback<Ext&>(&listener, [](Ext& ext) { ext.life += 'd'; }));
  list.AddExt(early);
  list.Create();
  list.Initialize();
  list.AddExt(late);
  list.RemoveExt(&late);
  list.Dispose();
  list.AddExt(afterEnd);
  EXPECT_EQ(early.life, "cid");
  EXPECT_EQ(inCreate.life, "cid");
  EXPECT_EQ(inInitialize.life, "cid");
  EXPECT_EQ(late.life, "cid");
  EXPECT_EQ(afterEnd.life, "c");
}

}  // namespace
