/*
 * Keeps a value within the limits of its settings and works out the level from it. SetCurrentValue
 * stores value and level first and raises the level events before the progress events, so
 * listeners read the new state.
 */
#include "meta/progression/CommonProgressionController.h"

namespace game {

CommonProgressionController::CommonProgressionController(const ProgressionConfigImpl& impl)
    : _ownSettings(std::make_unique<CommonProgressionSetup>(impl)),
      _settings(_ownSettings.get()),
      _maxLevel(_settings->MaxLevel()) {
  SetCurrentValue(_settings->MinValue());
  _isInitialized = true;
}

CommonProgressionController::CommonProgressionController(const CommonProgressionInitInfo& info)
    : _settings(info.Settings), _maxLevel(info.MaxLevel > 0 ? info.MaxLevel : info.Settings->MaxLevel()) {
  SetCurrentValue(_settings->MinValue());
  _isInitialized = true;
}

void CommonProgressionController::SetCurrentValue(float value) {
  if (!CanDecreaseOnMaxLevel && _currentLevel == _maxLevel && value < _currentValue) return;
  // The inner max keeps the upper bound from falling below the lower one, which std::clamp does
  // not allow.
  _currentValue = std::clamp(value, _settings->MinValue(), std::max(_settings->MinValue(), MaxValue()));
  if (const int level = LevelForValue(_currentValue); level != _currentLevel) {
    const int old = std::exchange(_currentLevel, level);
    OnLevelChanged(old, level);
    OnCurrentLevelChanged(level);
  }
  OnProgressChanged(_currentValue);
  OnProgressChangedVoid();
  // Raised again when the value was at the minimum before.
  if (_isInitialized && MathUtils::IsEquals(_currentValue, _settings->MinValue(), 1e-5f)) OnProgressEmptied();
}

}  // namespace game
