#include "profile/VelorIdUiComponent.h"

#include "engine/platform/Device.h"
#include "engine/ui/controls/Button.h"
#include "profile/client/Defaults.h"
#include "profile/client/UserProfileService.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(VelorIdUiComponent)

void VelorIdUiComponent::Show() {
  _id = Defaults::UserProfile ? Defaults::UserProfile->UserProfileId() : "";
  _switcher->SwitchActivity(!_id.empty());
  _idText->SetText(_idFormat, _id);
  _shown.Hear(_copyButton->onClick, this, &VelorIdUiComponent::OnCopyButtonClicked);
  _copyAnimation.ForceHide();
}

void VelorIdUiComponent::OnCopyButtonClicked() {
  Device::SetClipboard(_id);
  _copyAnimation.Show({this, &VelorIdUiComponent::HideCopy});
}

}  // namespace game
