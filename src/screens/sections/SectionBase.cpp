/*
 * Runs the life of a screen section: one-time creation, set-up and teardown, and the showing of
 * its content. Initialize starts listening to the tab button and IsActive; SwitchSectionActivity
 * changes the visuals and then IsActive. While the section is open, a second set of listeners,
 * _shown, watches CanRefresh, which gates content refreshes.
 */
#include "screens/sections/SectionBase.h"

#include "engine/ui/RectTransform.h"
#include "screens/CanvasVisualUtils.h"
#include "screens/sections/SectionSelectionButton.h"
#include "ui/GuiUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SectionExt)
REGISTER(SectionBase)

RectTransform& SectionBase::RootSectionRect() const { return _rootSectionRect ? *_rootSectionRect : OwnRect(*this); }

void SectionBase::Create() {
  // Initialize calls this each time, so a repeat must not add the extensions again or reset
  // IsActive.
  if (std::exchange(_isCreated, true)) return;
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.AddExts(_exts3);
  CreateImpl();
  _exts.Create();
  IsActive.SetValue(false);
}

void SectionBase::Initialize(ICanvasVisual* visual) {
  _visualRoot = visual;
  Create();
  if (_selectSectionButton) {
    _selectSectionButton->Init(*this);
    _heard.Hear(_selectSectionButton->OnSectionButtonClicked, this, &SectionBase::OnTabClicked);
  }
  _heard.Hear(IsActive.OnValueChangedEvent, this, &SectionBase::OnActivityChanged);
  InitializeImpl();
  _exts.Initialize();
  // Dispose leaves IsActive as it was, so a section set up again while active raises no change and
  // has to be opened here.
  if (IsActive.Value()) InitializeSection();
}

void SectionBase::Dispose() {
  _heard.End();
  if (IsActive.Value()) DisposeSection();
  if (_selectSectionButton) _selectSectionButton->Dispose();
  DisposeImpl();
  _exts.Dispose();
}

void SectionBase::InitializeSection() {
  InitializeSectionImpl();
  for (SectionExt* ext : _exts.Exts()) ext->InitializeSection();
  RefreshSize();
  RefreshSection();
  _prevCanRefresh = CanRefresh.Result();
  _shown.Hear(CanRefresh.OnValueRefreshed, this, &SectionBase::OnCanRefreshChanged);
}

void SectionBase::DisposeSection() {
  _shown.End();
  DisposeSectionImpl();
  for (SectionExt* ext : _exts.Exts()) ext->DisposeSection();
}

void SectionBase::OnCanRefreshChanged() {
  // Going from false to true refreshes; true to true does not, and false to false is stopped
  // inside RefreshSection.
  if (!std::exchange(_prevCanRefresh, CanRefresh.Result())) RefreshSection();
}

void SectionBase::RefreshSection() {
  if (!CanRefresh.Result()) return;
  RefreshSectionImpl();
  InvokeOnSectionRefresh();
}

void SectionBase::RefreshSize() { GuiUtils::ForceRefresh(_contentSizeFitters); }

void SectionBase::SwitchSectionActivity(bool isActive, bool withPartial, bool isForce) {
  if (_sectionSwitcher) _sectionSwitcher->SwitchActivity(isActive);
  if (withPartial) SwitchPartialSectionActivity(isActive, isForce);
  if (isActive) RefreshSize();
  // Comes last, so those who react to it find the visuals already switched.
  IsActive.SetValue(isActive);
}

void SectionBase::SwitchPartialSectionActivity(bool isActive, bool isForce) {
  if (_selectSectionButton) _selectSectionButton->SwitchActivity(isActive, isForce);
}

void SectionBase::OnTabClicked() {
  // The section does not switch itself on a click; for a key of shop it sends shop_tab_click, then
  // reports the click.
  if (_visualRoot) CanvasVisualUtils::SendAction(*_visualRoot, _sectionKey + "_tab_click");
  OnSectionSelectClicked(*this);
}

}  // namespace game
