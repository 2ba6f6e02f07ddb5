#pragma once
#include "core/Engine.h"
#include "engine/platform/Device.h"

namespace game {

/// The way into the network as last seen. Made while there is one, it stays with that; made without, it follows every
/// change. It outlives restarts of the game.
class NetworkReachabilityHandler : public Object {
 public:
  static constexpr float NetworkReachabilityCheckFrequency = 1;  // seconds of the game's clock

  static NetworkReachabilityHandler& Instance();
  static void DestroyInstance() { _instance.reset(); }

  Event<Reachability> NetworkReachabilityStatusChanged;
  Reachability NetworkStatus() const { return _networkStatus; }
  void SetNetworkStatus(Reachability status);

  /// Ends in the first frame with a way into the network; cancelled when the signal is set.
  static Task<> WaitForNetwork(Signal cancellation = {});

 private:
  NetworkReachabilityHandler();
  Task<> CheckNetworkReachability();

  static inline std::unique_ptr<NetworkReachabilityHandler> _instance;
  Reachability _networkStatus;
};

}  // namespace game
