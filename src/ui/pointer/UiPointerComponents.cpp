#include "ui/pointer/UiPointerComponents.h"

#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(UiPointerComponentBase)
REGISTER(OLDUiPointerComponentBase)
REGISTER(HoldButtonComponent)
REGISTER(UiListenerLogger)

namespace {

/// Tells an owner's three methods of what its listeners hear.
template <class T>
void Connect(const std::vector<Ref<ButtonListener>>& listeners, bool isOn, T* owner, void (T::*down)(PointerEvent&),
             void (T::*click)(), void (T::*up)()) {
  for (const auto& listener : listeners) {
    if (!listener) continue;
    const auto change = [&](auto& event, const auto& callback) { isOn ? void(event.Add(callback)) : event.Remove(callback); };
    change(listener->EventPointerDown, Callback<PointerEvent&>(owner, down));
    change(listener->EventPointerClick, Callback<>(owner, click));
    change(listener->EventPointerUp, Callback<>(owner, up));
  }
}

}  // namespace

void UiPointerComponentBase::Show() {
  Connect(_buttonListeners, true, this, &UiPointerComponentBase::OnPointerDown, &UiPointerComponentBase::OnPointerClick,
          &UiPointerComponentBase::OnPointerUp);
}
void UiPointerComponentBase::Hide() {
  Connect(_buttonListeners, false, this, &UiPointerComponentBase::OnPointerDown,
          &UiPointerComponentBase::OnPointerClick, &UiPointerComponentBase::OnPointerUp);
}

void OLDUiPointerComponentBase::OnCreated() {
  if (!_buttonListeners.empty()) return;
  auto* own = Owner().Get<ButtonListener>();
  _buttonListeners.emplace_back(own ? own : &Owner().Add<ButtonListener>());
}
void OLDUiPointerComponentBase::OnEnabled() {
  Connect(_buttonListeners, true, this, &OLDUiPointerComponentBase::OnPointerDown,
          &OLDUiPointerComponentBase::OnPointerClick, &OLDUiPointerComponentBase::OnPointerUp);
}
void OLDUiPointerComponentBase::OnDisabled() {
  Connect(_buttonListeners, false, this, &OLDUiPointerComponentBase::OnPointerDown,
          &OLDUiPointerComponentBase::OnPointerClick, &OLDUiPointerComponentBase::OnPointerUp);
}

void HoldButtonComponent::OnPointerDown(PointerEvent&) {
  _holdTime = 0;
  _pointerDown = true;
  _holdCoolDownTime = _timeToClick;
}

void HoldButtonComponent::OnPointerUp() {
  _clickCount = 0;
  _pointerDown = false;
}

void HoldButtonComponent::Hide() {
  UiPointerComponentBase::Hide();
  OnPointerUp();
}

void HoldButtonComponent::OnLateFrame() {
  if (!_pointerDown) return;
  _holdTime += Time::Delta();
  if (_holdTime < _holdCoolDownTime) return;
  _holdCoolDownTime = _holdTime + _holdCooldownCurve(float(_clickCount++));
  if (_button) _button->onClick();
}

}  // namespace game
