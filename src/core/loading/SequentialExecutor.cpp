#include "core/loading/SequentialExecutor.h"

namespace game {

REGISTER(ISequentialExec)
REGISTER(CommonSequentialOwner)
REGISTER(SequentialExecutorImpl)
REGISTER(SequentialExecutorContainer)
REGISTER(ListSequentialExecutorImpl)
REGISTER(ContainerSequentialExecutorImpl)

Task<> SequentialExecutorUtils::Process(std::span<const std::unique_ptr<ISequentialExec>> list) {
  for (const auto& exec : list) co_await exec->ProcessRoutine();
}

Task<> SequentialExecutorUtils::Process(const SequentialExecutorContainer& container) {
  return container.Sequential ? container.Sequential->ProcessRoutine() : Task<>();
}

Task<> ContainerSequentialExecutorImpl::ProcessRoutine() {
  return _container ? SequentialExecutorUtils::Process(*_container) : Task<>();
}

DefaultSequentialLauncher::DefaultSequentialLauncher(std::string key) : Key(std::move(key)) {
  CanLaunch.OnValueChangedEvent += Callback<>(this, &DefaultSequentialLauncher::TryLaunch);
}

void DefaultSequentialLauncher::Add(ISequentialExec& exec, int index) {
  if (index < -1 || index > int(_queue.size())) throw std::out_of_range("no such place in the queue of " + Key);
  _queue.insert(index == -1 ? _queue.end() : _queue.begin() + index, &exec);
  TryLaunch();
}

void DefaultSequentialLauncher::Cancel(const ISequentialExec& exec) {
  if (const auto found = std::find(_queue.begin(), _queue.end(), &exec); found != _queue.end()) _queue.erase(found);
}

bool DefaultSequentialLauncher::Contains(const ISequentialExec& exec) const {
  return CurrentSequential.Value() == &exec || std::find(_queue.begin(), _queue.end(), &exec) != _queue.end();
}

void DefaultSequentialLauncher::Break(bool isCompletely) {
  if (isCompletely) _queue.clear();
  ++_breaks;
  _currentRoutine.Stop();
  FinishRoutine();
}

void DefaultSequentialLauncher::TryLaunch() {
  // A step that adds another one in its first part does so before there is a routine to see.
  const bool isRunning = _currentRoutine || CurrentSequential.Value();
  if (!CanLaunch.Value() || isRunning || _queue.empty()) return;
  if (Task<> routine = LaunchRoutine(); routine) _currentRoutine = std::move(routine);
}

Task<> DefaultSequentialLauncher::LaunchRoutine() {
  const uint32_t breaks = _breaks;
  while (!_queue.empty()) {
    const Ref<ISequentialExec> exec = _queue.front();
    _queue.erase(_queue.begin());
    if (!exec) continue;
    CurrentSequential.SetValue(exec);
    try {
      const Task<> routine = exec->ProcessRoutine();
      if (breaks != _breaks) co_return;  // the step itself has broken the sequence off
      if (routine)
        co_await routine;
      else
        co_await NextFrame();
    } catch (const std::exception& error) {  // also when the step has ended: the others still have their turn
      log::Error("a step of {} failed: {}", Key, error.what());
    }
  }
  FinishRoutine();
}

void DefaultSequentialLauncher::FinishRoutine() {
  CurrentSequential.SetValue(nullptr);
  _currentRoutine = {};
}

}  // namespace game
