#include "ui/switchables/SwitchableUiDynamicElement.h"

namespace game {

REGISTER(SwitchableUiDynamicElement)

ChangeableValue<bool>& SwitchableUiDynamicElement::IsChangeForce() {
  static ChangeableValue<bool>& value = Object::Lasting(*new ChangeableValue<bool>);
  return value;
}

void SwitchableUiDynamicElement::OnCreated() {
  _sequence.Create();
  if (_shouldUseOnlyChange) {
    _isActive.SetValue(_defaultValue);
    _isActive.OnValueChangedEvent += Callback<bool>(this, &SwitchableUiDynamicElement::OnIsActiveChanged);
  }
  Apply(_defaultValue, true);
  IsChangeForce().OnValueChangedEvent += Callback<bool>(this, &SwitchableUiDynamicElement::OnIsChangeForceChanged);
}

void SwitchableUiDynamicElement::OnDisabled() {
  _isActive.RemoveValue();  // the next one counts as a change, whatever it is
  _sequence.Close();
}

void SwitchableUiDynamicElement::SetActivity(bool isActive) {
  if (_shouldUseOnlyChange)
    _isActive.SetValue(isActive);
  else
    Apply(isActive, IsChangeForce().Value());
}

void SwitchableUiDynamicElement::Apply(bool isActive, bool isForce) {
  if (isActive)
    _sequence.Show({}, isForce);
  else
    _sequence.Hide({}, isForce);
}

void SwitchableUiDynamicElement::OnIsChangeForceChanged(bool isForce) {
  if (isForce) Apply(_isActive.Value(), true);
}

}  // namespace game
