#pragma once
#include "core/time/TimeSpan.h"

namespace game {

struct OperationResult {
  std::string Result;
  bool IsSuccess = false;
  std::string Message;  // why it has failed
};

/// Knows a name of this installation.
struct IApplicationIdentity {
  virtual ~IApplicationIdentity() = default;
  /// Waits no longer than `timeout`, nor after `token` was set.
  virtual Task<OperationResult> RequestAsync(Signal token, TimeSpan timeout) = 0;
};

}  // namespace game
