/*
 * Schedules the game's coroutines. One is in `running` from its construction, moves to `suspended`
 * in Wait and back in Resume, and its destructor takes it out. Tasks::Advance resumes those whose
 * wait is over, then those whose awaited task has ended, then makes the calls posted by other
 * threads. The mutex guards only these posted calls; the lists and `ready` have no lock and must
 * stay with one thread.
 */
#include "engine/loop/Task.h"

#include <mutex>

#include "engine/loop/LongFrames.h"
#include "engine/loop/Outside.h"
#include "engine/loop/Time.h"
#include "engine/loop/Workers.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Log.h"

namespace engine {
namespace tasks {
namespace {

/// Coroutines in the order in which they came.
class List {
 public:
  void Append(Coroutine& one) {
    // Serials rise along the list, which lets Walk recognise whoever came after it began.
    one.serial = ++_serial;
    one.previous = _last;
    one.next = nullptr;
    (_last ? _last->next : _first) = &one;
    _last = &one;
    ++_count;
  }
  void Take(Coroutine& one) {
    // Moves all walks under way past this one, which may be destroyed right after.
    for (Walker* walker = _walkers; walker; walker = walker->outer)
      if (walker->next == &one) walker->next = one.next;
    (one.previous ? one.previous->next : _first) = one.next;
    (one.next ? one.next->previous : _last) = one.previous;
    one.previous = one.next = nullptr;
    --_count;
  }
  /// Visits in order those that are there now. They may leave and come back meanwhile, and begin further walks.
  template <class F>
  void Walk(F&& visit) {
    // Lives on the stack and is linked for Take to find. A visit must not throw, or the link would
    // outlast it.
    Walker walker{_first, _walkers};
    _walkers = &walker;
    // Of serials 4, 5 and 6, let 4 be resumed and wait again as 7: the walk visits 5 and 6 and
    // stops at 7, so nobody gets two turns.
    const uint64_t last = _serial;
    while (Coroutine* one = walker.next) {
      if (one->serial > last) break;
      walker.next = one->next;
      visit(*one);
    }
    _walkers = walker.outer;
  }
  Coroutine* First() const { return _first; }
  size_t Count() const { return _count; }

 private:
  struct Walker {
    Coroutine* next;
    Walker* outer;
  };
  Coroutine* _first = nullptr;
  Coroutine* _last = nullptr;
  Walker* _walkers = nullptr;
  size_t _count = 0;
  uint64_t _serial = 0;
};

struct Shared {
  // Each coroutine stands in one of them.
  List suspended, running;
  // A destroyed coroutine is replaced by null instead of erased, so that the index in RunReady
  // stays right.
  std::vector<Coroutine*> ready;  // their awaited task has ended

  std::mutex mutex;
  std::vector<std::function<void()>> posted;
};

Shared& The() {
  static Shared& shared = *new Shared;
  return shared;
}

/// A task ends with its host, whatever it waits for.
bool IsOver(const Coroutine& one) { return one.kind == WaitKind::Stopped || (one.hasHost && !one.host); }

void Resume(Coroutine& coroutine) {
  if (IsOver(coroutine)) return coroutine.handle.destroy();
  // List and kind must change together before the coroutine goes on, because the destructor picks
  // the list by the kind. After resume() it may be gone and must not be touched.
  The().suspended.Take(coroutine);
  The().running.Append(coroutine);
  coroutine.kind = WaitKind::None;
  coroutine.awaited.reset();
  const LongFrames::Watch watch("tasks", coroutine.host ? coroutine.host->Class().name : "");
  coroutine.handle.resume();
}

bool IsDue(Coroutine& one) {
  switch (one.kind) {
    case WaitKind::Frames:
      // Here `until` is a number of frames: a wait for 3 begun in frame 10 is due in frame 13.
      return double(Time::FrameCount()) >= double(one.frame) + one.until;
    case WaitKind::Scaled:
      return Time::Scaled() >= one.until;
    case WaitKind::Unscaled:
      return Time::Unscaled() >= one.until;
    case WaitKind::Real:
      return Time::Real() >= one.until;
    case WaitKind::Condition:
      return one.condition();
    // Waits for a task or for the end of the frame are ended elsewhere, by RunReady and
    // AdvanceEndOfFrame.
    default:
      return false;
  }
}

}  // namespace

void RunReady() {
  auto& ready = The().ready;
  // By index, since a resumed task may finish and append its own waiters, which then run in this
  // same pass.
  for (size_t i = 0; i < ready.size(); ++i)
    if (Coroutine* one = ready[i]) {
      ready[i] = nullptr;
      Resume(*one);
    }
  ready.clear();
}

State::~State() {
  // Rethrow marks an error as observed. One that nobody asked for is reported here, when the last
  // owner lets go.
  if (status != TaskStatus::Failed || observed) return;
  if (Tasks::Unobserved().IsEmpty())
    log::Error("A task{} failed: {}", host, Describe(error));
  else
    Tasks::Unobserved()(error);
}

void State::Finish(TaskStatus result) {
  status = result;
  // Waiters are only queued, not resumed, so a task that ends does not run others inside its own
  // call.
  for (Coroutine* waiter : std::exchange(waiters, {})) The().ready.push_back(waiter);
}

void State::Rethrow() {
  observed = true;
  if (status == TaskStatus::Failed) std::rethrow_exception(error);
  if (status == TaskStatus::Cancelled) throw Cancelled();
}

Coroutine::Coroutine() { The().running.Append(*this); }

Coroutine::~Coroutine() {
  (kind == WaitKind::None ? The().running : The().suspended).Take(*this);
  // Otherwise the awaited task would later queue a coroutine that no longer exists.
  if (awaited) std::erase(awaited->waiters, this);
  std::replace(The().ready.begin(), The().ready.end(), this, static_cast<Coroutine*>(nullptr));
  // Destroyed before its end: those who wait for it go on and meet Cancelled in Rethrow.
  if (state && state->status == TaskStatus::Running) Finish(TaskStatus::Cancelled);
}

void Coroutine::Wait(WaitKind newKind, double amount) {
  // A coroutine stopped while it ran could not be destroyed then. It is marked at its next wait,
  // and the next Advance destroys it.
  kind = stopped ? WaitKind::Stopped : newKind;
  frame = Time::FrameCount();
  until = amount;
  // Turns a duration into a moment: 2 seconds at scaled time 10 are over at 12.
  if (kind == WaitKind::Scaled) until += Time::Scaled();
  if (kind == WaitKind::Unscaled) until += Time::Unscaled();
  if (kind == WaitKind::Real) until += Time::Real();
  The().running.Take(*this);
  The().suspended.Append(*this);
}

void Coroutine::Finish(TaskStatus result) {
  state->coroutine = nullptr;
  state->Finish(result);
}

void Coroutine::Fail(std::exception_ptr error) {
  state->error = std::move(error);
  // Written down now, as the host may be gone by the time the failure is reported.
  if (const auto* component = dynamic_cast<const Component*>(host.Get()))
    state->host = fmt::format(" of {} on \"{}\"", component->Class().name, component->Owner().PathName());
  else if (host)
    state->host = " of " + TypeName(*host);
  Finish(TaskStatus::Failed);
}

void Coroutine::unhandled_exception() {
  try {
    // Throws the current exception again to sort it by type: a cancelled task does not count as
    // failed.
    throw;
  } catch (const Cancelled&) {
    Finish(TaskStatus::Cancelled);
  } catch (...) {
    Fail(std::current_exception());
  }
}

void WaitForState(Coroutine& waiter, const std::shared_ptr<State>& state) {
  waiter.awaited = state;
  // The task must still be running. Once it has finished, nobody would move this waiter to
  // `ready`.
  state->waiters.push_back(&waiter);
  waiter.Wait(WaitKind::Task);
}

}  // namespace tasks

using tasks::Coroutine;
using tasks::WaitKind;

void Tasks::Advance() {
  auto& shared = tasks::The();
  const uint64_t now = Time::FrameCount();
  shared.suspended.Walk([&](Coroutine& one) {
    if (tasks::IsOver(one)) return one.handle.destroy();
    if (one.frame == now) return;  // began in this frame: the next one at the earliest
    try {
      if (tasks::IsDue(one)) tasks::Resume(one);
    } catch (...) {  // only the condition can throw here
      log::Error("The condition of a wait failed: {}", Describe(std::current_exception()));
      // Its destructor reports the task as cancelled to those who wait for it.
      one.handle.destroy();
    }
  });
  tasks::RunReady();
  std::vector<std::function<void()>> posted;
  {
    std::lock_guard lock(shared.mutex);
    // Taken out under the lock but called without it, so a call may itself post; that one runs in
    // the next Advance.
    posted.swap(shared.posted);
  }
  for (const auto& call : posted) {
    try {
      call();
    } catch (...) {
      log::Error("A call from another thread failed: {}", Describe(std::current_exception()));
    }
  }
  tasks::RunReady();
}

void Tasks::AdvanceEndOfFrame() {
  tasks::The().suspended.Walk([](Coroutine& one) {
    if (one.kind == WaitKind::EndOfFrame) tasks::Resume(one);
  });
}

void Tasks::StopAll(const Object& host) {
  const auto isOfHost = [&](const Coroutine& one) { return one.hasHost && one.host.Get() == &host; };
  // Whoever runs now, perhaps the caller itself, cannot be destroyed and is only marked; the
  // suspended ones go at once.
  tasks::The().running.Walk([&](Coroutine& one) { one.stopped |= isOfHost(one); });
  tasks::The().suspended.Walk([&](Coroutine& one) {
    if (isOfHost(one)) one.handle.destroy();
  });
}

// Counts the suspended ones, so a coroutine that asks is not included itself.
size_t Tasks::RunningCount() { return tasks::The().suspended.Count(); }

Event<std::exception_ptr>& Tasks::Unobserved() {
  static auto& event = *new Event<std::exception_ptr>;
  return event;
}

void Tasks::Post(std::function<void()> call) {
  std::lock_guard lock(tasks::The().mutex);
  tasks::The().posted.push_back(std::move(call));
}

void Tasks::Run(std::function<void()> work) {
  // How long a thread takes is chance, which a game with fixed clocks must not know.
  if (Time::IsFixed())
    return Post([work = std::move(work)] {
      const LongFrames::Watch watch(LongFrames::kElsewhere);
      work();
    });
  Workers::Run(std::move(work));
}

void Tasks::Clear() {
  while (Coroutine* one = tasks::The().suspended.First()) one->handle.destroy();
  // Destroying tasks may have queued their waiters, so this is cleared after the loop.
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
