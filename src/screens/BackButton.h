#pragma once
#include "core/states/GameStateManager.h"
#include "engine/ui/controls/Button.h"
#include "screens/ScreensManager.h"

namespace game {

class SystemToast;

/// An extension of a visual that does something when the player goes back.
struct INativeBackView {
  virtual ~INativeBackView() = default;
  virtual void NativeBackClicked() = 0;
};

/// The back key: one press is one step. The visuals are asked from the top down, and the first that answers ends the
/// press. A popup without an answer keeps it from what lies below; such a press, and one that nobody wants, counts
/// towards the exit.
class AndroidBack_ScreenManagerExt : public ScreenManagerExt {
  FIELDS(AndroidBack_ScreenManagerExt, ScreenManagerExt, _exitText, _tapsCountForExit, _clearExitTapsDuration)
 public:
  /// No visual has answered or kept the press. A listener that takes it says so by `SetBackIntercept`.
  Event<> OnBackButtonDown;
  /// Right before the game saves and ends.
  Event<> OnQuitButtonDown;

  bool IsBackIntercept() const { return _isBackIntercept; }
  void SetBackIntercept(bool isIntercept) { _isBackIntercept = isIntercept; }
  /// Forgets the presses that were counted.
  void CancelExit();

  /// A press clicks this button when its visual is asked; of several the latest.
  void AddButton(Button& button) { _buttons.emplace_back(&button); }
  void RemoveButton(Button& button);

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Update();
  void ProcessBack();
  /// Whether one of them has answered the press, or keeps it from all others.
  bool AskVisuals();
  bool Answer(CanvasVisualBase& visual);
  bool ClickButtonOf(const CanvasVisualBase* visual);
  void TryExit();

  std::string _exitText = "Press back again to exit";
  int _tapsCountForExit = 2;
  float _clearExitTapsDuration = 2;

  int _currentTapsCount = 0;
  Task<> _tapsClearRoutine;
  Ref<SystemToast> _warning;
  bool _isBackIntercept = false;
  bool _isLeaving = false;
  std::vector<Ref<Button>> _buttons;
};

/// Back leads to another state of the game.
class ChangeGameState_CanvasVisualExt : public CanvasVisualExt, public INativeBackView {
  FIELDS(ChangeGameState_CanvasVisualExt, CanvasVisualExt, _state)
 public:
  void NativeBackClicked() override;

 private:
  GameState _state = GameState::None;
};

/// Back closes the popup as its close button does.
class ClosePopup_CanvasVisualExt : public CanvasVisualExt, public INativeBackView {
  FIELDS(ClosePopup_CanvasVisualExt, CanvasVisualExt)
 public:
  void NativeBackClicked() override;
};

/// Back clicks a button while this component is enabled.
class AutoNativeBackUiBehaviour : public Component {
  FIELDS(AutoNativeBackUiBehaviour, Component, _simulateButton)
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<Button> _simulateButton;  // its own object's, when unset
};

/// The same while the visual is shown.
class AutoNativeBackUiScreenComponent : public Component, public IScreenComponent {
  FIELDS(AutoNativeBackUiScreenComponent, Component, _simulateButton)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<Button> _simulateButton;
};

}  // namespace game
