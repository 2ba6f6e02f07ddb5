#include "screens/BackButton.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/time/DelayManager.h"
#include "core/utils/TextFormat.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "engine/text/Localization.h"
#include "engine/ui/controls/Button.h"
#include "screens/TransitionPopup.h"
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

void AddBackButton(const Component& owner, Button* button) {
  if (!button) button = owner.Owner().Get<Button>();
  if (AndroidBack_ScreenManagerExt* back = BackExt(); back && button) back->AddButton(*button);
}
void RemoveBackButton(const Component& owner, Button* button) {
  if (!button) button = owner.Owner().Get<Button>();
  if (AndroidBack_ScreenManagerExt* back = BackExt(); back && button) back->RemoveButton(*button);
}

}  // namespace

void AndroidBack_ScreenManagerExt::InitializeImpl() {
  _heard.Hear(MainGameBehaviour::Instance().UpdateEvent, this, &AndroidBack_ScreenManagerExt::Update);
  // Whoever has gone on playing since the first press does not want to leave.
  _heard.Hear(Host()->OnAnyShowHide, this, &AndroidBack_ScreenManagerExt::CancelExit);
}

void AndroidBack_ScreenManagerExt::DisposeImpl() { DelayManager::StopExecuter(_tapsClearRoutine); }

void AndroidBack_ScreenManagerExt::CancelExit() {
  _currentTapsCount = 0;
  if (_warning) _warning->Hide();
}

void AndroidBack_ScreenManagerExt::Update() {
  if (!Input::IsBackDown() || _isLeaving || Host()->IsUiBlockedBy(CommonTransitionPopupBase::TransitionKey)) return;
  ++_currentTapsCount;
  ProcessBack();
}

void AndroidBack_ScreenManagerExt::ProcessBack() {
  _isBackIntercept = false;
  if (!AskVisuals()) OnBackButtonDown();
  if (std::exchange(_isBackIntercept, false))
    _currentTapsCount = 0;
  else
    TryExit();
}

bool AndroidBack_ScreenManagerExt::AskVisuals() {
  for (const auto& visual : Host()->AllVisualsFromTop()) {
    if (!visual || !visual->IsActive() || visual->IsHiding()) continue;
    const auto* popup = dynamic_cast<const PopupBase*>(visual.Get());
    if (popup && popup->IsPassedByBack()) continue;
    _isBackIntercept = Answer(*visual);
    if (_isBackIntercept || popup) return true;
  }
  _isBackIntercept = ClickButtonOf(nullptr);
  return _isBackIntercept;
}

bool AndroidBack_ScreenManagerExt::Answer(CanvasVisualBase& visual) {
  for (CanvasVisualExt* ext : visual.CanvasExts().Exts())
    if (auto* view = dynamic_cast<INativeBackView*>(ext)) {
      view->NativeBackClicked();
      return true;
    }
  return ClickButtonOf(&visual);
}

bool AndroidBack_ScreenManagerExt::ClickButtonOf(const CanvasVisualBase* visual) {
  for (size_t i = _buttons.size(); i-- > 0;) {
    Button* button = _buttons[i];
    if (!button || !button->IsInteractable() || button->Owner().GetInParents<CanvasVisualBase>() != visual) continue;
    button->onClick();
    return true;
  }
  return false;
}

void AndroidBack_ScreenManagerExt::RemoveButton(Button& button) {
  std::erase_if(_buttons, [&](const auto& known) { return !known || known == &button; });
}

void AndroidBack_ScreenManagerExt::TryExit() {
  if (_currentTapsCount <= 0) return;
  if (_currentTapsCount >= _tapsCountForExit) {
    _currentTapsCount = 0;
    if (std::exchange(_isLeaving, true)) return;
    OnQuitButtonDown();
    return App::Close();
  }
  DelayManager::StopExecuter(_tapsClearRoutine);
  _tapsClearRoutine =
      DelayManager::Instance().ExecuteInTime(_clearExitTapsDuration, {this, &AndroidBack_ScreenManagerExt::CancelExit});
  _warning = &SystemToast::Show(FormatText(Localization::Translate(_exitText), _tapsCountForExit - _currentTapsCount));
}

void ChangeGameState_CanvasVisualExt::NativeBackClicked() { GameStateManager::Instance().SetState(_state); }

void ClosePopup_CanvasVisualExt::NativeBackClicked() {
  if (auto* popup = dynamic_cast<PopupBase*>(Host())) popup->CloseInteract();
}

void AutoNativeBackUiBehaviour::OnEnabled() { AddBackButton(*this, _simulateButton); }
void AutoNativeBackUiBehaviour::OnDisabled() { RemoveBackButton(*this, _simulateButton); }

void AutoNativeBackUiScreenComponent::Show() { AddBackButton(*this, _simulateButton); }
void AutoNativeBackUiScreenComponent::Hide() { RemoveBackButton(*this, _simulateButton); }

}  // namespace game
