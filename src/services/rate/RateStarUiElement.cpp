/*
 * Handles one star of the prompt, which the popup connects at each show and releases when it
 * hides.
 */
#include "services/rate/RateStarUiElement.h"

#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

namespace game {

REGISTER(RateStarUiElement)

void RateStarUiElement::Initialize(ICanvasVisual& visual) {
  _componentCaller.Show(&visual);
  SwitchState(false);
  _heard.Hear(_startButton->onClick, this, &RateStarUiElement::Click);
}

void RateStarUiElement::Dispose() {
  _componentCaller.Hide();
  _heard.End();
  // The popup adds its listener again at each show, so the old one must go.
  OnStarClicked.Clear();
}

void RateStarUiElement::SwitchState(bool isFull) {
  _startButton->Owner().Get<Image>()->SetSprite(isFull ? _enableStarSprite : _disableStarSprite);
}

}  // namespace game
