/*
 * Keeps the wanted state in _isActive and plays the show or hide sequence from it. Before
 * OnCreated a switch is only remembered; afterwards it reaches Apply through the value's change
 * event or straight from SetActivity, depending on _shouldUseOnlyChange.
 */
#include "ui/switchables/SwitchableUiDynamicElement.h"

namespace game {

REGISTER(SwitchableUiDynamicElement)

ChangeableValue<bool>& SwitchableUiDynamicElement::IsChangeForce() {
  static ChangeableValue<bool>& value = Object::Lasting(*new ChangeableValue<bool>);
  return value;
}

void SwitchableUiDynamicElement::OnCreated() {
  _sequence.Create();
  _isCreated = true;
  if (!_isActive.HasValue()) _isActive.SetValue(_defaultValue);  // else it was switched before it was first seen
  if (_shouldUseOnlyChange)
    _isActive.OnValueChangedEvent += Callback<bool>(this, &SwitchableUiDynamicElement::OnIsActiveChanged);
  // Forced, so the element starts in its state without moving there. The default is stored before
  // the listener is added, so it doesn't start an animation of its own.
  Apply(_isActive.Value(), true);
  IsChangeForce().OnValueChangedEvent += Callback<bool>(this, &SwitchableUiDynamicElement::OnIsChangeForceChanged);
}

void SwitchableUiDynamicElement::OnDisabled() {
  _isActive.RemoveValue();  // the next one counts as a change, whatever it is
  _sequence.Close();
}

void SwitchableUiDynamicElement::SetActivity(bool isActive) {
  _isActive.SetValue(isActive);
  // In change-only mode SetValue already reaches Apply through the event, and a call here would
  // run the sequence twice.
  if (_isCreated && !_shouldUseOnlyChange) Apply(isActive, IsChangeForce().Value());
}

void SwitchableUiDynamicElement::Apply(bool isActive, bool isForce) {
  if (isActive)
    _sequence.Show({}, isForce);
  else
    _sequence.Hide({}, isForce);
}

void SwitchableUiDynamicElement::OnIsChangeForceChanged(bool isForce) {
  // Turning the force off needs no action; it only matters to the next switch.
  if (isForce) Apply(_isActive.Value(), true);
}

}  // namespace game
