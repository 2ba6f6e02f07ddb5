/*
 * Polls the device in an endless loop, once every CheckFrequency seconds, and publishes whether it
 * can be reached.
 */
#include "services/NetworkManager.h"

#include "engine/platform/Device.h"

namespace game {

Task<> NetworkManager::Watch() {
  for (;;) {
    HasNetwork.SetValue(Device::Reachability() != Reachability::None);
    co_await RealSeconds(CheckFrequency);
  }
}

}  // namespace game
