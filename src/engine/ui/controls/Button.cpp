/*
 * Turns left clicks and submits into the events of buttons and toggles, and then into the calls
 * bound in the asset. A button's bound calls hang on onClick itself, so code that raises it runs
 * them too.
 */
#include "engine/ui/controls/Button.h"

namespace engine {

REGISTER(Button)
REGISTER(Toggle)

void Button::OnCreated() {
  onClick.Add(this, [this] { BoundCall::CallAll(_calls); });
}

void Button::OnFieldsSet() {
  Selectable::OnFieldsSet();
  BoundCall::Check(_calls);
}

void Button::Click() {
  if (IsInteractable()) onClick();
}

void Button::OnPointerClick(PointerEvent& event) {
  if (event.button == PointerButton::Left) Click();
}

void Button::OnSubmit(SelectionEvent& event) {
  event.isUsed = true;
  Click();
}

void Toggle::SetOn(bool isOn) {
  // The new state is stored before anyone hears of it, so setting the same value from a listener
  // ends here.
  if (std::exchange(_isOn, isOn) == isOn) return;
  ShowMark();
  // A listener may destroy this toggle, and its bound calls with it.
  const Ref<Toggle> self = this;
  onValueChanged(isOn);
  if (self) BoundCall::CallAll(_calls);
}

void Toggle::ShowMark() {
  if (_mark) _mark->SetActive(_isOn);
}

void Toggle::OnPointerClick(PointerEvent& event) {
  if (event.button == PointerButton::Left && IsInteractable()) SetOn(!_isOn);
}

void Toggle::OnSubmit(SelectionEvent& event) {
  event.isUsed = true;
  if (IsInteractable()) SetOn(!_isOn);
}

void Toggle::OnEnabled() {
  Selectable::OnEnabled();
  ShowMark();
}

void Toggle::OnFieldsSet() {
  Selectable::OnFieldsSet();
  BoundCall::Check(_calls);
}

}  // namespace engine
