#pragma once
#include "core/states/GameStateManager.h"
#include "ui/IScreenComponent.h"

namespace game {

class SwitchableUiElementBase;

/// The dot on the lobby's way to the story: after the lobby's lesson, until the player goes there once.
class StoryModeButtonNotificationElement : public Component, public IScreenComponent {
  FIELDS(StoryModeButtonNotificationElement, Component, _notificationSwitchable, _shouldShowNotification)
 public:
  void Show() override;

 private:
  void StateChanged(GameState state);

  Ref<SwitchableUiElementBase> _notificationSwitchable;
  bool _shouldShowNotification = false;
};

}  // namespace game
