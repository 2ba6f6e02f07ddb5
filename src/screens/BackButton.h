#pragma once
#include "core/states/GameStateManager.h"
#include "screens/ScreensManager.h"

namespace game {

/// An extension of a visual that does something when the player goes back.
struct INativeBackView {
  virtual ~INativeBackView() = default;
  virtual void NativeBackClicked() = 0;
};

/// The back key: first the visuals are asked, from the top down; a press that nobody wants counts towards the exit.
class AndroidBack_ScreenManagerExt : public ScreenManagerExt {
  FIELDS(AndroidBack_ScreenManagerExt, ScreenManagerExt, _exitText, _tapsCountForExit, _clearExitTapsDuration)
 public:
  /// After the visuals were asked. A listener that takes the press says so by `SetBackIntercept`.
  Event<> OnBackButtonDown;
  /// Right before the game saves and ends.
  Event<> OnQuitButtonDown;

  bool IsBackIntercept() const { return _isBackIntercept; }
  void SetBackIntercept(bool isIntercept) { _isBackIntercept = isIntercept; }
  /// Forgets the presses that were counted.
  void CancelExit() { _currentTapsCount = 0; }

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Update();
  void ProcessBack();
  void TryExit();

  std::string _exitText = "Press back again to exit";
  int _tapsCountForExit = 2;
  float _clearExitTapsDuration = 2;

  int _currentTapsCount = 0;
  Task<> _tapsClearRoutine;
  bool _isBackIntercept = false;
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
  void Click();
  Ref<Button> _simulateButton;
  Ref<AndroidBack_ScreenManagerExt> _backButton;
};

/// The same while the visual is shown.
class AutoNativeBackUiScreenComponent : public Component, public IScreenComponent {
  FIELDS(AutoNativeBackUiScreenComponent, Component, _simulateButton)
 public:
  void Create() override;
  void Show() override;
  void Hide() override;

 private:
  void Click();
  Ref<Button> _simulateButton;
  Ref<AndroidBack_ScreenManagerExt> _backButton;
};

}  // namespace game
