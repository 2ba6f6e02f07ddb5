#include "accounts/consent/SettingsCMPMainThreadCallbackDispatcher.h"

namespace game {

REGISTER(SettingsCMPMainThreadCallbackDispatcher)

void SettingsCMPMainThreadCallbackDispatcher::OnLateFrame() {
  const int result = _result.load();
  if (result < 0) return;
  _callback(result == 1);
  Destroy(Owner());
}

}  // namespace game
