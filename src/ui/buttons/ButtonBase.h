#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class Button;
}

namespace game {

/// A button of a screen: it reacts while its screen is shown. Derived classes say what a click does.
class ButtonBase : public Component, public IScreenComponent {
  FIELDS(ButtonBase, Component, _analyticsAction, _button)
 public:
  /// First and last on every click.
  Event<> OnPreClickEvent;
  Event<> OnClickedEvent;

  engine::Button* Button() const { return _button; }
  /// As a tap of the player, with all who listen to the control.
  void SimulateButtonClick();
  /// Only what this button does, also while its screen is hidden.
  void SimulateThisClick() { ProcessClick(); }

  void Show() override;

 protected:
  void Create() override;
  virtual void Click() {}

 private:
  void ProcessClick();

  std::string _analyticsAction;  // sent with each click, unless empty
  Ref<engine::Button> _button;   // its own object's, when unset
};

}  // namespace game
