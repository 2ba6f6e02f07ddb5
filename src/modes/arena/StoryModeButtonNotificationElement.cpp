#include "modes/arena/StoryModeButtonNotificationElement.h"

#include "modes/arena/screens/ArenaMenuScreen.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(StoryModeButtonNotificationElement)

void StoryModeButtonNotificationElement::Show() {
  _notificationSwitchable->SwitchActivity(_shouldShowNotification);
  const auto info = std::dynamic_pointer_cast<ArenaShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  if (_shouldShowNotification)
    _shown.Hear(GameStateManager::Instance().OnPreGameStateChanged, this,
                &StoryModeButtonNotificationElement::StateChanged);
  else if (info->IsTutorialActive)
    _shouldShowNotification = true;  // from the next time on
}

void StoryModeButtonNotificationElement::StateChanged(GameState state) {
  if (state != GameState::Menu) return;
  _shouldShowNotification = false;
  _shown.End();
}

}  // namespace game
