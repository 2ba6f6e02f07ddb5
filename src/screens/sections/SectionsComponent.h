#pragma once
#include "screens/sections/SectionsOwner.h"

namespace game {

/// Sections that any screen or popup can carry.
class SectionsComponent : public SectionsOwner<Component> {
  FIELDS(SectionsComponent, Component, _sections, _startSectionIndex, _switchSectionRight, _switchSectionLeft,
         _disabledLayouts, _sectionChangeImpl)
 public:
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  void Initialize(ICanvasVisual* visual);
  void Dispose() { CloseSections(); }

 private:
  Ref<ICanvasVisual> _visualRoot;
  bool _isCreated = false;
};

/// Opens and closes the sections with their screen, at the place that its show data name.
class AutoSectionsComponent : public Component, public IScreenComponent {
  FIELDS(AutoSectionsComponent, Component, _sectionsComponent)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<SectionsComponent> _sectionsComponent;
};

/// A screen that has sections itself.
class SectionsScreenBase : public SectionsOwner<ScreenBase> {
  FIELDS(SectionsScreenBase, ScreenBase, _sections, _startSectionIndex, _switchSectionRight, _switchSectionLeft,
         _disabledLayouts, _sectionChangeImpl, _closeButton)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  /// The close button was tapped.
  virtual void CloseShop() {}

 private:
  Ref<Button> _closeButton;
};

}  // namespace game
