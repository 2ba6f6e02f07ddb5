#pragma once
#include "characters/fever/FeverModeSettings.h"
#include "core/time/Timer.h"

namespace game {

/// A meter that fills by what the player does and empties by itself. A full one can be spent on a boost that lasts a
/// while; that goes a few times.
class FeverModeInfo : public Object {
 public:
  explicit FeverModeInfo(FeverModeSettings& feverModeSettings) : _feverModeSettings(&feverModeSettings) {}

  Event<> OnProgressUpdated;
  Event<> OnReadyToActivate;
  Event<> OnActivated;
  Event<> OnFinished;
  Event<> OnActivationCountEmptied;

  void Initialize() { Initialize(_feverModeSettings->InitializeActivationCount()); }
  void Initialize(int activationCount);
  void Update(float deltaTime);
  void AddValue(float value);
  void AddDefaultValue() { AddValue(_feverModeSettings->DefaultAddValue); }
  void Clear() { AddValue(-_currentValue); }
  void Activate();
  void Disable();

  float CurrentValue() const { return _currentValue; }
  void SetCurrentValue(float value);
  float RelativeValue() const { return _currentValue / _feverModeSettings->MaxValue; }
  bool IsActive() const { return _isActive; }
  bool AllowActivation() const { return _allowActivation; }
  int ActivationCountLeft() const { return _activationCountLeft; }
  bool CanActivate() const { return _activationCountLeft > 0; }
  TimerBase* ActivationTimer() const { return _activationTimer.get(); }

 private:
  bool CanUpdate() const;
  void Finish();

  Ref<FeverModeSettings> _feverModeSettings;
  std::unique_ptr<TimerBase> _activationTimer;
  float _currentValue = 0;
  bool _isActive = false;
  bool _allowActivation = false;
  int _activationCountLeft = 0;
};

/// For a screen that shows the meter.
struct IFeverModeScreenInfo {
  virtual ~IFeverModeScreenInfo() = default;
  Ref<game::FeverModeInfo> FeverModeInfo;
};

}  // namespace game
