#pragma once
#include "core/events/Listeners.h"
#include "screens/actions/MultiStateUiController.h"

namespace engine {
class Button;
}

namespace game {

class SwitchableUiElementBase;

/// One way to do what a multi-state button does: for free, for coins, for a video. It shows its own look and acts when
/// that is tapped, then tells its controller how it went.
class MultiButtonStateComponent : public Component {
  FIELDS(MultiButtonStateComponent, Component, _switchable, _button)
 public:
  MultiStateUiController* Main() const { return _main; }
  /// Whether this is the controller's current state.
  bool IsActive() const { return _isActive; }
  /// Its word in analytics, and how things are paid for with it.
  virtual std::string AnalyticsPrefix() const = 0;

  // By the controller.
  void Create(MultiStateUiController& controller);
  void Initialize() { InitializeImpl(); }
  void Activate();
  /// Its look may stay, until the button is out of sight.
  void Deactivate(bool keepsLook = false);
  void SwitchLook(bool isOn);
  void Dispose() { DisposeImpl(); }

 protected:
  /// A tap.
  virtual void ButtonClickedImpl() = 0;
  virtual void CreateImpl() {}
  virtual void ActivateImpl() {}
  virtual void DeactivateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}

  Listeners _heard;  // while it is the current state

 private:
  void OnButtonClicked();

  Ref<SwitchableUiElementBase> _switchable;
  Ref<engine::Button> _button;  // none: only code can act
  Ref<MultiStateUiController> _main;
  bool _isActive = false;
};

/// Needs nobody else to act.
class ManualMultiButtonStateComponent : public MultiButtonStateComponent {
  FIELDS(ManualMultiButtonStateComponent, MultiButtonStateComponent)
};

class FreeMultiButtonStateComponent : public ManualMultiButtonStateComponent {
  FIELDS(FreeMultiButtonStateComponent, ManualMultiButtonStateComponent)
 public:
  std::string AnalyticsPrefix() const override { return "free"; }

 protected:
  void ButtonClickedImpl() override;
};

/// Says that it can't be done yet.
class LockedMultiButtonStateComponent : public ManualMultiButtonStateComponent {
  FIELDS(LockedMultiButtonStateComponent, ManualMultiButtonStateComponent)
 public:
  static constexpr const char* Purpose = "lock";
  std::string AnalyticsPrefix() const override { return Purpose; }

 protected:
  void ButtonClickedImpl() override {}
};

}  // namespace game
