#include "ui/pointer/ButtonListeners.h"

#include "core/events/EventsManager.h"
#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(ButtonClickListener)
REGISTER(ButtonPointerListener)

void ButtonClickListener::OnEnabled() {
  if (_button) _heard.Hear(_button->onClick, this, &ButtonClickListener::OnClick);
}
void ButtonClickListener::OnDisabled() { _heard.End(); }
void ButtonClickListener::OnClick() { EventsManager::Instance().Send(_key); }

Event<const std::string&, ButtonPointerListener&>& ButtonPointerListener::OnDown() {
  static Event<const std::string&, ButtonPointerListener&> event;
  return event;
}
Event<const std::string&, ButtonPointerListener&>& ButtonPointerListener::OnUp() {
  static Event<const std::string&, ButtonPointerListener&> event;
  return event;
}

void ButtonPointerListener::GameRestart() {
  OnDown().Clear();
  OnUp().Clear();
}

void ButtonPointerListener::ProcessPointerDown(const PointerEvent& event, CurrentControlType controlType) {
  if (_currentControlType != CurrentControlType::None && _currentControlType != controlType) return;
  _currentControlType = controlType;
  const auto held =
      std::find_if(_pointers.begin(), _pointers.end(), [&](const auto& one) { return one.id == event.id; });
  if (held == _pointers.end())
    _pointers.push_back(event);
  else
    *held = event;
  _processPointer = &event;
  OnDown()(_downKey, *this);
  _processPointer = nullptr;
}

void ButtonPointerListener::ProcessPointerUp(const PointerEvent& event, CurrentControlType controlType) {
  if (controlType != _currentControlType) return;
  std::erase_if(_pointers, [&](const auto& one) { return one.id == event.id; });
  FinishRelease(event);
}

void ButtonPointerListener::ForcePointerUp() {
  if (_pointers.empty()) return;
  const PointerEvent last = _pointers.back();
  _pointers.clear();
  FinishRelease(last);
}

void ButtonPointerListener::FinishRelease(const PointerEvent& event) {
  if (_pointers.empty()) _currentControlType = CurrentControlType::None;
  _processPointer = &event;
  OnUp()(_upKey, *this);
  _processPointer = nullptr;
}

}  // namespace game
