#pragma once
#include "core/collections/ListUtills.h"
#include "settings/popup/CommonSettingsContainer.h"
#include "ui/ScreenComponentCaller.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace game {

class CommonSettingsUiController;
class CommonSettingsUiElement;

/// One thing that a row can do.
class UiElementExt : public Object {
  FIELDS(UiElementExt, Object)
 public:
  virtual void Create(CommonSettingsUiElement& uiElement);
  virtual void Show() {}
  virtual void Hide() {}
  /// What the row calls: an override need not think of it.
  void HideAndEndListening() {
    Hide();
    _shown.End();
  }

 protected:
  CommonSettingsUiElement& UiElement() const { return *_uiElement; }

  Listeners _shown;  // heard from a show to the next hide

 private:
  Ref<CommonSettingsUiElement> _uiElement;
};

/// A row of the settings: a template with a list of things that it can do.
class CommonSettingsUiElement : public Component {
  FIELDS(CommonSettingsUiElement, Component, _showHideSequence, _componentCaller, _exts)
 public:
  void Initialize(CommonSettingsElementConfig* config);
  void Show(CommonSettingsUiController& controller);
  void Hide();
  void AnimateShow() { _showHideSequence.Show(); }
  void AnimateHide() { _showHideSequence.Hide(); }
  DynamicShowHideUiElementsSequence& ShowHideSequence() { return _showHideSequence; }

  CommonSettingsElementConfig* Config() const { return _config; }
  /// Only while shown.
  CommonSettingsUiController* Controller() const { return _controller; }
  /// The first one of this kind; none when there is none.
  template <class T>
  T* TryGetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }

 private:
  DynamicShowHideUiElementsSequence _showHideSequence;
  ScreenComponentCaller _componentCaller;
  std::vector<std::unique_ptr<UiElementExt>> _exts;

  Ref<CommonSettingsElementConfig> _config;
  Ref<CommonSettingsUiController> _controller;
};

}  // namespace game
