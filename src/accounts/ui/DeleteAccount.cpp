/*
 * Lets the player delete the account: a view opens the popup that asks once more, and the button
 * there starts the deletion and shows how it went. View and popup do little themselves; their
 * parts are extensions, gathered in Create from two lists, initialized when shown and disposed of
 * when hidden. A deletion that succeeds ends the game; one that fails brings the popup back with
 * the failure marked.
 */
#include "accounts/ui/DeleteAccount.h"

#include "accounts/AuthService.h"
#include "engine/ui/controls/Button.h"
#include "flow/GameManager.h"
#include "screens/ScreensManager.h"
#include "ui/GuiUtils.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(DeleteAccountViewExt)
REGISTER(DeleteAccountView)
REGISTER(DeleteThroughPopupExt)
REGISTER(SignedSwitcherDeleteViewExt)
REGISTER(DeleteAccountConfirmPopupExt)
REGISTER(DeleteAccountConfirmPopup)
REGISTER(AccountDeletedPopup)
REGISTER(DeleteButtonExt)

void DeleteAccountView::Create() {
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.Create();
}

void DeleteThroughPopupExt::InitializeImpl() {
  _heard.Hear(_deleteDataButton->onClick, this, &DeleteThroughPopupExt::DeleteClicked);
}
void DeleteThroughPopupExt::DeleteClicked() { ScreensManager::Instance().ShowPopup(_popup); }

void SignedSwitcherDeleteViewExt::InitializeImpl() {
  auto& isSignedIn = AuthService::Instance().IsSignedIn;
  _heard.Hear(isSignedIn.OnValueChangedEvent, this, &SignedSwitcherDeleteViewExt::Refresh);
  Refresh(isSignedIn.Value());
}
void SignedSwitcherDeleteViewExt::Refresh(bool isSignedIn) { _switchable->SwitchActivity(isSignedIn); }

void DeleteAccountConfirmPopup::Create() {
  PopupBase::Create();
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.Create();
}
void DeleteAccountConfirmPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _exts.Initialize();
}
void DeleteAccountConfirmPopup::HideImpl() {
  PopupBase::HideImpl();
  _exts.Dispose();
}

void DeleteButtonExt::InitializeImpl() {
  // Each showing starts afresh, with neither progress nor an earlier failure left on display.
  Switch(false, false);
  _heard.Hear(_deleteButton->onClick, this, &DeleteButtonExt::OnDeleteButtonClicked);
}

void DeleteButtonExt::Switch(bool isDeleting, bool hasFailed) {
  _deletingSwitcher->SwitchActivity(isDeleting);
  _failSwitcher->SwitchActivity(hasFailed);
  // The switches change what is visible, so the sizes around it have to be worked out again.
  GuiUtils::ForceRefresh(_sizeFitters);
}

void DeleteButtonExt::OnDeleteButtonClicked() {
  Switch(true, false);
  DeletePlayerDataSetup setup;
  setup.FinalPopup = _finalPopup;
  setup.Callback = {this, &DeleteButtonExt::OnResult};
  GameManager::DeletePlayerData(setup);
}

void DeleteButtonExt::OnResult(bool isSuccess) {
  // Has to come before Switch: showing the popup initializes its extensions, and InitializeImpl
  // clears the failure mark.
  if (!isSuccess) ScreensManager::Instance().ShowPopup(Host());  // the back key may have closed it meanwhile
  Switch(false, !isSuccess);
  if (isSuccess) GameManager::QuitGame();
}

}  // namespace game
