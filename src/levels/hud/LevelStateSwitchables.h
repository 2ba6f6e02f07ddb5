#pragma once
#include "levels/model/CommonLevel.h"
#include "ui/switchables/StateSwitchables.h"

namespace game {

/// A part of a screen that is there in some states of the current level only.
class LevelStateSwitchableUiElement : public StateSwitchableUiElement<CommonLevelState> {
  FIELDS(LevelStateSwitchableUiElement, Component, _activeStates)
};
/// Follows the level that is there when its screen is shown, and no later one.
class LevelStateSwitchableController
    : public StateSwitchableController<CommonLevelState, LevelStateSwitchableUiElement> {
  FIELDS(LevelStateSwitchableController, Component)
 public:
  void Show() override;

 private:
  void Forget() { _shown.End(); }
};

}  // namespace game
