#pragma once
#include "core/lifecycle/ExtController.h"
#include "engine/loop/Task.h"
#include "levels/objects/obstacles/ObstacleExtBase.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace game {

class CommonLevel;

/// A danger or a device of a level. It is on or off; with two times it changes by itself, until somebody else switches
/// it. It ends its work with the level in which it stands.
class ObstacleBase : public Component {
  FIELDS(ObstacleBase, Component, _activeTime, _inactiveTime, _isActiveOnStart, _activeSwitcher, _exts1, _exts2, _exts3,
         _hearsSwitches)
 public:
  CommonLevel* Level() const { return _level; }
  bool IsInitialized() const { return _isInitialized; }
  bool IsActive() const { return _isActive; }
  /// Whether a switch that names no obstacles means this one, too.
  bool HearsSwitches() const { return _hearsSwitches; }
  ExtController<ObstacleExtBase>& Exts() { return _exts; }

  void Activate() { SwitchActive(true); }
  void Deactivate() { SwitchActive(false); }
  virtual void SwitchActive(bool isActive);
  /// Stays on, but where it is.
  virtual void Halt() {}
  virtual void Dispose();

  void OnFirstFrame() final { Start(); }
  void OnFrame() override;

 protected:
  virtual void Start();

 private:
  void Switch();
  Task<> SwitchAfter(float seconds);

  float _activeTime = -1;  // seconds; below 0 it does not change by itself
  float _inactiveTime = -1;
  bool _isActiveOnStart = true;
  ObjectsSwitcher _activeSwitcher;
  std::vector<std::unique_ptr<ObstacleExtBase>> _exts1, _exts2, _exts3;
  bool _hearsSwitches = false;

  Ref<CommonLevel> _level;
  ExtController<ObstacleExtBase> _exts{this};
  bool _isInitialized = false;
  bool _isActive = false;
  Task<> _switchRoutine;
};

}  // namespace game
