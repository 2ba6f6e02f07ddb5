#include "engine/loop/Task.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/loop/Time.h"
#include "engine/platform/Log.h"

namespace engine {
namespace tasks {
namespace {

/// All suspended coroutines, in the order in which their waits began.
struct List {
  Coroutine* first = nullptr;
  Coroutine* last = nullptr;
  Coroutine* cursor = nullptr;  // the next one of a walk under way; moves on when that one leaves
  size_t count = 0;
  uint64_t serial = 0;

  void Append(Coroutine& one) {
    one.serial = ++serial;
    one.previous = last;
    one.next = nullptr;
    (last ? last->next : first) = &one;
    last = &one;
    ++count;
  }
  void Take(Coroutine& one) {
    if (cursor == &one) cursor = one.next;
    (one.previous ? one.previous->next : first) = one.next;
    (one.next ? one.next->previous : last) = one.previous;
    one.previous = one.next = nullptr;
    --count;
  }
};

struct Shared {
  List suspended;
  std::vector<Coroutine*> ready;  // their awaited task has ended

  std::mutex mutex;
  std::vector<std::function<void()>> posted;
};

Shared& The() {
  static Shared& shared = *new Shared;
  return shared;
}

void Resume(Coroutine& coroutine) {
  The().suspended.Take(coroutine);
  coroutine.kind = WaitKind::None;
  coroutine.awaited.reset();
  coroutine.handle.resume();
}

bool IsDue(Coroutine& one) {
  switch (one.kind) {
    case WaitKind::Frames:
      return double(Time::FrameCount()) >= double(one.frame) + one.until;
    case WaitKind::Scaled:
      return Time::Scaled() >= one.until;
    case WaitKind::Unscaled:
      return Time::Unscaled() >= one.until;
    case WaitKind::Real:
      return Time::Real() >= one.until;
    case WaitKind::Condition:
      return one.condition();
    default:
      return false;
  }
}

/// Visits the suspended ones in order; they may end, resume and begin new waits meanwhile.
template <class F>
void Walk(F&& visit) {
  List& list = The().suspended;
  const uint64_t last = list.serial;
  for (Coroutine* one = list.first; one && one->serial <= last; one = list.cursor) {
    list.cursor = one->next;
    visit(*one);
  }
  list.cursor = nullptr;
}

void RunReady() {
  auto& ready = The().ready;
  for (size_t i = 0; i < ready.size(); ++i)
    if (Coroutine* one = ready[i]) {
      ready[i] = nullptr;
      Resume(*one);
    }
  ready.clear();
}

}  // namespace

State::~State() {
  if (status != TaskStatus::Failed || observed) return;
  if (Tasks::Unobserved().IsEmpty())
    log::Error("A task failed: {}", Describe(error));
  else
    Tasks::Unobserved()(error);
}

void State::Finish(TaskStatus result) {
  status = result;
  for (Coroutine* waiter : std::exchange(waiters, {})) The().ready.push_back(waiter);
}

void State::Rethrow() {
  observed = true;
  if (status == TaskStatus::Failed) std::rethrow_exception(error);
  if (status == TaskStatus::Cancelled) throw Cancelled();
}

Coroutine::~Coroutine() {
  if (kind != WaitKind::None) The().suspended.Take(*this);
  if (awaited) std::erase(awaited->waiters, this);
  std::replace(The().ready.begin(), The().ready.end(), this, static_cast<Coroutine*>(nullptr));
  if (state && state->status == TaskStatus::Running) Finish(TaskStatus::Cancelled);
}

void Coroutine::Wait(WaitKind newKind, double amount) {
  kind = stopped ? WaitKind::Stopped : newKind;
  frame = Time::FrameCount();
  until = amount;
  if (kind == WaitKind::Scaled) until += Time::Scaled();
  if (kind == WaitKind::Unscaled) until += Time::Unscaled();
  if (kind == WaitKind::Real) until += Time::Real();
  The().suspended.Append(*this);
}

void Coroutine::Finish(TaskStatus result) {
  state->coroutine = nullptr;
  state->Finish(result);
}

void WaitForState(Coroutine& waiter, const std::shared_ptr<State>& state) {
  waiter.awaited = state;
  state->waiters.push_back(&waiter);
  waiter.Wait(WaitKind::Task);
}

}  // namespace tasks

using tasks::Coroutine;
using tasks::WaitKind;

void Tasks::Advance() {
  auto& shared = tasks::The();
  const uint64_t now = Time::FrameCount();
  tasks::Walk([&](Coroutine& one) {
    if (one.kind == WaitKind::Stopped || (one.hasHost && !one.host)) return one.handle.destroy();
    if (one.frame == now) return;  // began in this frame: the next one at the earliest
    try {
      if (tasks::IsDue(one)) tasks::Resume(one);
    } catch (...) {  // only the condition can throw here
      log::Error("The condition of a wait failed: {}", Describe(std::current_exception()));
      one.handle.destroy();
    }
  });
  tasks::RunReady();
  std::vector<std::function<void()>> posted;
  {
    std::lock_guard lock(shared.mutex);
    posted.swap(shared.posted);
  }
  for (const auto& call : posted) call();
  tasks::RunReady();
}

void Tasks::AdvanceEndOfFrame() {
  tasks::Walk([](Coroutine& one) {
    if (one.kind == WaitKind::EndOfFrame) tasks::Resume(one);
  });
}

void Tasks::StopAll(const Object& host) {
  tasks::Walk([&](Coroutine& one) {
    if (one.hasHost && one.host.Get() == &host) one.handle.destroy();
  });
}

size_t Tasks::RunningCount() { return tasks::The().suspended.count; }

Event<std::exception_ptr>& Tasks::Unobserved() {
  static auto& event = *new Event<std::exception_ptr>;
  return event;
}

void Tasks::Post(std::function<void()> call) {
  std::lock_guard lock(tasks::The().mutex);
  tasks::The().posted.push_back(std::move(call));
}

namespace {

/// Two threads for files and computations. They end with the program, after the work that has begun.
class Workers {
 public:
  ~Workers() {
    {
      std::lock_guard lock(_mutex);
      _ending = true;
    }
    _wake.notify_all();
  }
  void Add(std::function<void()> work) {
    {
      std::lock_guard lock(_mutex);
      _work.push_back(std::move(work));
    }
    while (_threads.size() < 2) _threads.emplace_back([this] { Run(); });
    _wake.notify_one();
  }

 private:
  void Run() {
    while (true) {
      std::function<void()> work;
      {
        std::unique_lock lock(_mutex);
        _wake.wait(lock, [this] { return _ending || !_work.empty(); });
        if (_work.empty()) return;
        work = std::move(_work.front());
        _work.pop_front();
      }
      work();
    }
  }

  std::mutex _mutex;
  std::condition_variable _wake;
  std::deque<std::function<void()>> _work;
  bool _ending = false;
  std::vector<std::jthread> _threads;  // last: they end before what they use
};

}  // namespace

void Tasks::Run(std::function<void()> work) {
  // How long a thread takes is chance, which a game with fixed clocks must not know.
  if (Time::IsFixed()) return Post(std::move(work));
  static Workers workers;
  workers.Add(std::move(work));
}

void Tasks::Clear() {
  while (Coroutine* one = tasks::The().suspended.first) one->handle.destroy();
  tasks::The().ready.clear();
  std::lock_guard lock(tasks::The().mutex);
  tasks::The().posted.clear();
}

std::string Describe(const std::exception_ptr& error) {
  if (!error) return "no error";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& known) {
    return known.what();
  } catch (...) {
    return "unknown error";
  }
}

}  // namespace engine
