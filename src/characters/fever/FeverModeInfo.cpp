#include "characters/fever/FeverModeInfo.h"

namespace game {

void FeverModeInfo::Initialize(int activationCount) {
  _activationCountLeft = activationCount;
  SetCurrentValue(0);
}

bool FeverModeInfo::CanUpdate() const {
  return !_isActive && CanActivate() && (_feverModeSettings->CanDecreaseOnMax || !_allowActivation);
}
void FeverModeInfo::Update(float deltaTime) {
  if (CanUpdate()) SetCurrentValue(_currentValue - _feverModeSettings->ValueDecreasePerSecond * deltaTime);
}
void FeverModeInfo::AddValue(float value) {
  if (CanUpdate()) SetCurrentValue(_currentValue + value);
}

void FeverModeInfo::SetCurrentValue(float value) {
  const float maximum = _feverModeSettings->MaxValue;
  _currentValue = std::clamp(value, 0.f, maximum);
  if (value >= maximum) {
    _allowActivation = true;
    _feverModeSettings->ReadyActivateImpact.Impact();
    OnReadyToActivate();
    if (_feverModeSettings->IsAutoActive) Activate();
  } else if (value >= 0) {
    _allowActivation = false;
  }
  OnProgressUpdated();
}

void FeverModeInfo::Activate() {
  _isActive = true;
  _allowActivation = false;
  _feverModeSettings->ActivateImpact.Impact();
  _feverModeSettings->TrySaveActivationCount(--_activationCountLeft);
  const float seconds = _feverModeSettings->FeverDuration;
  if (_feverModeSettings->DurationUpdateType == TimeUpdateType::Unscaled)
    _activationTimer = std::make_unique<UnscaledTimer>(seconds);
  else
    _activationTimer = std::make_unique<Timer>(seconds);
  _activationTimer->OnComplete.Add(this, &FeverModeInfo::Finish);
  _activationTimer->Start();
  OnActivated();
}

void FeverModeInfo::Finish() {
  // It is the one that calls this.
  End(std::move(_activationTimer));
  _isActive = false;
  SetCurrentValue(0);
  _feverModeSettings->FinishImpact.Impact();
  OnFinished();
  if (!CanActivate()) OnActivationCountEmptied();
}

void FeverModeInfo::Disable() {
  if (_activationTimer) _activationTimer->Clear();
  _activationTimer.reset();
  const bool wasActive = std::exchange(_isActive, false);
  SetCurrentValue(0);
  if (!wasActive) return;
  OnFinished();
  if (!CanActivate()) OnActivationCountEmptied();
}

}  // namespace game
