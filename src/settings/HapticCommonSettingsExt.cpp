/*
 * Connects a settings row to the saved switch of one haptic id.
 */
#include "settings/HapticCommonSettingsExt.h"

#include "feedback/HapticManager.h"

namespace game {

REGISTER(HapticCommonSettingsExt)

void HapticCommonSettingsExt::Action() {
  // Without an id a click does nothing.
  if (_hapticId) HapticManager::Instance().SwitchSaveAvailability(*_hapticId);
}
IStateController<bool>* HapticCommonSettingsExt::StateController() const {
  return HapticManager::Instance().FindContainer(_hapticId);
}

}  // namespace game
