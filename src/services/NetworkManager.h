#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/values/ChangeableValue.h"

namespace game {

/// Knows whether there is a way into the network, and says when that changes.
class NetworkManager : public Singleton<NetworkManager> {
 public:
  static constexpr double CheckFrequency = 1;
  ChangeableValue<bool> HasNetwork;

  void Initialize() override { Watch(); }

 private:
  Task<> Watch();
};

}  // namespace game
