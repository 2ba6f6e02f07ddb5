#pragma once
#include "core/collections/ListUtills.h"
#include "core/values/ChangeableValueObject.h"
#include "screens/ScreenBase.h"
#include "screens/sections/ShopSectionChangeImpl.h"

namespace engine {
class Button;
class LayoutGroup;
}  // namespace engine

namespace game {

/// Show data that say which section is to be open.
struct IShopScreenShowInfo {
  virtual ~IShopScreenShowInfo() = default;
  int OpenSectionIndex = 0;
};

/// What all owners of sections have in common: one section is open, tabs and arrows change it, and the last one comes
/// back with the next show. Derived classes describe the fields.
template <class Base>
class SectionsOwner : public Base, public ISectionsComponent {
 public:
  /// Once a frame at most.
  Event<> OnSectionRefresh;
  ChangeableValueObject<SectionBase> CurrentSection;
  /// For the next opening only; the function is asked when no index is set.
  int OverrideOpenSectionIndex = -1;
  Function<int()> OverrideOpenSectionIndexFunc;

  const std::vector<Ref<SectionBase>>& Sections() const override { return _sections; }
  /// The one that was open last; -1 before that.
  virtual int StartSectionIndex() const { return _openSectionIndex; }
  int DefaultStartSectionIndex() const { return _startSectionIndex; }
  /// -1 while none is open.
  int CurrentSectionIndex() const;
  template <class T>
  T* TryGetSection() const {
    return ListUtills::GetTElement<T>(_sections);
  }

  /// Beyond the last one comes the first, and the other way round.
  void SelectSection(int index, bool isAnimate);
  void SwitchSectionLeft() { SelectSection(CurrentSectionIndex() - 1, true); }
  void SwitchSectionRight() { SelectSection(CurrentSectionIndex() + 1, true); }
  void RefreshCurrentSection();
  void ForceHideCurrentSection();

 protected:
  void CreateSections();
  void OpenSections(ICanvasVisual* visual);
  void CloseSections();
  void SetOpenSectionIndex(int index) { _openSectionIndex = index; }

  // A change, step by step.
  virtual void CurrentSectionOnOldValueChangedEvent(SectionBase* oldSection);
  virtual void CurrentSectionOnValueChangedEvent(SectionBase* newSection);
  virtual void OnSectionValueChangedImpl(SectionBase* /*oldSection*/, SectionBase* /*newSection*/) {}
  virtual void FinishChangeSection(SectionBase* oldSection, SectionBase* newSection);

  std::vector<Ref<SectionBase>> _sections;
  int32_t _startSectionIndex = 0;
  Ref<Button> _switchSectionRight;
  Ref<Button> _switchSectionLeft;
  std::vector<Ref<LayoutGroup>> _disabledLayouts;  // they arrange their children once
  std::unique_ptr<ShopSectionChangeImpl> _sectionChangeImpl = std::make_unique<DummyShopSectionChangeImpl>();

 private:
  void OpenStartSection();
  void OnSectionClicked(SectionBase& section) { CurrentSection.SetValue(&section); }
  void OnAnySectionRefreshed(SectionBase&);
  void TurnOffLayouts();

  int _openSectionIndex = -1;
  bool _shouldInvokeSectionRefreshInCurrentFrame = true;
  bool _animateChange = true;
  Ref<SectionBase> _oldSection;
  Listeners _heard;  // while its screen is open
};
extern template class SectionsOwner<Component>;
extern template class SectionsOwner<ScreenBase>;

}  // namespace game
