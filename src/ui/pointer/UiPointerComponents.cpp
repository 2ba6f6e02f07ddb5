#include "ui/pointer/UiPointerComponents.h"

#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(UiPointerComponentBase)
REGISTER(OLDUiPointerComponentBase)
REGISTER(HoldButtonComponent)
REGISTER(UiListenerLogger)

namespace {

/// Tells an owner's three methods of what its buttons hear.
template <class T>
void Connect(const std::vector<Ref<ButtonListener>>& buttons, Listeners& heard, T* owner,
             void (T::*down)(PointerEvent&), void (T::*click)(), void (T::*up)()) {
  for (const auto& button : buttons) {
    if (!button) continue;
    heard.Hear(button->EventPointerDown, owner, down);
    heard.Hear(button->EventPointerClick, owner, click);
    heard.Hear(button->EventPointerUp, owner, up);
  }
}

}  // namespace

void UiPointerComponentBase::Show() {
  Connect(_buttonListeners, _shown, this, &UiPointerComponentBase::OnPointerDown,
          &UiPointerComponentBase::OnPointerClick, &UiPointerComponentBase::OnPointerUp);
}

void OLDUiPointerComponentBase::OnCreated() {
  if (!_buttonListeners.empty()) return;
  auto* own = Owner().Get<ButtonListener>();
  _buttonListeners.emplace_back(own ? own : &Owner().Add<ButtonListener>());
}
void OLDUiPointerComponentBase::OnEnabled() {
  Connect(_buttonListeners, _heard, this, &OLDUiPointerComponentBase::OnPointerDown,
          &OLDUiPointerComponentBase::OnPointerClick, &OLDUiPointerComponentBase::OnPointerUp);
}
void OLDUiPointerComponentBase::OnDisabled() { _heard.End(); }

void HoldButtonComponent::OnPointerDown(PointerEvent&) {
  _holdTime = 0;
  _pointerDown = true;
  _holdCoolDownTime = _timeToClick;
}

void HoldButtonComponent::OnPointerUp() {
  _clickCount = 0;
  _pointerDown = false;
}

void HoldButtonComponent::Hide() { OnPointerUp(); }

void HoldButtonComponent::OnLateFrame() {
  if (!_pointerDown) return;
  _holdTime += Time::Delta();
  if (_holdTime < _holdCoolDownTime) return;
  _holdCoolDownTime = _holdTime + _holdCooldownCurve(float(_clickCount++));
  if (_button && _button->IsInteractable()) _button->onClick();
}

}  // namespace game
