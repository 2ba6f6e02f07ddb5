/*
 * Keeps the last seen reachability and raises an event when it changes. The polling loop starts
 * only if there was no network when the object was made; WaitForNetwork watches the stored value,
 * not the device.
 */
#include "profile/client/NetworkReachabilityHandler.h"

namespace game {

NetworkReachabilityHandler& NetworkReachabilityHandler::Instance() {
  if (!_instance) _instance.reset(new NetworkReachabilityHandler);
  return *_instance;
}

NetworkReachabilityHandler::NetworkReachabilityHandler() : _networkStatus(Device::Reachability()) {
  if (_networkStatus == Reachability::None) CheckNetworkReachability();
}

void NetworkReachabilityHandler::SetNetworkStatus(Reachability status) {
  // The new value is stored before the event, so listeners that ask NetworkStatus already see it.
  // An unchanged value raises nothing.
  if (std::exchange(_networkStatus, status) != status) NetworkReachabilityStatusChanged(status);
}

Task<> NetworkReachabilityHandler::CheckNetworkReachability() {
  for (;;) {
    SetNetworkStatus(Device::Reachability());
    co_await Seconds(NetworkReachabilityCheckFrequency);
  }
}

Task<> NetworkReachabilityHandler::WaitForNetwork(Signal cancellation) {
  co_await Until([cancellation] { return cancellation.IsSet() || Instance().NetworkStatus() != Reachability::None; });
  // Either condition ends the wait; a set signal wins even when the network is there.
  if (cancellation.IsSet()) throw Cancelled();
}

}  // namespace game
