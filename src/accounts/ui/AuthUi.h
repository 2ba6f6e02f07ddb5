#pragma once
#include "accounts/IAuthProvider.h"
#include "core/events/Listeners.h"
#include "screens/PopupBase.h"

namespace engine {
class Image;
}

namespace game {

class AuthUiContainer;
class CustomContentSizeFitter;
class SwitchableUiElementBase;
class TextUniversal;

/// What a log-in button does.
class AuthUiLogInImpl : public Object {
  FIELDS(AuthUiLogInImpl, Object)
 public:
  virtual void StartLogIn() = 0;
};
/// Opens a popup where the player chooses an account.
class PopupAuthUiLogInImpl : public AuthUiLogInImpl {
  FIELDS(PopupAuthUiLogInImpl, AuthUiLogInImpl, _popupType)
 public:
  void StartLogIn() override;

 private:
  ClassReference _popupType;
};

/// Buttons to log in and out, whichever the player needs.
class AuthUiComponent : public Component, public IScreenComponent {
  FIELDS(AuthUiComponent, Component, _logInButton, _logOutButton, _signedSwitcher, _logInImpl)
 public:
  void Show() override;

 private:
  void OnLogInClicked() { _logInImpl->StartLogIn(); }
  void OnLogOutClicked();
  void Refresh(bool isSignedIn);

  Ref<Button> _logInButton;
  Ref<Button> _logOutButton;
  Ref<SwitchableUiElementBase> _signedSwitcher;
  std::unique_ptr<AuthUiLogInImpl> _logInImpl = std::make_unique<PopupAuthUiLogInImpl>();
};

/// One account that can be chosen.
class AuthUiElement : public Component {
  FIELDS(AuthUiElement, Component, _icon, _signInText, _signInTextFormat, _logInButton, _caller)
 public:
  void Initialize(IAuthProvider& provider, AuthUiContainer& container);
  void Hide();

 private:
  void OnLogInClicked();

  Ref<Image> _icon;
  Ref<TextUniversal> _signInText;
  std::string _signInTextFormat;  // with a place for the account's name
  Ref<Button> _logInButton;
  ScreenComponentCaller _caller;
  Ref<IAuthProvider> _provider;
  Ref<AuthUiContainer> _container;
  Listeners _heard;
};

/// All accounts that can be chosen.
class AuthUiContainer : public Component, public IScreenComponent {
  FIELDS(AuthUiContainer, Component, _authElementsRoot, _sizeFitters)
 public:
  void Show() override;
  void Hide() override;
  void LeaveSight() override;

 private:
  Ref<SceneObject> _authElementsRoot;
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;
  std::vector<Ref<AuthUiElement>> _elements;
};

/// The popup with the accounts.
class AuthLogInPopup : public PopupBase {
  FIELDS(AuthLogInPopup, PopupBase)
};

/// Tells what came of a log-in.
class AuthResultPopupBase : public PopupBase {
  FIELDS(AuthResultPopupBase, PopupBase, _icon, _resultText, _resultTextFormat)
 protected:
  void ShowImpl() override;
  void HideImpl() override;
  void CloseButtonClicked() override;
  std::shared_ptr<AuthResultPopupShowInfo> _showInfo;

 private:
  Ref<Image> _icon;
  Ref<TextUniversal> _resultText;
  std::string _resultTextFormat;
};
class AuthSuccessPopup : public AuthResultPopupBase {
  FIELDS(AuthSuccessPopup, AuthResultPopupBase)
};
class AuthFailedPopup : public AuthResultPopupBase {
  FIELDS(AuthFailedPopup, AuthResultPopupBase, _tryAgainButton)
 protected:
  void ShowImpl() override;

 private:
  void OnTryAgainClicked();
  Ref<Button> _tryAgainButton;
};

}  // namespace game
