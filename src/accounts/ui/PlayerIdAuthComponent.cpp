/*
 * Shows the player's id and copies it at a click. Create puts up the text for an empty id; after
 * Show, AuthCreated subscribes ShowId to changes of the id.
 */
#include "accounts/ui/PlayerIdAuthComponent.h"

#include "accounts/AuthService.h"
#include "engine/platform/Device.h"
#include "engine/ui/controls/Button.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(PlayerIdAuthComponent)

void PlayerIdAuthComponent::Create() {
  _copyAnimation.Create();
  ShowId("");
}

void PlayerIdAuthComponent::Show() {
  AuthService::AddCreateListener(_shown.Listener(this, &PlayerIdAuthComponent::AuthCreated));
  _shown.Hear(_copyButton->onClick, this, &PlayerIdAuthComponent::OnCopyButtonClicked);
  _copyAnimation.ForceHide();
}
void PlayerIdAuthComponent::Hide() { _copyAnimation.Close(); }

void PlayerIdAuthComponent::AuthCreated() {
  auto& playerId = AuthService::Instance().PlayerId;
  _shown.Hear(playerId.OnValueChangedEvent, this, &PlayerIdAuthComponent::ShowId);
  // The event tells of later changes only, so the present value is shown by hand.
  ShowId(playerId.Value());
}

void PlayerIdAuthComponent::ShowId(const std::string& id) {
  // Kept without the format: the clipboard gets the bare id.
  _id = id;
  _text->SetText(id.empty() ? _emptyTextFormat : _textFormat, id);
}

void PlayerIdAuthComponent::OnCopyButtonClicked() {
  Device::SetClipboard(_id);
  _copyAnimation.Show({this, &PlayerIdAuthComponent::HideCopy});
}

}  // namespace game
