/*
 * Leads the player from a log-in button through the choice of an account to the popup with the
 * outcome. AuthUiComponent opens a popup through its AuthUiLogInImpl; AuthUiContainer fills itself
 * with a pooled AuthUiElement for each usable provider, and a click on one hands its provider to
 * AuthService. The result popups share an AuthResultPopupShowInfo with the log-in, which waits for
 * its FinishTask, so closing them has to set that.
 */
#include "accounts/ui/AuthUi.h"

#include "accounts/AuthService.h"
#include "core/pools/PoolUtils.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/CanvasVisualUtils.h"
#include "screens/ScreensManager.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(AuthUiLogInImpl)
REGISTER(PopupAuthUiLogInImpl)
REGISTER(AuthUiComponent)
REGISTER(AuthUiElement)
REGISTER(AuthUiContainer)
REGISTER(AuthLogInPopup)
REGISTER(AuthResultPopupBase)
REGISTER(AuthSuccessPopup)
REGISTER(AuthFailedPopup)

void PopupAuthUiLogInImpl::StartLogIn() { ScreensManager::Instance().ShowPopup(_popupType); }

void AuthUiComponent::Show() {
  _shown.Hear(_logInButton->onClick, this, &AuthUiComponent::OnLogInClicked);
  _shown.Hear(_logOutButton->onClick, this, &AuthUiComponent::OnLogOutClicked);
  auto& isSignedIn = AuthService::Instance().IsSignedIn;
  _shown.Hear(isSignedIn.OnValueChangedEvent, this, &AuthUiComponent::Refresh);
  // The listener hears later changes; the state at this moment has to be shown by hand.
  Refresh(isSignedIn.Value());
}
void AuthUiComponent::Refresh(bool isSignedIn) { _signedSwitcher->SwitchActivity(isSignedIn); }
void AuthUiComponent::OnLogOutClicked() { AuthService::Instance().SignOutSilent(); }

void AuthUiElement::Initialize(IAuthProvider& provider, AuthUiContainer& container) {
  _provider = &provider;
  _container = &container;
  _caller.Show(container.VisualRoot());
  _heard.Hear(_logInButton->onClick, this, &AuthUiElement::OnLogInClicked);
  _icon->SetSprite(provider.AuthData()->AuthIcon);
  _signInText->SetText(_signInTextFormat, provider.AuthData()->Name);
}
// Undoes Initialize before the element goes back to the pool, where another provider may get it. A
// listener left on the button would still answer its clicks then.
void AuthUiElement::Hide() {
  _heard.End();
  _caller.Hide();
  _container = nullptr;
}
void AuthUiElement::OnLogInClicked() {
  if (_container && _container->VisualRoot())
    CanvasVisualUtils::SendAction(*_container->VisualRoot(), _provider->AnalyticsName());
  AuthService::Instance().ProcessLogin(_provider, true);
}

void AuthUiContainer::Show() {
  for (const auto& provider : AuthService::Instance().AuthProviders()) {
    // A provider that names no element for its button is left out, just like one that is switched
    // off.
    if (!provider || !provider->IsEnabled() || !provider->AuthData()->AuthUiElement) continue;
    AuthUiElement& element = PoolUtils::GetFromPool(*provider->AuthData()->AuthUiElement, _authElementsRoot);
    element.Initialize(*provider, *this);
    _elements.emplace_back(&element);
  }
  // Only now are all the elements in place for which the fitters have to make room.
  for (const auto& fitter : _sizeFitters) fitter->ForceRefresh();
}
// The elements stop hearing clicks but stay where they are; LeaveSight gives them back to the
// pool.
void AuthUiContainer::Hide() {
  for (const auto& element : _elements)
    if (element) element->Hide();
}
void AuthUiContainer::LeaveSight() {
  // The list is emptied first, so a second call returns no element twice.
  for (const auto& element : std::exchange(_elements, {}))
    if (element) PoolUtils::ReturnObject(*element);
}

void AuthResultPopupBase::ShowImpl() {
  PopupBase::ShowImpl();
  _showInfo = std::dynamic_pointer_cast<AuthResultPopupShowInfo>(ShowData());
  if (!_showInfo || !_showInfo->Provider) return;
  _icon->SetSprite(_showInfo->Provider->AuthData()->AuthIcon);
  _resultText->SetText(_resultTextFormat, _showInfo->Provider->AuthData()->Name);
}
void AuthResultPopupBase::HideImpl() {
  PopupBase::HideImpl();
  // However it was closed: the log-in must not wait for ever.
  if (const auto info = std::exchange(_showInfo, nullptr)) info->FinishTask.Set();
}
void AuthResultPopupBase::CloseButtonClicked() {
  if (_showInfo) _showInfo->FinishTask.Set();
}

void AuthFailedPopup::ShowImpl() {
  AuthResultPopupBase::ShowImpl();
  _shown.Hear(_tryAgainButton->onClick, this, &AuthFailedPopup::OnTryAgainClicked);
}
void AuthFailedPopup::OnTryAgainClicked() {
  if (!_showInfo) return;
  // Kept here because closing the popup leads to HideImpl, which empties _showInfo. The old log-in
  // is released before the new one starts.
  const Ref<IAuthProvider> provider = _showInfo->Provider;
  _showInfo->FinishTask.Set();
  ClosePopup();
  AuthService::Instance().ProcessLogin(provider, true);
}

}  // namespace game
