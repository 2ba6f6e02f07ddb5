#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "screens/PopupBase.h"

namespace game {

class CustomContentSizeFitter;
class SwitchableUiElementBase;

class DeleteAccountView;
class DeleteAccountViewExt : public HostExt<DeleteAccountView> {
  FIELDS(DeleteAccountViewExt, Object)
};

/// The way to delete the account, on some screen.
class DeleteAccountView : public Component, public IScreenComponent {
  FIELDS(DeleteAccountView, Component, _exts1, _exts2)
 public:
  void Show() override { _exts.Initialize(); }
  void Hide() override { _exts.Dispose(); }

 protected:
  void Create() override;

 private:
  std::vector<std::unique_ptr<DeleteAccountViewExt>> _exts1;
  std::vector<std::unique_ptr<DeleteAccountViewExt>> _exts2;
  ExtController<DeleteAccountViewExt> _exts{this};
};

/// Its button opens the popup that asks once more.
class DeleteThroughPopupExt : public DeleteAccountViewExt {
  FIELDS(DeleteThroughPopupExt, DeleteAccountViewExt, _deleteDataButton, _popup)
 protected:
  void InitializeImpl() override;

 private:
  void DeleteClicked();
  Ref<Button> _deleteDataButton;
  ResourceAssetLink _popup;
};

/// Switches something on while a social account is signed in.
class SignedSwitcherDeleteViewExt : public DeleteAccountViewExt {
  FIELDS(SignedSwitcherDeleteViewExt, DeleteAccountViewExt, _switchable)
 protected:
  void InitializeImpl() override;

 private:
  void Refresh(bool isSignedIn);
  Ref<SwitchableUiElementBase> _switchable;
};

class DeleteAccountConfirmPopup;
class DeleteAccountConfirmPopupExt : public HostExt<DeleteAccountConfirmPopup> {
  FIELDS(DeleteAccountConfirmPopupExt, Object)
};

class DeleteAccountConfirmPopup : public PopupBase {
  FIELDS(DeleteAccountConfirmPopup, PopupBase, _exts1, _exts2)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  std::vector<std::unique_ptr<DeleteAccountConfirmPopupExt>> _exts1;
  std::vector<std::unique_ptr<DeleteAccountConfirmPopupExt>> _exts2;
  ExtController<DeleteAccountConfirmPopupExt> _exts{this};
};

/// The last that the player sees of the game.
class AccountDeletedPopup : public PopupBase {
  FIELDS(AccountDeletedPopup, PopupBase)
};

/// Deletes everything and ends the game. After a failure the player can try again.
class DeleteButtonExt : public DeleteAccountConfirmPopupExt {
  FIELDS(DeleteButtonExt, DeleteAccountConfirmPopupExt, _deleteButton, _deletingSwitcher, _failSwitcher, _finalPopup,
         _sizeFitters)
 protected:
  void InitializeImpl() override;

 private:
  void Switch(bool isDeleting, bool hasFailed);
  void OnDeleteButtonClicked();
  void OnResult(bool isSuccess);

  Ref<Button> _deleteButton;
  Ref<SwitchableUiElementBase> _deletingSwitcher;
  Ref<SwitchableUiElementBase> _failSwitcher;
  ResourceAssetLink _finalPopup;
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;
};

}  // namespace game
