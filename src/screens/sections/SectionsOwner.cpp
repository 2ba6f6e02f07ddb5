/*
 * Keeps one section open by way of CurrentSection: clicks, arrows and opening only set that value,
 * and its two events do the switching. The first event turns the old tab off and remembers the old
 * section, the second opens the new page and starts the visual change. CreateSections has to run
 * once before OpenSections, and CloseSections undoes the latter while remembering the index for
 * the next show.
 */
#include "screens/sections/SectionsOwner.h"

#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "screens/sections/SectionBase.h"

namespace game {

template <class Base>
int SectionsOwner<Base>::CurrentSectionIndex() const {
  return CurrentSection.Value() ? CurrentSection.Value()->Index() : -1;
}

template <class Base>
void SectionsOwner<Base>::CreateSections() {
  // Waiting for the end of the frame gives the layouts a chance to arrange their children before
  // they are frozen.
  DelayManager::Instance().ExecuteInEndOnFrame({this, &SectionsOwner::TurnOffLayouts});
  CurrentSection.OnOldValueRemovedEvent +=
      Callback<SectionBase*>(this, &SectionsOwner::CurrentSectionOnOldValueChangedEvent);
  CurrentSection.OnValueChangedEvent += Callback<SectionBase*>(this, &SectionsOwner::CurrentSectionOnValueChangedEvent);
  for (size_t i = 0; i < _sections.size(); ++i) {
    _sections[i]->SetIndex(int(i));
    _sections[i]->OnSectionRefreshEvent.Add(this, &SectionsOwner::OnAnySectionRefreshed);
  }
  _sectionChangeImpl->Create(*this);
}

template <class Base>
void SectionsOwner<Base>::TurnOffLayouts() {
  for (const auto& layout : _disabledLayouts)
    if (layout) layout->SetEnabled(false);
}

template <class Base>
void SectionsOwner<Base>::OpenSections(ICanvasVisual* visual) {
  _sectionChangeImpl->Initialize();
  for (const auto& section : _sections) {
    _heard.Hear(section->OnSectionSelectClicked, this, &SectionsOwner::OnSectionClicked);
    section->Initialize(visual);
  }
  // By now all sections are initialized, so the start section can be switched safely within the
  // loop's result.
  if (!CurrentSection.Value()) OpenStartSection();
  if (_switchSectionRight) _heard.Hear(_switchSectionRight->onClick, this, &SectionsOwner::SwitchSectionRight);
  if (_switchSectionLeft) _heard.Hear(_switchSectionLeft->onClick, this, &SectionsOwner::SwitchSectionLeft);
}

template <class Base>
void SectionsOwner<Base>::OpenStartSection() {
  // Forces every page and tab shut first, so that the start section opens from a known state.
  for (const auto& section : _sections) section->SwitchSectionActivity(false, true, true);
  if (_openSectionIndex < 0) _openSectionIndex = _startSectionIndex;
  int index = StartSectionIndex();
  // Both overrides are emptied as they are read. With an index of 2 and a function set, 2 is used
  // and the function stays for a later opening.
  if (OverrideOpenSectionIndex >= 0)
    index = std::exchange(OverrideOpenSectionIndex, -1);
  else if (OverrideOpenSectionIndexFunc)
    index = std::exchange(OverrideOpenSectionIndexFunc, {})();
  SelectSection(index, false);
}

template <class Base>
void SectionsOwner<Base>::CloseSections() {
  _sectionChangeImpl->Dispose();
  _heard.End();
  for (const auto& section : _sections) section->Dispose();
  // The index has to be read before the section is hidden, since it is -1 afterwards.
  if (CurrentSection.Value()) _openSectionIndex = CurrentSectionIndex();
  ForceHideCurrentSection();
}

template <class Base>
void SectionsOwner<Base>::SelectSection(int index, bool isAnimate) {
  if (_sections.empty()) return;
  // The events run inside SetValue and read this flag there, so it is back to true for tab clicks,
  // which set the value directly.
  _animateChange = isAnimate;
  // With three sections, 3 leads to 0 and -1 to 2.
  CurrentSection.SetValue(_sections[size_t(ListUtills::ClampIndexCircle(_sections, index))]);
  _animateChange = true;
}

template <class Base>
void SectionsOwner<Base>::ForceHideCurrentSection() {
  _animateChange = false;
  if (CurrentSection.Value()) CurrentSection.SetValue(nullptr);
  _animateChange = true;
}

template <class Base>
void SectionsOwner<Base>::RefreshCurrentSection() {
  if (SectionBase* section = CurrentSection.Value()) section->RefreshSection();
}

template <class Base>
void SectionsOwner<Base>::CurrentSectionOnOldValueChangedEvent(SectionBase* oldSection) {
  _oldSection = oldSection;
  if (oldSection) oldSection->SwitchPartialSectionActivity(false, false);
}

template <class Base>
void SectionsOwner<Base>::CurrentSectionOnValueChangedEvent(SectionBase* newSection) {
  // Relies on the old-value event having come first; taking the section out leaves nothing stale
  // for the next change.
  const Ref<SectionBase> oldSection = std::exchange(_oldSection, nullptr);
  // With no page to leave, as at the first opening, there is nothing to animate from.
  const bool isForce = !oldSection || !_animateChange;
  if (newSection) {
    // The new page is opened before the change starts, so both pages are there while it runs.
    newSection->SwitchSectionActivity(true, true, isForce);
    _sectionChangeImpl->ChangeSection(oldSection, *newSection, {this, &SectionsOwner::FinishChangeSection}, isForce);
  } else if (oldSection) {
    oldSection->SwitchSectionActivity(false, true, true);
  }
  OnSectionValueChangedImpl(oldSection, newSection);
}

template <class Base>
void SectionsOwner<Base>::FinishChangeSection(SectionBase*, SectionBase*) {
  // Not only the last one: a change that the next one interrupted has left its page behind.
  for (const auto& section : _sections)
    if (section != CurrentSection.Value() && section->IsActive.Value())
      section->SwitchSectionActivity(false, false, false);
}

template <class Base>
void SectionsOwner<Base>::OnAnySectionRefreshed(SectionBase&) {
  // The first refresh in a frame passes and shuts the gate until the delayed call opens it. Three
  // sections refreshing together thus raise one event, at the first of them.
  if (!std::exchange(_shouldInvokeSectionRefreshInCurrentFrame, false)) return;
  DelayManager::Instance().ExecuteInOneFrame({this, [this] { _shouldInvokeSectionRefreshInCurrentFrame = true; }});
  OnSectionRefresh();
}

// The member bodies are in this source file, so each base in use needs its line here and its
// extern twin in the header.
template class SectionsOwner<Component>;
template class SectionsOwner<ScreenBase>;

}  // namespace game
