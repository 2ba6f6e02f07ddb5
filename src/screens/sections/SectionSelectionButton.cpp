/*
 * Drives one tab through its life with a section. Init builds it on the first call and wires the
 * click, SwitchActivity shows or hides it, and Dispose undoes Init so that it can be used again. A
 * click changes nothing by itself: it is only reported, and the new look arrives later through
 * SwitchActivity.
 */
#include "screens/sections/SectionSelectionButton.h"

#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/sections/SectionBase.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SectionSelectionExt)
REGISTER(SectionSelectionButton)

void SectionSelectionButton::TryCreate() {
  // Init runs again after each Dispose, but the extensions may be added only once.
  if (std::exchange(_isCreated, true)) return;
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _dynamic.Create();
  _exts.Create();
}

void SectionSelectionButton::Init(SectionBase& section) {
  TryCreate();
  _section = &section;
  IsActive.SetValue(false);
  _heard.Hear(_selectSectionButton->onClick, this, &SectionSelectionButton::OnSectionSelected);
  _exts.Initialize();
}

void SectionSelectionButton::Dispose() {
  _exts.Dispose();
  _dynamic.Close();
  _heard.End();
  IsActive.SetValue(false);
  _section = nullptr;
}

void SectionSelectionButton::SwitchActivity(bool isActive, bool isForce) {
  if (isActive) {
    _dynamic.Show({}, isForce);
    if (_shouldChangeSibling)
      DelayManager::Instance().ExecuteInEndOnFrame({this, &SectionSelectionButton::BringToFront});
  } else {
    _dynamic.Hide({}, isForce);
  }
  if (_switchable) _switchable->SwitchActivity(isActive);
  for (SectionSelectionExt* ext : _exts.Exts()) ext->SwitchActivity(isActive);
  // Set last, so its listeners find the visuals and extensions already switched.
  IsActive.SetValue(isActive);
}

void SectionSelectionButton::BringToFront() { Owner().SetSiblingIndex(SIZE_MAX); }

void SectionSelectionButton::OnSectionSelected() {
  OnSectionButtonClicked();
  // The event's listeners have run by now, so a switch they made at once is already done.
  for (SectionSelectionExt* ext : _exts.Exts()) ext->OnSectionSelected();
}

}  // namespace game
