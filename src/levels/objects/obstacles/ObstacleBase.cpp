/*
 * Runs an obstacle's on and off state together with its extensions. Start readies these first,
 * since the opening switch already reaches them; then either one state holds, or Switch and
 * SwitchAfter call each other in turn. Dispose stops the timer and ends the extensions.
 */
#include "levels/objects/obstacles/ObstacleBase.h"

#include "engine/objects/Method.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(ObstacleExtBase)
REGISTER(ObstacleBase)
METHOD(ObstacleBase, Activate)
METHOD(ObstacleBase, Deactivate)

void ObstacleBase::Start() {
  _level = Owner().GetInParents<CommonLevel>();
  if (_level) _level->OnLevelDisposed.Add(this, &ObstacleBase::Dispose);
  for (const auto* exts : {&_exts1, &_exts2, &_exts3}) _exts.AddExts(*exts);
  _exts.Create();
  _exts.Initialize();
  if (_activeTime < 0 || _inactiveTime < 0) {
    SwitchActive(_isActiveOnStart);
  } else {
    // The opposite, because Switch flips it: an obstacle that is on at the start begins with its
    // full _activeTime.
    _isActive = !_isActiveOnStart;
    Switch();
  }
  _isInitialized = true;
}

void ObstacleBase::Dispose() {
  _switchRoutine.Stop();
  _isInitialized = false;
  _exts.Dispose();
}

void ObstacleBase::Switch() {
  SwitchActive(!_isActive);
  // Set after SwitchActive, which stops the timer; a switch from outside therefore ends the
  // automatic changes.
  _switchRoutine = SwitchAfter(_isActive ? _activeTime : _inactiveTime);
}

Task<> ObstacleBase::SwitchAfter(float seconds) {
  co_await Seconds(double(seconds));
  Switch();
}

void ObstacleBase::SwitchActive(bool isActive) {
  _switchRoutine.Stop();
  _isActive = isActive;
  _activeSwitcher.SwitchActivity(isActive);
  for (size_t i = 0; i < _exts.Count(); ++i) _exts[i].SwitchActive(isActive);
}

void ObstacleBase::OnFrame() {
  for (size_t i = 0; i < _exts.Count(); ++i) _exts[i].Refresh(Time::Delta());
}

}  // namespace game
