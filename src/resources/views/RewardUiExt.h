#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "engine/loop/Task.h"

namespace game {

class RewardView;

/// Adds to a view of a reward: a name, a flight to the counter, a condition. It is created once with its view and works
/// from each binding of a reward (`InitializeImpl`) to the end of that (`DisposeImpl`).
class RewardUiExt : public HostExt<RewardView> {
  FIELDS(RewardUiExt, Object)
 public:
  /// Before any extension of the view is initialized.
  virtual void PreInitialize() {}
  /// The view is drawn anew; for the first time before `InitializeImpl`.
  virtual void Refresh() {}
  virtual void FinishShow() {}
  /// The reward is handed over. Who waits for that waits for the task, too.
  [[clang::coro_wrapper]] virtual Task<> Collect() { return {}; }

 protected:
  RewardView& View() const { return *Host(); }
};

}  // namespace game
