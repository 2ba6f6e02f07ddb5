/*
 * Opens the start popup and schedules its own closing.
 */
#include "modes/arena/screens/ArenaPopups.h"

#include "core/time/DelayManager.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(LockArenaPopup)
REGISTER(ArenaStartPopup)

void ArenaStartPopup::ShowFor(float seconds) {
  auto* popup = ScreensManager::Instance().ShowPopup<ArenaStartPopup>(std::make_shared<ArenaStartPopupInfo>());
  // ShowPopup may return null, and then there is nothing to close later.
  if (popup)
    DelayManager::Instance().ExecuteInTime(seconds, {popup, [popup] { ScreensManager::Instance().HidePopup(popup); }});
}

}  // namespace game
