#pragma once
#include "screens/CanvasVisualBase.h"

namespace engine {
class Button;
}

namespace game {

/// Stacked above the screen.
class PopupBase : public CanvasVisualBase {
  FIELDS(PopupBase, CanvasVisualBase, _closeButtons, _shouldChangeNesting, _isSkippable)
 public:
  /// A close button closes the popup. Listeners go with the popup's hide.
  Event<> OnClosedViaButton;

  /// The player is one step deeper while it is shown.
  bool ShouldChangeNesting() const { return _shouldChangeNesting; }
  /// Goes when all popups are closed without force.
  bool IsSkippable() const { return _isSkippable; }
  /// The back key goes on to what lies below; any other popup takes it or keeps it.
  virtual bool IsPassedByBack() const { return false; }

  void ClosePopup();
  /// What a close button does.
  void CloseInteract();
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  void HideFinishImpl() override;
  virtual void CloseButtonClicked() {}

 private:
  std::vector<Ref<Button>> _closeButtons;
  bool _shouldChangeNesting = true;
  bool _isSkippable = true;
  int _sourceSorting = 0;
};

/// For popups that belong to something of one type.
template <class T>
class PopupBaseSpecific : public PopupBase {};

}  // namespace game
