#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/BoolValuesList.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

class SectionBase;
class SectionSelectionButton;
class SwitchableUiElementBase;

/// Adds to a section. It lives with the section's owner; the last two steps tell when the page opens and closes.
class SectionExt : public StagedHostExt<SectionBase> {
  FIELDS(SectionExt, Object)
 public:
  SectionBase* Section() const { return Host(); }
  void InitializeSection() { InitializeSectionImpl(); }
  void DisposeSection() { DisposeSectionImpl(); }

 protected:
  virtual void InitializeSectionImpl() {}
  virtual void DisposeSectionImpl() {}
};

/// One page of several, of which one is open at a time, with the tab that opens it. Its content lives while it is open.
class SectionBase : public Component {
  FIELDS(SectionBase, Component, _sectionKey, _sectionSwitcher, _rootSectionRect, _selectSectionButton,
         _contentSizeFitters, _exts1, _exts2, _exts3)
 public:
  Event<SectionBase&> OnSectionRefreshEvent;
  Event<SectionBase&> OnSectionSelectClicked;
  ChangeableValue<bool> IsActive;
  /// Any key that says false holds refreshes back; they are made up for when the last of them is gone.
  AndBoolValuesList CanRefresh;

  const std::string& SectionKey() const { return _sectionKey; }
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  /// Its own rectangle when none is named.
  RectTransform& RootSectionRect() const;
  SectionSelectionButton* SelectSectionButton() const { return _selectSectionButton; }
  const ExtController<SectionExt>& Exts() const { return _exts; }
  /// Its place among the owner's sections.
  int Index() const { return _index; }
  void SetIndex(int index) { _index = index; }

  // By the owner.
  void Initialize(ICanvasVisual* visual);
  void Dispose();
  /// The page, and its tab as well when it is told so.
  virtual void SwitchSectionActivity(bool isActive, bool withPartial, bool isForce);
  /// The tab.
  virtual void SwitchPartialSectionActivity(bool isActive, bool isForce);

  void RefreshSection();
  void RefreshSize();
  void InvokeOnSectionRefresh() { OnSectionRefreshEvent(*this); }

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  // While the page is open.
  virtual void InitializeSectionImpl() {}
  virtual void DisposeSectionImpl() {}
  virtual void RefreshSectionImpl() {}

 private:
  void Create();
  void OnActivityChanged(bool isActive) { isActive ? InitializeSection() : DisposeSection(); }
  void InitializeSection();
  void DisposeSection();
  void OnCanRefreshChanged();
  void OnTabClicked();

  std::string _sectionKey = "default";
  Ref<SwitchableUiElementBase> _sectionSwitcher;
  Ref<RectTransform> _rootSectionRect;
  Ref<SectionSelectionButton> _selectSectionButton;
  std::vector<Ref<CustomContentSizeFitter>> _contentSizeFitters;
  std::vector<std::unique_ptr<SectionExt>> _exts1;
  std::vector<std::unique_ptr<SectionExt>> _exts2;
  std::vector<std::unique_ptr<SectionExt>> _exts3;

  ExtController<SectionExt> _exts{this};
  Ref<ICanvasVisual> _visualRoot;
  int _index = 0;
  bool _isCreated = false;
  bool _prevCanRefresh = false;
  Listeners _heard;
  Listeners _shown;  // heard while its tab is open
};

}  // namespace game
