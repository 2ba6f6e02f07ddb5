#pragma once
#include <atomic>

#include "core/Engine.h"

namespace game {

/// Brings a result from another thread to the game's own, once. Then it goes.
class SettingsCMPMainThreadCallbackDispatcher : public Component {
  FIELDS(SettingsCMPMainThreadCallbackDispatcher, Component)
 public:
  void SetCallback(const Callback<bool>& callback) { _callback = callback; }
  /// On any thread.
  void SetReadyToCallback(bool result) { _result.store(result ? 1 : 0); }
  void OnLateFrame() override;

 private:
  Callback<bool> _callback;
  std::atomic<int> _result = -1;  // none yet
};

}  // namespace game
