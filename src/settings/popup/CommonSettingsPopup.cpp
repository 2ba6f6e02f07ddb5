/*
 * Passes the popup's creation, show and hide to its extensions, after the base class has done its
 * part. Create merges the three lists into one controller, in their order.
 */
#include "settings/popup/CommonSettingsPopup.h"

namespace game {

REGISTER(CommonSettingsPopupExtBase)
REGISTER(CommonSettingsPopup)

void CommonSettingsPopup::Create() {
  PopupBase::Create();
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.AddExts(_exts3);
  _exts.Create();
}

void CommonSettingsPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _exts.Initialize();
}

void CommonSettingsPopup::HideImpl() {
  PopupBase::HideImpl();
  _exts.Dispose();
}

}  // namespace game
