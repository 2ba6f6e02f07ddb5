#include "engine/loop/Task.h"

#include <thread>

#include "tests/Fixture.h"

using namespace engine;

namespace {

/// Notes each step of its work in `steps`.
class Worker : public Object {
 public:
  explicit Worker(std::string& log) : steps(log) {}

  Task<int> Sum(int a, int b) {
    steps += 'a';
    co_await NextFrame();
    steps += 'b';
    co_return a + b;
  }
  Task<> Chain() {
    const int sum = co_await Sum(1, 2);
    steps += std::to_string(sum);
  }
  Task<> Fail() {
    co_await NextFrame();
    throw std::runtime_error("no ammunition");
  }
  Task<> Wait(double seconds) {
    co_await Seconds(seconds);
    steps += 's';
  }

  std::string& steps;
};

Task<> AwaitEnd(Task<> awaited, bool* result) {
  try {
    co_await awaited;
  } catch (const Cancelled&) {
    *result = true;
  }
}

Task<> CatchError(Worker* failing, std::string* text) {
  Task<> task = failing->Fail();
  try {
    co_await task;
  } catch (const std::exception& error) {
    *text = error.what();
  }
}

Task<> StopItself(std::string* text, Task<>* own) {
  while (true) {
    co_await NextFrame();
    own->Stop();
    *text += 'x';
  }
}

Task<> StopTasksOf(Object* host) {
  co_await NextFrame();
  Tasks::StopAll(*host);
}

Task<> TakeResult(Task<int> awaited, int* value) { *value = co_await awaited; }

Task<> AwaitAMillionTimes(Task<> ended) {
  for (int i = 0; i < 1'000'000; ++i) co_await ended;
}

class TaskTest : public EngineTest {
 protected:
  std::string steps;
};

TEST_F(TaskTest, TheFirstPartRunsInsideTheCallAndTheRestInLaterFrames) {
  Worker worker(steps);
  Task<> chain = worker.Chain();
  EXPECT_EQ(steps, "a");
  RunFrames();
  EXPECT_EQ(steps, "ab3") << "a continuation follows in the same frame";
  EXPECT_TRUE(chain.IsDone());
}

TEST_F(TaskTest, WorkEndsWithItsHostAndTellsWhoWaits) {
  auto worker = std::make_unique<Worker>(steps);
  Task<> wait = worker->Wait(10);
  bool cancelled = false;
  Task<> other = AwaitEnd(wait, &cancelled);
  worker.reset();
  RunFrames(2);
  EXPECT_EQ(wait.Status(), TaskStatus::Cancelled);
  EXPECT_TRUE(cancelled);
  EXPECT_EQ(Tasks::RunningCount(), 0u);
}

TEST_F(TaskTest, NothingGoesOnWhenItsHostEndsInTheSameFrame) {
  struct Waiter : Object {
    explicit Waiter(std::string& log) : steps(log) {}
    Task<> ForOther(Task<> other) {
      co_await other;
      steps += '!';
    }
    Task<> ForTheEndOfTheFrame() {
      co_await EndOfFrame();
      steps += '!';
    }
    std::string& steps;
  };
  auto waiter = std::make_unique<Waiter>(steps);
  Worker worker(steps);
  waiter->ForOther(worker.Wait(0));
  waiter->ForTheEndOfTheFrame();
  struct Ender : Object {
    Task<> EndLater(std::unique_ptr<Waiter>& other) {
      co_await NextFrame();
      End(std::move(other));
    }
  } ender;
  ender.EndLater(waiter);
  RunFrames(3);
  EXPECT_EQ(steps, "s");
}

TEST_F(TaskTest, AnErrorReachesWhoWaitsOrElseTheLog) {
  Worker worker(steps);
  std::string caught;
  CatchError(&worker, &caught);
  RunFrames(2);
  EXPECT_EQ(caught, "no ammunition");
  EXPECT_TRUE(errors.empty());
  worker.Fail();
  RunFrames(2);
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_TRUE(errors[0].ends_with("Worker failed: no ammunition")) << errors[0];
  errors.clear();
}

TEST_F(TaskTest, ScaledWaitsStandWhileTimeStands) {
  Worker worker(steps);
  worker.Wait(0.05);
  Time::SetScale(0);
  RunFrames(20);
  EXPECT_EQ(steps, "");
  Time::SetScale(1);
  RunFrames(4);
  EXPECT_EQ(steps, "s");
}

TEST_F(TaskTest, StoppingTakesEffectAtOnceOutsideAndAtTheNextWaitInside) {
  Worker worker(steps);
  Task<> wait = worker.Wait(0);
  wait.Stop();
  RunFrames(2);
  EXPECT_EQ(steps, "");
  Task<> self;
  self = StopItself(&steps, &self);
  RunFrames(5);
  EXPECT_EQ(steps, "x");
  EXPECT_TRUE(self.IsDone());
}

TEST_F(TaskTest, StoppingOthersDelaysNobody) {
  Worker worker(steps), other(steps);
  other.Wait(0);
  StopTasksOf(&other);
  worker.Wait(0);
  RunFrames();
  EXPECT_EQ(steps, "ss");
  other.Wait(0);
  RunFrames();
  EXPECT_EQ(steps, "sss");
}

TEST_F(TaskTest, AHostThatStopsItsTasksFromOneOfThemStopsThatToo) {
  class Clock : public Object {
   public:
    Task<> Tick(std::string* text) {
      while (true) {
        *text += 't';
        if (text->size() == 2) Tasks::StopAll(*this);
        co_await NextFrame();
      }
    }
  } clock;
  const Task<> ticking = clock.Tick(&steps);
  RunFrames(5);
  EXPECT_EQ(steps, "tt");
  EXPECT_TRUE(ticking.IsDone());
}

TEST_F(TaskTest, AFailedPostedCallStopsNobodyElse) {
  Tasks::Post([] { throw std::runtime_error("no powder"); });
  Tasks::Post([this] { steps += 'p'; });
  RunFrames();
  EXPECT_EQ(steps, "p");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("no powder"), std::string::npos);
  errors.clear();
}

TEST_F(TaskTest, OtherThreadsHandTheirResultOver) {
  Frame::Start();
  Task<int> task = Tasks::Background([] { return 42; });
  int result = 0;
  TakeResult(task, &result);
  for (int i = 0; i < 2000 && result == 0; ++i) {
    RunFrames();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(result, 42);
}

TEST_F(TaskTest, AMillionEndedWaitsDoNotFillTheStack) { EXPECT_TRUE(AwaitAMillionTimes(Task<>()).IsDone()); }

}  // namespace
