#pragma once
#include "ui/buttons/ButtonBase.h"

namespace game {

class ArenaGameStateEntity;
class SwitchableUiElementBase;

/// The arena's button in the menu: hidden until its time, then locked, then open.
class ArenaButtonComponent : public Component, public IScreenComponent {
  FIELDS(ArenaButtonComponent, Component, _arenaActiveSwitchable, _button)
 public:
  void Show() override;

 protected:
  void Create() override;

 private:
  void ConditionsChanged();
  void ActivityChanged(bool isActive);

  Ref<SwitchableUiElementBase> _arenaActiveSwitchable;
  Ref<SceneObject> _button;  // hidden while the arena is not to be seen
  Ref<ArenaGameStateEntity> _arenaManager;
};

/// There only for those who have fought so often.
class ArenaConditionUiElement : public Component, public IScreenComponent {
  FIELDS(ArenaConditionUiElement, Component, _arenaWinsToShow)
 public:
  void Show() override;

 private:
  int32_t _arenaWinsToShow = 1;
};

/// Says what opens the arena.
class LockArenaButton : public ButtonBase {
  FIELDS(LockArenaButton, ButtonBase)
 protected:
  void Click() override;
};

}  // namespace game
