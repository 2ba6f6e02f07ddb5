#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/values/ChangeableValue.h"
#include "core/values/ChangeableValueObject.h"
#include "engine/assets/Asset.h"

namespace game {

/// One step of a sequence. The next one starts when the task that it gives has ended.
class ISequentialExec : public Object {
  FIELDS(ISequentialExec, Object)
 public:
  virtual Task<> ProcessRoutine() = 0;
};

/// A step that configuration is made of.
class SequentialExecutorImpl : public ISequentialExec {
  FIELDS(SequentialExecutorImpl, ISequentialExec)
};

/// A step that several configurations share.
class SequentialExecutorContainer : public Asset {
  FIELDS(SequentialExecutorContainer, Asset, Sequential)
 public:
  std::unique_ptr<ISequentialExec> Sequential;
};

struct SequentialExecutorUtils {
  /// One after another; what has nothing to wait for lets the next one begin at once. The list must outlive the task.
  static Task<> Process(std::span<const std::unique_ptr<ISequentialExec>> list);
  [[clang::coro_wrapper]] static Task<> Process(const SequentialExecutorContainer& container);
};

class ListSequentialExecutorImpl : public SequentialExecutorImpl {
  FIELDS(ListSequentialExecutorImpl, SequentialExecutorImpl, _sequential)
 public:
  [[clang::coro_wrapper]] Task<> ProcessRoutine() override { return SequentialExecutorUtils::Process(_sequential); }

 private:
  std::vector<std::unique_ptr<ISequentialExec>> _sequential;
};

class ContainerSequentialExecutorImpl : public SequentialExecutorImpl {
  FIELDS(ContainerSequentialExecutorImpl, SequentialExecutorImpl, _container)
 public:
  [[clang::coro_wrapper]] Task<> ProcessRoutine() override;

 private:
  Ref<SequentialExecutorContainer> _container;
};

/// Runs steps that others queue, one at a time, while it is allowed to. The steps belong to whoever adds them.
class ISequentialLauncher : public Object {
 public:
  /// Turned off, it lets the running steps go on and starts no new run.
  ChangeableValue<bool> CanLaunch;

  /// -1 appends; any other index must lie in the queue.
  virtual void Add(ISequentialExec& exec, int index = -1) = 0;
  /// Takes a waiting step out; a running one goes on.
  virtual void Cancel(const ISequentialExec& exec) = 0;
  virtual bool Contains(const ISequentialExec& exec) const = 0;
  /// The running step is not told. Unless `isCompletely`, the others wait for the next `Add`.
  virtual void Break(bool isCompletely) = 0;
};

/// Names the launcher in which steps made by configuration take their turn.
class CommonSequentialOwner : public Object {
  FIELDS(CommonSequentialOwner, Object)
 public:
  virtual ISequentialLauncher* GetSequentialLauncher() const = 0;
};

class DefaultSequentialLauncher : public ISequentialLauncher {
 public:
  explicit DefaultSequentialLauncher(std::string key);

  const std::string Key;
  /// None between two runs.
  ChangeableValueObject<ISequentialExec> CurrentSequential;

  void Add(ISequentialExec& exec, int index = -1) override;
  void Cancel(const ISequentialExec& exec) override;
  bool Contains(const ISequentialExec& exec) const override;
  void Break(bool isCompletely) override;

 private:
  void TryLaunch();
  Task<> LaunchRoutine();
  void FinishRoutine();

  std::vector<Ref<ISequentialExec>> _queue;
  Task<> _currentRoutine;
  uint32_t _breaks = 0;
};

}  // namespace game
