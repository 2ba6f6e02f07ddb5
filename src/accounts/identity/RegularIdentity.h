#pragma once
#include "accounts/identity/IApplicationIdentity.h"
#include "engine/platform/Device.h"

namespace game {

/// The device's own name, which is always there.
struct RegularIdentity : IApplicationIdentity {
  Task<OperationResult> RequestAsync(Signal /*token*/, TimeSpan /*timeout*/) override {
    co_return OperationResult{Device::Id(), true, ""};
  }
};

}  // namespace game
