#pragma once
#include "core/lifecycle/SingletonBehaviour.h"
#include "screens/ScreenBase.h"

namespace engine {
class Text;
}

namespace game {

class SwitchableUiElementBase;

/// Knows how many frames a second there are just now.
class FpsCounterManager : public SingletonBehaviour<FpsCounterManager> {
  FIELDS(FpsCounterManager, SingletonBehaviour<FpsCounterManager>)
 public:
  int CurrentFps() const;
  void OnFrame() override;

 private:
  float _deltaTime = 0;  // smoothed
};

/// Writes the frame rate over everything else.
class FpsCounterScreen : public ScreenBase {
  FIELDS(FpsCounterScreen, ScreenBase, _switchableUiElement, _number)
 public:
  void SwitchActivity(bool isActive);
  void OnFrame() override;

 private:
  Ref<SwitchableUiElementBase> _switchableUiElement;
  Ref<Text> _number;
  int _shownFps = -1;
};

}  // namespace game
