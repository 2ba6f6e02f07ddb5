#include "screens/BackButton.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/time/DelayManager.h"
#include "core/utils/TextFormat.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "engine/text/Localization.h"
#include "engine/ui/controls/Button.h"
#include "standins/SystemToast.h"

namespace game {

REGISTER(AndroidBack_ScreenManagerExt)
REGISTER(ChangeGameState_CanvasVisualExt)
REGISTER(ClosePopup_CanvasVisualExt)
REGISTER(AutoNativeBackUiBehaviour)
REGISTER(AutoNativeBackUiScreenComponent)

namespace {

AndroidBack_ScreenManagerExt* BackExt() {
  return ScreensManager::IsCreated() ? ScreensManager::Instance().Exts().GetExt<AndroidBack_ScreenManagerExt>()
                                     : nullptr;
}

void ClickInstead(AndroidBack_ScreenManagerExt& back, Button* button) {
  back.SetBackIntercept(true);
  if (button) button->onClick();
}

}  // namespace

void AndroidBack_ScreenManagerExt::InitializeImpl() {
  MainGameBehaviour::Instance().UpdateEvent.Add(this, &AndroidBack_ScreenManagerExt::Update);
}

void AndroidBack_ScreenManagerExt::DisposeImpl() {
  MainGameBehaviour::Instance().UpdateEvent.Remove(this, &AndroidBack_ScreenManagerExt::Update);
  DelayManager::StopExecuter(_tapsClearRoutine);
}

void AndroidBack_ScreenManagerExt::Update() {
  if (!Input::IsKeyDown(Key::Escape)) return;
  ++_currentTapsCount;
  ProcessBack();
}

void AndroidBack_ScreenManagerExt::ProcessBack() {
  _isBackIntercept = false;
  for (const auto& visual : Host()->AllVisualsFromTop()) {
    // One that a visual above it has closed is no longer asked.
    if (!visual || !visual->IsActive() || visual->IsHiding()) continue;
    for (CanvasVisualExt* ext : visual->CanvasExts().Exts())
      if (auto* view = dynamic_cast<INativeBackView*>(ext)) {
        view->NativeBackClicked();
        _isBackIntercept = true;
        break;
      }
  }
  OnBackButtonDown();
  if (std::exchange(_isBackIntercept, false))
    _currentTapsCount = 0;
  else
    TryExit();
}

void AndroidBack_ScreenManagerExt::TryExit() {
  if (_currentTapsCount <= 0) return;
  if (_currentTapsCount >= _tapsCountForExit) {
    _currentTapsCount = 0;
    OnQuitButtonDown();
    CorvanelSave::Instance().SaveAllForce(SaveType::All);
    App::Quit();
    return;
  }
  DelayManager::StopExecuter(_tapsClearRoutine);
  _tapsClearRoutine =
      DelayManager::Instance().ExecuteInTime(_clearExitTapsDuration, {this, &AndroidBack_ScreenManagerExt::CancelExit});
  SystemToast::Show(FormatText(Localization::Translate(_exitText), _tapsCountForExit - _currentTapsCount));
}

void ChangeGameState_CanvasVisualExt::NativeBackClicked() { GameStateManager::Instance().SetState(_state); }

void ClosePopup_CanvasVisualExt::NativeBackClicked() {
  if (auto* popup = dynamic_cast<PopupBase*>(Host())) popup->CloseInteract();
}

void AutoNativeBackUiBehaviour::OnEnabled() {
  _backButton = BackExt();
  if (_backButton) _backButton->OnBackButtonDown.Add(this, &AutoNativeBackUiBehaviour::Click);
}
void AutoNativeBackUiBehaviour::OnDisabled() {
  if (_backButton) _backButton->OnBackButtonDown.Remove(this, &AutoNativeBackUiBehaviour::Click);
  _backButton = nullptr;
}
void AutoNativeBackUiBehaviour::Click() { ClickInstead(*_backButton, _simulateButton); }

void AutoNativeBackUiScreenComponent::Create() { _backButton = BackExt(); }
void AutoNativeBackUiScreenComponent::Show() {
  if (_backButton) _backButton->OnBackButtonDown.Add(this, &AutoNativeBackUiScreenComponent::Click);
}
void AutoNativeBackUiScreenComponent::Hide() {
  if (_backButton) _backButton->OnBackButtonDown.Remove(this, &AutoNativeBackUiScreenComponent::Click);
}
void AutoNativeBackUiScreenComponent::Click() { ClickInstead(*_backButton, _simulateButton); }

}  // namespace game
