#pragma once
#include "core/Engine.h"

namespace game {

/// A wait of the caller's own kind, asked once a frame.
struct CustomWait {
  virtual ~CustomWait() = default;
  virtual bool KeepsWaiting() = 0;
  virtual void Reset() {}
};

/// Waits as long as one of its waits does.
class WaitAll : public CustomWait {
 public:
  explicit WaitAll(std::vector<std::shared_ptr<CustomWait>> waits) : _waits(std::move(waits)) {}
  bool KeepsWaiting() override {
    return std::any_of(_waits.begin(), _waits.end(), [](const auto& wait) { return wait->KeepsWaiting(); });
  }

 private:
  std::vector<std::shared_ptr<CustomWait>> _waits;
};

/// Waits until somebody calls `Complete`.
class WaitForComplete : public CustomWait {
 public:
  bool KeepsWaiting() override { return !_isCompleted; }
  void Complete() { _isCompleted = true; }
  void Reset() override { _isCompleted = false; }

 private:
  bool _isCompleted = false;
};

/// Waits until the task has ended, however it ended.
class WaitForTask : public CustomWait {
 public:
  explicit WaitForTask(Task<> task) : _task(std::move(task)) {}
  bool KeepsWaiting() override { return !_task.IsDone(); }

 private:
  Task<> _task;
};

/// `co_await WaitFor(wait)`; none waits one frame.
inline tasks::WaitFor WaitFor(std::shared_ptr<CustomWait> wait) {
  return Until([wait = std::move(wait)] { return !wait || !wait->KeepsWaiting(); });
}

}  // namespace game
