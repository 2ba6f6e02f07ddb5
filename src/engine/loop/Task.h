#pragma once
#include "engine/objects/Event.h"

// Routines and asynchronous tasks are one thing. The first part of a Task runs inside the call; its waits decide when
// it goes on, always on the main thread. A Task made by a method of an Object ends with that object; one made by a
// static function or a closure has no host.
//
//   Task<> Gun::Reload(float seconds) {
//     Play("Reload");
//     co_await Seconds(seconds);
//     const int shells = co_await _magazine->Fill(6);   // an error of Fill goes on here
//   }
//
// Parameters are taken by value, and closures are no tasks: what they refer to may be gone after the first wait. After
// a call that may end the host, touch no members: the frame is taken down at the next wait.
namespace engine {

/// What an awaiting task gets when the awaited one was stopped or its host ended.
struct Cancelled : std::exception {
  const char* what() const noexcept override { return "cancelled"; }
};

enum class TaskStatus : uint8_t { Running, Completed, Failed, Cancelled };

namespace tasks {

struct Coroutine;

/// What a running coroutine and the handles to it share.
struct State {
  TaskStatus status = TaskStatus::Running;
  bool observed = false;  // somebody waited, so an error is theirs
  std::exception_ptr error;
  std::string host;  // whose work failed
  Coroutine* coroutine = nullptr;
  std::vector<Coroutine*> waiters;

  State() = default;
  State(const State&) = delete;
  ~State();  // reports an error that nobody waited for
  void Finish(TaskStatus result);
  void Rethrow();
};

enum class WaitKind : uint8_t { None, Frames, Scaled, Unscaled, Real, EndOfFrame, Condition, Task, Stopped };

/// The part of a promise that the scheduler knows.
struct Coroutine {
  std::coroutine_handle<> handle;
  std::shared_ptr<State> state;
  Ref<Object> host;
  bool hasHost = false;
  bool stopped = false;

  WaitKind kind = WaitKind::None;
  uint64_t frame = 0;   // in which the wait began
  uint64_t serial = 0;  // of the wait: one that begins during a walk is not part of it
  double until = 0;
  std::function<bool()> condition;
  std::shared_ptr<State> awaited;

  Coroutine* previous = nullptr;
  Coroutine* next = nullptr;

  Coroutine();
  Coroutine(const Coroutine&) = delete;
  ~Coroutine();
  void Wait(WaitKind newKind, double newUntil = 0);
  void Finish(TaskStatus result);
  void Fail(std::exception_ptr error);
  void unhandled_exception();
};

void WaitForState(Coroutine& waiter, const std::shared_ptr<State>& state);

struct WaitFor {
  WaitKind kind;
  double amount = 0;
  std::function<bool()> condition;
  bool await_ready() const noexcept { return false; }
  template <class P>
  void await_suspend(std::coroutine_handle<P> handle) {
    Coroutine& coroutine = handle.promise();
    coroutine.condition = std::move(condition);
    coroutine.Wait(kind, amount);
  }
  void await_resume() const noexcept {}
};

}  // namespace tasks

template <class T = void>
class Task;

namespace tasks {

template <class T>
struct Result : State {
  std::optional<T> value;
};
template <>
struct Result<void> : State {};

template <class T>
struct PromiseBase : Coroutine {
  PromiseBase() { Start(); }
  template <class Host, class... A>
    requires std::is_base_of_v<Object, std::remove_cvref_t<Host>>
  explicit PromiseBase(Host& self, A&...) {
    host = const_cast<std::remove_cvref_t<Host>*>(&self);
    hasHost = true;
    Start();
  }
  void Start() {
    state = std::make_shared<Result<T>>();
    state->coroutine = this;
  }
  Result<T>& Shared() { return static_cast<Result<T>&>(*state); }
  std::suspend_never initial_suspend() noexcept { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
};

template <class T>
struct Promise : PromiseBase<T> {
  using PromiseBase<T>::PromiseBase;
  Task<T> get_return_object();
  template <class V>
  void return_value(V&& value) {
    this->Shared().value.emplace(std::forward<V>(value));
    this->Finish(TaskStatus::Completed);
  }
};
template <>
struct Promise<void> : PromiseBase<void> {
  using PromiseBase<void>::PromiseBase;
  Task<void> get_return_object();
  void return_void() { Finish(TaskStatus::Completed); }
};

template <class T>
struct TaskAwaiter {
  std::shared_ptr<Result<T>> result;
  bool await_ready() const {
    if (result) result->observed = true;
    return !result || result->status != TaskStatus::Running;
  }
  template <class P>
  void await_suspend(std::coroutine_handle<P> handle) {
    WaitForState(handle.promise(), result);
  }
  T await_resume() const {
    if (result) result->Rethrow();
    if constexpr (!std::is_void_v<T>) {
      if (!result) throw Cancelled();
      return *result->value;
    }
  }
};

}  // namespace tasks

/// A handle to a running piece of work. Dropping it changes nothing; the work goes on.
template <class T>
class [[clang::coro_return_type, clang::coro_lifetimebound]] Task {
 public:
  using promise_type = tasks::Promise<T>;

  Task() = default;
  explicit Task(std::shared_ptr<tasks::Result<T>> result) : _result(std::move(result)) {}

  /// Reads as none once the work has ended.
  explicit operator bool() const { return _result && _result->status == TaskStatus::Running; }
  /// An empty handle counts as completed.
  TaskStatus Status() const { return _result ? _result->status : TaskStatus::Completed; }
  bool IsDone() const { return Status() != TaskStatus::Running; }

  /// Ends the work where it waits; from inside the work itself, at its next wait.
  void Stop();

  /// Does not interrupt when the task has ended already.
  tasks::TaskAwaiter<T> operator co_await() const { return {_result}; }

 private:
  std::shared_ptr<tasks::Result<T>> _result;
};

namespace tasks {

/// Whether a parameter is still there after a wait.
template <class A>
constexpr bool kLasts = [] {
  using T = std::remove_reference_t<A>;
  if constexpr (std::is_rvalue_reference_v<A>)
    return false;
  else if constexpr (!std::is_reference_v<A> || !std::is_const_v<T>)
    return true;
  else if constexpr (requires { sizeof(T); })
    return std::is_base_of_v<Object, std::remove_cv_t<T>>;
  else
    return false;  // a closure is not complete inside its own body
}();

}  // namespace tasks

template <class T>
Task<T> tasks::Promise<T>::get_return_object() {
  this->handle = std::coroutine_handle<Promise>::from_promise(*this);
  return Task<T>(std::static_pointer_cast<Result<T>>(this->state));
}
inline Task<void> tasks::Promise<void>::get_return_object() {
  handle = std::coroutine_handle<Promise>::from_promise(*this);
  return Task<void>(std::static_pointer_cast<Result<void>>(state));
}

/// A moment that tasks wait for: once set, it stays set. Copies are the same signal.
class Signal {
 public:
  void Set() const {
    if (!IsSet()) _state->Finish(TaskStatus::Completed);
  }
  bool IsSet() const { return _state->status != TaskStatus::Running; }
  [[clang::coro_wrapper]] Task<> Wait() const { return Task<>(_state); }
  tasks::TaskAwaiter<void> operator co_await() const { return {_state}; }

 private:
  std::shared_ptr<tasks::Result<void>> _state = std::make_shared<tasks::Result<void>>();
};

// Waits. All but the last end in a later frame than the one in which they begin.
inline tasks::WaitFor NextFrame() { return {tasks::WaitKind::Frames, 1, {}}; }
inline tasks::WaitFor Frames(int count) { return {tasks::WaitKind::Frames, double(count), {}}; }
inline tasks::WaitFor Seconds(double scaled) { return {tasks::WaitKind::Scaled, scaled, {}}; }
inline tasks::WaitFor UnscaledSeconds(double seconds) { return {tasks::WaitKind::Unscaled, seconds, {}}; }
inline tasks::WaitFor RealSeconds(double seconds) { return {tasks::WaitKind::Real, seconds, {}}; }
/// Asked once a frame until it is true.
inline tasks::WaitFor Until(std::function<bool()> condition) {
  return {tasks::WaitKind::Condition, 0, std::move(condition)};
}
inline tasks::WaitFor EndOfFrame() { return {tasks::WaitKind::EndOfFrame, 0, {}}; }

class Tasks {
 public:
  /// Ends all tasks of this host; one that calls it goes on to its next wait.
  static void StopAll(const Object& host);
  /// Runs the work on another thread, where it may touch no objects of the game; what it returned, or its error, goes
  /// on here on the main thread. With fixed clocks it runs there too, in the next frame.
  template <class F, class R = std::invoke_result_t<F>>
  static Task<R> Background(F work);
  /// From any thread: runs the call on the main thread, in the next frame's place for tasks.
  static void Post(std::function<void()> call);
  /// The error of a task that nobody waited for. Without a listener it is logged.
  static Event<std::exception_ptr>& Unobserved();
  static size_t RunningCount();

  /// For the frame loop.
  static void Advance();
  static void AdvanceEndOfFrame();
  /// Ends every task; for the end of the program and between tests.
  static void Clear();

 private:
  static void Run(std::function<void()> work);
};

/// The readable text of an error.
std::string Describe(const std::exception_ptr& error);

template <class T>
void Task<T>::Stop() {
  if (!*this || !_result->coroutine) return;
  tasks::Coroutine& coroutine = *_result->coroutine;
  coroutine.stopped = true;
  if (coroutine.kind != tasks::WaitKind::None) coroutine.handle.destroy();
}

template <class F, class R>
Task<R> Tasks::Background(F work) {
  struct Outcome {
    std::conditional_t<std::is_void_v<R>, char, std::optional<R>> value{};
    std::exception_ptr error;
  };
  const auto outcome = std::make_shared<Outcome>();
  const Signal done;
  Run([work = std::move(work), outcome, done]() mutable {
    try {
      if constexpr (std::is_void_v<R>)
        work();
      else
        outcome->value.emplace(work());
    } catch (...) {
      outcome->error = std::current_exception();
    }
    Post([done] { done.Set(); });
  });
  co_await done;
  if (outcome->error) std::rethrow_exception(outcome->error);
  if constexpr (!std::is_void_v<R>) co_return std::move(*outcome->value);
}

}  // namespace engine

template <class T, class... A>
struct std::coroutine_traits<engine::Task<T>, A...> {
  static_assert((engine::tasks::kLasts<A> && ...), "a task takes its parameters by value; a closure cannot be one");
  using promise_type = engine::tasks::Promise<T>;
};
