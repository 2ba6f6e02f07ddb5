#include "accounts/ApplicationIdentity.h"

#include "engine/platform/Device.h"

namespace game {

Task<ApplicationIdentity::OperationResult> ApplicationIdentity::RequestAsync() {
  co_await NextFrame();
  const std::string id = Device::Id();
  co_return OperationResult{!id.empty(), id.empty() ? "this device has no name" : "", id};
}

}  // namespace game
