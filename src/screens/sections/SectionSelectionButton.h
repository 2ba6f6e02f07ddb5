#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/ChangeableValue.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class SectionBase;
class SectionSelectionButton;
class SwitchableUiElementBase;

/// Adds to a tab, such as a badge that tells of news.
class SectionSelectionExt : public HostExt<SectionSelectionButton> {
  FIELDS(SectionSelectionExt, Object)
 public:
  SectionSelectionButton* SelectionView() const { return Host(); }
  virtual void OnSectionSelected() {}
  virtual void SwitchActivity(bool /*isActive*/) {}
};

/// The tab of a section.
class SectionSelectionButton : public Component {
  FIELDS(SectionSelectionButton, Component, _selectSectionButton, _icon, _switchable, _dynamic, _shouldChangeSibling,
         _exts1, _exts2)
 public:
  Event<> OnSectionButtonClicked;
  ChangeableValue<bool> IsActive;

  SectionBase* Section() const { return _section; }
  Image* Icon() const { return _icon; }
  const ExtController<SectionSelectionExt>& Exts() const { return _exts; }

  // By the section.
  void Init(SectionBase& section);
  void Dispose();
  void SwitchActivity(bool isActive, bool isForce);

  void OnSectionSelected();

 private:
  void TryCreate();
  void BringToFront();

  Ref<Button> _selectSectionButton;
  Ref<Image> _icon;
  Ref<SwitchableUiElementBase> _switchable;
  DynamicShowHideUiElementsSequence _dynamic;
  bool _shouldChangeSibling = true;  // the open one's tab lies above the others
  std::vector<std::unique_ptr<SectionSelectionExt>> _exts1;
  std::vector<std::unique_ptr<SectionSelectionExt>> _exts2;

  ExtController<SectionSelectionExt> _exts{this};
  Ref<SectionBase> _section;
  bool _isCreated = false;
  Listeners _heard;
};

}  // namespace game
