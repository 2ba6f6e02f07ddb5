/*
 * Declares a star that only reports clicks and draws itself full or empty. It doesn't decide its
 * own state: the popup answers OnStarClicked by calling SwitchState on every star.
 */
#pragma once
#include "core/events/Listeners.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

namespace game {

class RateStarUiElement : public Component {
  FIELDS(RateStarUiElement, Component, _startButton, _enableStarSprite, _disableStarSprite, _componentCaller)
 public:
  Event<RateStarUiElement&> OnStarClicked;

  void Initialize(ICanvasVisual& visual);
  void Dispose();
  void SwitchState(bool isFull);

 private:
  void Click() { OnStarClicked(*this); }

  Ref<Button> _startButton;
  Ref<Sprite> _enableStarSprite;
  Ref<Sprite> _disableStarSprite;
  ScreenComponentCaller _componentCaller;
  Listeners _heard;
};

}  // namespace game
