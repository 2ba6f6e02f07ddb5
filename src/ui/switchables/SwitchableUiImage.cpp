/*
 * Ties a button to a switchable look. A click runs the owner's callback, then the delegate is
 * asked for the state, which goes to the virtual Refresh(bool); the button variant also swaps its
 * text and colour there. Initialize comes before Show, since Refresh() changes nothing without a
 * delegate.
 */
#include "ui/switchables/SwitchableUiImage.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

namespace game {

REGISTER(SwitchableUiImage)
REGISTER(SwitchableUiButton)

void SwitchableUiImage::Initialize(const Callback<>& clickCallback, const IsActive& activeDelegate) {
  _clickCallback = clickCallback;
  _activeDelegate = activeDelegate;
}

void SwitchableUiImage::Refresh() {
  if (_activeDelegate) Refresh(_activeDelegate());
}
void SwitchableUiImage::Refresh(bool isActive) {
  if (_switchableUiElement) _switchableUiElement->SwitchActivity(isActive);
}

void SwitchableUiImage::Show() {
  BindOwn(_button);
  Refresh();
  if (_button) _shown.Hear(_button->onClick, this, &SwitchableUiImage::Click);
}
void SwitchableUiImage::Click() {
  // The callback goes first, so that the look follows what the click has changed.
  _clickCallback();
  Refresh();
}

void SwitchableUiButton::Refresh(bool isActive) {
  SwitchableUiImage::Refresh(isActive);
  if (!_text) return;
  _text->SetText(isActive ? _enabledText : _disabledText);
  _text->SetColor(isActive ? _enabledColor : _disabledColor);
}

}  // namespace game
